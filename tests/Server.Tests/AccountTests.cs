using static Zorvik.UserManagerReturnType;

namespace Zorvik.Tests;

public class AccountTests
{
    OpenServer server = null!;

    [SetUp]
    public void Open() => server = new OpenServer();

    [TearDown]
    public void Close() => server.Dispose();

    [Test]
    public void NamesakesAreToldApart()
    {
        var names = new List<string>();
        foreach (string address in (string[])["first", "second", "third"])
        {
            server.Sit();
            var user = new User { email = address + "@home.example", name = "Raizo" };
            Assert.That(server.Ask<UserManagerReturnType>(report => UM.SignUpByEmail(user.email, "tora tora", user, (_, type) => report(type))), Is.EqualTo(OK));
            names.Add(UD.GetOnlineUser().DisplayName());
        }
        Assert.That(names, Is.EqualTo(new[] { "Raizo", "Raizo(1)", "Raizo(2)" }));
    }

    [Test]
    public void WhoLostTheAnswerSignsUpAgain()
    {
        server.SignUp("Raizo");
        string player = UD.GetOnlineUser().cloudID;
        server.Sit();
        Assert.That(server.SignUp("Raizo"), Is.EqualTo(OK));
        Assert.That(UD.GetOnlineUser().cloudID, Is.EqualTo(player).And.Not.Empty);
        Assert.That(UD.GetOnlineUser().DisplayName(), Is.EqualTo("Raizo"));
    }
}
