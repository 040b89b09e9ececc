using Zorvik;
using Zorvik.WholeGames;

Action? serve = args switch
{
    [PlayingProcess.Argument] => PlayingProcess.Serve,
    [OnlineDevice.Argument] => OnlineDevice.Serve,
    [UnreliableServer.Argument] => UnreliableServer.Serve,
    _ => null,
};
if (serve != null)
{
    serve();
    return 0;
}

try
{
    var arguments = new Arguments(args);
    if (arguments.Folder != null) GameFolder.Open(arguments.Folder);
    if (arguments.Damages > 0) return new DamageSeries(arguments).Run() ? 0 : 1;
    if (arguments.IsOnline) return new OnlineSeries(arguments).Play() ? 0 : 1;
    return (arguments.WritesLog || arguments.Until != null ? Reading.Play(arguments) : new Series(arguments).Play()) ? 0 : 1;
}
catch (Exception exception) when (exception is BadArgumentException or IOException or UnauthorizedAccessException)
{
    Console.Error.WriteLine(exception.Message);
    return 2;
}

// Or programs that know this one would find two classes of that name.
partial class Program;
