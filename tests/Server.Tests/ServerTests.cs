using static Zorvik.GameManagerReturnType;

namespace Zorvik.Tests;

public class ServerTests
{
    OpenServer server = null!;

    [SetUp]
    public void Open() => server = new OpenServer();

    [TearDown]
    public void Close() => server.Dispose();

    [Test]
    public void TheTurnGoesToAndFro()
    {
        var isoroku = server.Sit("Isoroku");
        var header = server.OpenGame(ScenarioTitle.Midway);
        var chester = server.Sit("Chester");
        server.Join(header);
        for (int i = 0; i < 4; i++)
        {
            server.Use(i % 2 == 0 ? isoroku : chester);
            server.Load(header);
            Assert.That(GD.ReadOnlyMode(), Is.False);
            server.HandOver();
        }
    }
}
