using System.Net;
using System.Net.Sockets;
using Zorvik.Server;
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

        // Invitations to the first one would reach him.
        Assert.That(server.Send("PATCH", $"users/{UD.GetOnlineUser().cloudID}?updateMask.fieldPaths=name&updateMask.fieldPaths=occurence",
            """{"fields":{"name":{"stringValue":"Raizo"},"occurence":{"integerValue":"0"}}}"""), Is.EqualTo(200));
        var found = server.Ask<List<User>>(report => UM.SearchCloudUsersByName("Raizo", (users, _) => report(users!)));
        Assert.That(found.Select(user => user.DisplayName()), Is.EquivalentTo(names));
    }

    /// <summary>Whoever wants to know who plays here would ask for one address after the other.</summary>
    [Test]
    public void ANewAddressIsNoWayToLearnTheOthers()
    {
        server.Sit("Isoroku");
        server.Sit("Bull");
        var answers = Enumerable.Range(0, 12).Select(_ => server.Ask<UserManagerReturnType>(report => UM.ChangeEmail("Isoroku@home.example", type => report(type)))).ToList();
        Assert.That((answers[0], answers[^1]), Is.EqualTo((EMAIL_EXISTS, TOO_MANY_ATTEMPTS_TRY_LATER)));
    }

    [TestCase("iso", ExpectedResult = "ISOLA, Isoroku, isolde")]
    [TestCase("ISOL", ExpectedResult = "ISOLA, isolde")]
    [TestCase("issa", ExpectedResult = "")]
    public string ASearchMindsNoCapitals(string typed)
    {
        foreach (string name in (string[])["Isoroku", "isolde", "Chester", "ISOLA", "Ito"]) server.Sit(name);
        return string.Join(", ", server.Ask<List<User>>(report => UM.SearchCloudUsersByName(typed, (users, _) => report(users ?? []))).Select(user => user.name).Order(StringComparer.Ordinal));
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

    [Test]
    public void WhoTypesHisAddressWithOtherCapitalsKeepsHisName()
    {
        server.Sit("Raizo");
        string player = UD.GetOnlineUser().cloudID;
        server.Sit();
        Assert.That(server.Ask<UserManagerReturnType>(report => UM.LoginByEmail("RAIZO@Home.example", "tora tora", type => report(type))), Is.EqualTo(OK));
        Assert.That((UD.GetOnlineUser().cloudID, UD.GetOnlineUser().name), Is.EqualTo((player, "Raizo")));
    }

    [Test]
    public void ADeletedAccountTakesItsGamesAlong()
    {
        var isoroku = server.Sit("Isoroku");
        var header = server.OpenGame(ScenarioTitle.Midway);
        server.Sit("Chester");
        server.Join(header);
        Assert.That(server.Ask<UserManagerReturnType>(report => UM.DeleteAccount(type => report(type))), Is.EqualTo(OK));
        Assert.That((UM.IsLogguedIn(), UD.GetOnlineUser().cloudID, UD.LastGameWas2P()), Is.EqualTo((false, "", false)));

        server.Use(isoroku);
        Assert.That(server.Ask(report => GM.GetCloudGame(header.gameName, (type, _) => report(type))), Is.EqualTo(GameManagerReturnType.GAME_NOTFOUND));
    }

    /// <summary>Both use the same device. What the first one has yet to tell the server waits for him.</summary>
    [Test]
    public void ASecondPersonFindsNothingOfTheFirst()
    {
        server.Sit("Isoroku");
        var header = server.OpenGame(ScenarioTitle.Midway, order: 1);
        server.Sit("Chester");
        server.Ask(report => GM.JoinCloudGame(header, report));
        GD.NewGame(GE.Get<ScenarioLoadEvent>()!.scenario!);
        GE.GetOrCreate<RuntimeGameEvent>().SendBeginGame();
        while (SegmentScheduler.Step()) { }
        string player = UD.GetOnlineUser().cloudID;
        var document = GameDocuments.Of(header.gameName);
        Assert.That(document.IsWaiting);
        UM.LogOut();

        Assert.That(server.SignUp("Bill"), Is.EqualTo(OK));
        Assert.Multiple(() =>
        {
            Assert.That(UD.GetOnlineUser().DisplayName(), Is.EqualTo("Bill"));
            Assert.That(UD.GetOnlineUser().cloudID, Is.Not.EqualTo(player).And.Not.Empty);
            Assert.That(UD.shared.onlineGameIDs.Concat(UD.shared.newOnlineGameIDs).Concat(GameManager.myTurnGames.Select(game => game.header.gameName)), Is.Empty);
            Assert.That(UD.LastGameWas2P(), Is.False);
            Assert.That(Games(), Is.Empty);
            Assert.That(document.IsWaiting, "Bill must not send it");
        });

        UM.LogOut();
        server.SignIn("Chester");
        Assert.That(UD.GetOnlineUser().cloudID, Is.EqualTo(player));
        Assert.That(Games().Single().header.gameName, Is.EqualTo(header.gameName));
        Assert.That(document.IsWaiting, Is.False);

        List<OnlineGame> Games() => server.Ask<List<OnlineGame>>(report => GM.GetMyCloudGames(UD.GetOnlineUser().cloudID, null, (_, games) => report(games!)));
    }

    [Test]
    public void ANewPasswordEndsAllThatWasSignedIn()
    {
        var first = server.Sit("Isoroku");
        server.Sit();
        server.SignIn("Isoroku");
        Assert.That(server.Ask<UserManagerReturnType>(report => UM.ChangePassword("niitaka yama", type => report(type))), Is.EqualTo(OK));
        Assert.That(Refresh(), Is.EqualTo(OK), "who has changed it goes on");

        server.Use(first);
        Assert.That(Refresh(), Is.EqualTo(TOKEN_EXPIRED));
        Assert.That(UM.IsLogguedIn(), Is.False);
        for (int i = 0; i < 10; i++) Assert.That(server.SignIn("Isoroku"), Is.EqualTo(INVALID_PASSWORD));
        Assert.That(server.SignIn("Isoroku", "niitaka yama"), Is.EqualTo(TOO_MANY_ATTEMPTS_TRY_LATER));

        UserManagerReturnType Refresh() => server.Ask<UserManagerReturnType>(report => UM.RefreshAuthenticationToken(type => report(type), refreshProfile: true));
    }

    /// <summary>Somebody has copied the file that opens the account without its password.</summary>
    [Test]
    public void SigningOutAlsoEndsACopiedSignIn()
    {
        var desktop = server.Sit("Isoroku");
        server.Sit();
        server.SignIn("Isoroku");
        string copy = UD.shared.RefreshToken!, proof = UD.shared.TokenId!;
        UM.LogOut();
        server.WaitFor(() =>
        {
            UD.shared.SetRefreshToken(copy);
            return server.Ask<UserManagerReturnType>(report => UM.RefreshAuthenticationToken(type => report(type), refreshProfile: false)) == TOKEN_EXPIRED;
        });
        UD.shared.SetTokenId(proof);
        Assert.That(server.Send("POST", "/v1/accounts:update", $$"""{"idToken":"{{proof}}","password":"somebody else's"}"""), Is.EqualTo(400));
        server.Use(desktop);
        Assert.That(server.Send("GET", "users/" + UD.GetOnlineUser().cloudID), Is.EqualTo(200), "the other device stays");
    }

    [Test]
    public void AMailOpensTheAccountOnce()
    {
        // No mail can go there. It must not hold up the next one.
        server.Sit();
        server.Ask<UserManagerReturnType>(report => UM.SignUpByEmail("a.@home.example", "tora tora", new User { name = "A" }, (_, type) => report(type)));
        server.Ask<UserManagerReturnType>(report => UM.SendPasswordReset("a.@home.example", type => report(type)));

        server.Sit("Isoroku");
        for (int i = 0; i < 10; i++) server.SignIn("Isoroku", "forgotten");
        string password = PasswordByMail();
        server.Sit("Chester");
        Assert.That(server.SignIn("Chester", password), Is.EqualTo(INVALID_PASSWORD), "it is somebody else's");
        Assert.That((server.SignIn("Isoroku", password.ToLowerInvariant()), server.SignIn("Isoroku", password)), Is.EqualTo((OK, INVALID_PASSWORD)));
        Assert.That(server.Ask<UserManagerReturnType>(report => UM.ChangePassword("niitaka yama", type => report(type))), Is.EqualTo(OK));
        Assert.That(server.SignIn("Isoroku", "niitaka yama"), Is.EqualTo(OK));
    }

    /// <summary>Somebody else may read the old mailbox. That is why its owner leaves it.</summary>
    [Test]
    public void AMailOpensNothingOnceItsAddressIsLeft()
    {
        server.Sit("Isoroku");
        string password = PasswordByMail();
        Assert.That(server.Ask<UserManagerReturnType>(report => UM.ChangeEmail("Yamamoto@home.example", type => report(type))), Is.EqualTo(OK));
        Assert.That((server.SignIn("Yamamoto", password), server.SignIn("Yamamoto")), Is.EqualTo((INVALID_PASSWORD, OK)));
    }

    string PasswordByMail()
    {
        Assert.That(server.Ask<UserManagerReturnType>(report => UM.SendPasswordReset("Isoroku@home.example", type => report(type))), Is.EqualTo(OK));
        string mails = Path.Combine(server.Folder, "mails");
        server.WaitFor(() => Directory.Exists(mails) && Directory.GetFiles(mails, "*.eml").Length > 0);
        return File.ReadLines(Directory.GetFiles(mails)[0]).Single(static line => line.Length == 19 && line.Count(static letter => letter == '-') == 3);
    }

    /// <summary>It knows neither encryption nor passwords.</summary>
    [Test]
    public async Task AnUnfitRelayStopsNothing()
    {
        using var relay = new TcpListener(IPAddress.Loopback, 0);
        relay.Start();
        string folder = Directory.CreateDirectory(Path.Combine(server.Folder, "relay")).FullName;
        File.WriteAllText(Path.Combine(folder, "settings.json"), $$"""{"relay":{"host":"127.0.0.1","port":{{((IPEndPoint)relay.LocalEndpoint).Port}},"user":"raizo","password":"tora tora"} }""");
        using var store = new Store(Path.Combine(folder, "server.db"));
        using var mails = new Mails(store, ServerSettings.Open(folder));
        store.Do(transaction => mails.Add(transaction, null, "raizo@home.example", "Hello", "", DateTimeOffset.UtcNow));
        await mails.StartAsync(default).ConfigureAwait(false);

        using var caller = await relay.AcceptTcpClientAsync().ConfigureAwait(false);
        using var lines = new StreamReader(caller.GetStream());
        using var answers = new StreamWriter(caller.GetStream()) { AutoFlush = true, NewLine = "\r\n" };
        answers.WriteLine("220 relay");
        while (lines.ReadLine() is { } line)
        {
            Assert.That(line, Does.Not.StartWith("AUTH"), "others could read the password");
            answers.WriteLine("250 relay");
        }
        Assert.That(mails.ExecuteTask!.Wait(TimeSpan.FromSeconds(0.5)), Is.False, "it goes on");
        await mails.StopAsync(default).ConfigureAwait(false);
    }

    /// <summary>There nobody can note that it is out, and it would go out again with each attempt.</summary>
    [Test]
    public async Task AMailWaitsWhileTheDiskIsFull()
    {
        string folder = Directory.CreateDirectory(Path.Combine(server.Folder, "full")).FullName;
        using var store = new Store(Path.Combine(folder, "server.db"));
        using var mails = new Mails(store, ServerSettings.Open(folder));
        store.Do(transaction =>
        {
            mails.Add(transaction, null, "raizo@home.example", "Hello", "", DateTimeOffset.UtcNow);
            foreach (string change in (string[])["UPDATE", "DELETE"]) transaction.Write($"CREATE TRIGGER no{change} BEFORE {change} ON mails BEGIN SELECT RAISE(FAIL, 'disk is full'); END");
        });
        var faults = Console.Error;
        using var told = new StringWriter();
        Console.SetError(told);
        try
        {
            await mails.StartAsync(default).ConfigureAwait(false);
            server.WaitFor(() => told.ToString().Contains("disk is full"));
            await mails.StopAsync(default).ConfigureAwait(false);
        }
        finally
        {
            Console.SetError(faults);
        }
        Assert.That(Path.Combine(folder, "mails"), Does.Not.Exist);
    }

    /// <summary>It had room for half of the settings. With these, it would never open again.</summary>
    [Test]
    [Platform("Linux")]
    public void AServerOpensOnceThereIsRoomOnTheDisk()
    {
        string folder = Directory.CreateDirectory(Path.Combine(server.Folder, "full")).FullName, unfinished = Path.Combine(folder, "settings.json.unfinished");
        File.CreateSymbolicLink(unfinished, "/dev/full");
        Assert.That(() => ServerSettings.Open(folder), Throws.InstanceOf<IOException>());
        File.Delete(unfinished);
        Assert.That(() => ServerSettings.Open(folder), Throws.Nothing);
    }

    /// <summary>Without a proxy, whoever comes through a tunnel could name a new address each time.</summary>
    [TestCase("true", 200)]
    [TestCase("false", 400)]
    public void PlayersBehindAProxyAreToldApart(string isBehindProxy, int third)
    {
        server.Dispose();
        server = new OpenServer($$"""{"isBehindProxy":{{isBehindProxy}},"limits":{"newAccountsPerDay":1} }""");
        Assert.That(((string[])["192.0.2.1", "192.0.2.1", "192.0.2.2"]).Select(SignUpFrom), Is.EqualTo(new[] { 200, 400, third }));

        int SignUpFrom(string address, int number)
        {
            string body = $$"""{"email":"player{{number}}@home.example","password":"tora tora"}""";
            return Task.Run(() => Web.Send("POST", CloudUtil.IdentityURL() + "/v1/accounts:signUp", body, new() { ["X-Forwarded-For"] = address })).Result.Status;
        }
    }

    [Test]
    public void SecretsAreNeitherToldNorLeftAbout()
    {
        var device = server.Sit("Isoroku");
        server.OpenGame(ScenarioTitle.Midway);
        string token = UD.shared.RefreshToken!;
        string games = Path.Combine(device.Folder, PathData.GameFileDirName);
        string[] secrets = [token, UD.shared.TokenId!, "tora tora"];
        foreach (string file in Directory.GetFiles(games, "*", SearchOption.AllDirectories).Where(file => !file.EndsWith(".key")))
            Assert.That(secrets.Where(File.ReadAllText(file).Contains), Is.Empty, file);
        if (!OperatingSystem.IsWindows()) Assert.That(File.GetUnixFileMode(FileManager.PathForRefreshToken()), Is.EqualTo(UnixFileMode.UserRead | UnixFileMode.UserWrite));

        if (!OperatingSystem.IsWindows())
        {
            foreach (string file in Directory.GetFiles(server.Folder))
                Assert.That(File.GetUnixFileMode(file), Is.EqualTo(UnixFileMode.UserRead | UnixFileMode.UserWrite), file);
        }

        UD.shared = new UserData();
        UD.shared.Load();
        Assert.That(UD.shared.RefreshToken, Is.EqualTo(token), "at the next start");
        File.Delete(FileManager.PathForRefreshToken());
        File.WriteAllText(FileManager.PathForUserData(), $"<UserData refreshToken=\"{token}\" />");
        UD.shared = new UserData();
        UD.shared.Load();
        Assert.That((UD.shared.RefreshToken, File.ReadAllText(FileManager.PathForUserData()).Contains(token)), Is.EqualTo((token, false)), "from old settings");
    }

    /// <summary>Somebody else's page stands at the address, such as that of a hotel's network.</summary>
    [Test]
    public void APageInPlaceOfTheServerChangesNothing()
    {
        server.Sit("Isoroku");
        using var page = new HttpListener();
        string address = $"http://localhost:{OpenServer.FreePort()}/";
        page.Prefixes.Add(address);
        page.Start();
        _ = Task.Run(async () =>
        {
            while (page.IsListening)
            {
                var context = await page.GetContextAsync();
                context.Response.Close("<html>Welcome</html>"u8.ToArray(), willBlock: false);
            }
        });

        string own = UD.shared.server, token = UD.shared.RefreshToken!;
        UD.shared.server = address;
        Assert.That(server.SignIn("Isoroku"), Is.EqualTo(ERROR));
        Assert.That(server.Ask(report => GM.GetCloudGame("Midway", (type, _) => report(type))), Is.EqualTo(GameManagerReturnType.ERROR));
        Assert.That(UD.shared.RefreshToken, Is.EqualTo(token));
        UD.shared.server = own;
        Assert.That(server.SignIn("Isoroku"), Is.EqualTo(OK));
    }

    /// <summary>The owner reads a sentence that names the file, not where in the program it has stumbled.</summary>
    [TestCase("""{"limits":null}""")]
    [TestCase("""{"port":0}""")]
    [TestCase("port: 7443")]
    public void SettingsThatCannotBeFollowedAreNamed(string settings)
    {
        string folder = ServerSettings.PrivateFolder(Path.Combine(server.Folder, "elsewhere"));
        File.WriteAllText(Path.Combine(folder, "settings.json"), settings);
        Assert.That(() => ServerSettings.Open(folder), Throws.TypeOf<FormatException>().With.Message.Contains("settings.json"));
    }

    /// <summary>What was counted then would count until that day comes.</summary>
    [Test]
    public void AClockThatWasAheadShutsNobodyOut()
    {
        server.Dispose();
        server = new OpenServer("""{"limits":{"newAccountsPerDay":1}}""");
        server.Sit("Isoroku");
        using (var store = new Store(Path.Combine(server.Folder, "server.db")))
            store.Do(transaction => transaction.Write("UPDATE attempts SET time = ?1", DateTimeOffset.UtcNow.AddYears(1).ToUnixTimeSeconds()));
        server.Sit("Chester");
    }
}
