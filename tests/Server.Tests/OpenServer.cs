using System.Net;
using System.Net.Sockets;
using Microsoft.AspNetCore.Builder;
using Zorvik.Server;

namespace Zorvik.Tests;

/// <summary>A server of its own, and the device of somebody who plays there.</summary>
sealed class OpenServer : IDisposable
{
    static readonly TimeSpan patience = TimeSpan.FromSeconds(30);

    readonly MainLoop loop = MainLoop.Begin();
    readonly WebApplication server;

    public OpenServer()
    {
        Folder = Directory.CreateTempSubdirectory("QuorvaneServer").FullName;
        var settings = ServerSettings.Open(Folder, "localhost", FreePort());
        Address = settings.AddressForPlayers;
        server = GameServer.Build(settings);
        Task.Run(() => server.StartAsync()).Wait();
        Sit();
    }

    public string Folder { get; }

    public string Address { get; }

    static int FreePort()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        return ((IPEndPoint)listener.LocalEndpoint).Port;
    }

    /// <summary>Somebody sits down at a device that nobody has used.</summary>
    public void Sit()
    {
        PathUtil.SetMyDocuments(Directory.CreateDirectory(Path.Combine(Folder, Guid.NewGuid().ToString("N"))).FullName);
        UD.shared = new UserData();
        UD.shared.Load();
        UD.shared.SetServer(Address);
    }

    /// <summary>Waits for what an operation reports.</summary>
    public T Ask<T>(Action<Action<T>> operation)
    {
        var answer = new TaskCompletionSource<T>();
        operation(answer.SetResult);
        return loop.Run(answer.Task, patience) ? answer.Task.Result : throw new TimeoutException("Nothing was reported.");
    }

    public UserManagerReturnType SignUp(string name, string password = "tora tora") =>
        Ask<UserManagerReturnType>(report => UM.SignUpByEmail($"{name}@home.example", password, new User { email = $"{name}@home.example", name = name }, (_, type) => report(type)));

    public UserManagerReturnType SignIn(string name, string password = "tora tora") =>
        Ask<UserManagerReturnType>(report => UM.LoginByEmail($"{name}@home.example", password, type => report(type)));

    public void Dispose()
    {
        Task.Run(() => server.StopAsync()).Wait();
        ((IDisposable)server).Dispose();
        SynchronizationContext.SetSynchronizationContext(null);
        LogUtil.InitLogs();
        Directory.Delete(Folder, recursive: true);
    }
}
