using System.Net;
using Microsoft.AspNetCore.Connections;

namespace Zorvik.Server;

/// <summary>
/// Counts callers as they come. Later would be too late: whole crowds are at the door before anybody has time for the
/// first of them, and each takes one of the files that the system lets a program open.
/// </summary>
sealed class Doorman(IConnectionListenerFactory door, Limits limits) : IConnectionListenerFactory
{
    readonly Crowd callers = new(limits.Connections);

    public async ValueTask<IConnectionListener> BindAsync(EndPoint endpoint, CancellationToken cancellationToken = default) =>
        new Entrance(await door.BindAsync(endpoint, cancellationToken), callers);

    sealed class Entrance(IConnectionListener listener, Crowd callers) : IConnectionListener
    {
        public EndPoint EndPoint => listener.EndPoint;

        public async ValueTask<ConnectionContext?> AcceptAsync(CancellationToken cancellationToken = default)
        {
            var connection = await listener.AcceptAsync(cancellationToken);
            connection?.Features.Set(callers.Enter(Visitor.PlaceOf(connection.RemoteEndPoint), connection.Abort));
            return connection;
        }

        public ValueTask UnbindAsync(CancellationToken cancellationToken = default) => listener.UnbindAsync(cancellationToken);

        public ValueTask DisposeAsync() => listener.DisposeAsync();
    }
}
