using Zorvik;
using Zorvik.WholeGames;

if (args is [PlayingProcess.Argument])
{
    PlayingProcess.Serve();
    return 0;
}

try
{
    var arguments = new Arguments(args);
    if (arguments.Folder != null) GameFolder.Open(arguments.Folder);
    return (arguments.WritesLog || arguments.Until != null ? Reading.Play(arguments) : new Series(arguments).Play()) ? 0 : 1;
}
catch (Exception exception) when (exception is BadArgumentException or IOException or UnauthorizedAccessException)
{
    Console.Error.WriteLine(exception.Message);
    return 2;
}
