using System.Net;
using System.Net.Sockets;

namespace Zorvik.Server;

/// <summary>Where a request comes from. Players who share a router also share their address.</summary>
/// <param name="Device">By its own account; empty for one that doesn't tell.</param>
/// <param name="Language">The game tells it where a mail is to come, by two letters.</param>
public sealed record Visitor(string Address, string Device, string Language = "")
{
    /// <summary>A home has one address of the old kind, or a whole network of new ones.</summary>
    const int BytesOfNetwork = 7;

    public static Visitor Of(HttpContext context) =>
        new(PlaceOf(context.Connection.RemoteIpAddress), $"{context.Request.Headers["device"]}", $"{context.Request.Headers["X-Firebase-Locale"]}");

    public static string PlaceOf(EndPoint? caller) => PlaceOf((caller as IPEndPoint)?.Address);

    static string PlaceOf(IPAddress? address)
    {
        if (address is { IsIPv4MappedToIPv6: true }) address = address.MapToIPv4();
        return address?.AddressFamily == AddressFamily.InterNetworkV6 ? Convert.ToHexString(address.GetAddressBytes(), 0, BytesOfNetwork) : $"{address}";
    }
}
