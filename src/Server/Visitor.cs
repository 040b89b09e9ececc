using System.Net.Sockets;

namespace Zorvik.Server;

/// <summary>Where a request comes from. Players who share a router also share their address.</summary>
/// <param name="Device">By its own account; empty for one that doesn't tell.</param>
public sealed record Visitor(string Address, string Device)
{
    /// <summary>A home has one address of the old kind, or a whole network of new ones.</summary>
    const int BytesOfNetwork = 8;

    public static Visitor Of(HttpContext context)
    {
        var address = context.Connection.RemoteIpAddress;
        if (address is { IsIPv4MappedToIPv6: true }) address = address.MapToIPv4();
        string place = address?.AddressFamily == AddressFamily.InterNetworkV6 ? Convert.ToHexString(address.GetAddressBytes(), 0, BytesOfNetwork) : $"{address}";
        return new Visitor(place, context.Request.Headers["device"].ToString());
    }
}
