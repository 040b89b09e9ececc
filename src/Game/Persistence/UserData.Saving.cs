using System.Text;
using System.Xml;
using static Zorvik.Constants;
using static Zorvik.XmlExtensions;

namespace Zorvik;

// The file with the settings.
partial class UserData
{
    // As the file holds them.
    string? savedText;

    // Settings that don't come from the player's file never replace it.
    bool isLoaded;
    bool isWriteErrorTold;

    /// <summary>Reads the player's file, or begins one, and applies the settings.</summary>
    public void Load()
    {
        try
        {
            string path = FileManager.PathForUserData();
            if (File.Exists(path)) Read(path);
            else language = LanguageCodes.CodeOf(SystemUtil.systemLanguage);
            isLoaded = true;
            ReadRefreshToken();
        }
        catch (Exception e) when (FileManager.IsRefusal(e))
        {
            LogUtil.LogException(e);
            GE.GetOrCreate<RuntimeGameEvent>().SendReadWriteError();
        }

        Save();
        SendLanguage();
        Options.ApplyResolution();
        Options.SetMusicVolume();
        Options.SetSoundsVolume();
    }

    /// <summary>Only reads, as another program uses the file. When it can't be read, the settings stay as they are.</summary>
    public void LoadBesideAnotherProgram()
    {
        try
        {
            LoadXML(XMLParser.RootOf(new StringReader(FileManager.ReadGame(FileManager.PathForUserData()))));
        }
        catch (Exception e) when (e is XmlException || FileManager.IsRefusal(e))
        {
            LogUtil.LogMessage("The settings can't be read beside another program: " + e.Message);
        }
    }

    void Read(string path)
    {
        try
        {
            string text = FileManager.ReadGame(path);
            var root = XMLParser.RootOf(new StringReader(text));
            if (root.Name != "UserData") throw new XmlException($"The file tells of {root.Name}.");

            LoadXML(root);
            if (SavedDigest.IsWhole(text)) return;

            // The next save will hold what could be read. A friend may be missing there.
            LogUtil.LogMessage("The settings are not as they were written, a copy of their file is kept under another name.", LogType.Warning);
            File.Copy(path, PathOfDamaged(path), overwrite: true);
        }
        catch (XmlException e)
        {
            LogUtil.LogMessage("The settings can't be read, their file is kept under another name: " + e.Message, LogType.Error);
            File.Move(path, PathOfDamaged(path), overwrite: true);
        }
    }

    static string PathOfDamaged(string path) => Path.ChangeExtension(path, "damaged");

    /// <summary>Writes what has changed. When it can't be written, the player is told, once until it can.</summary>
    public void Save()
    {
        if (!isLoaded || ToXML() is var text && text == savedText) return;
        try
        {
            FileManager.Write(FileManager.PathForUserData(), Encoding.UTF8.GetBytes(text));
            savedText = text;
            isWriteErrorTold = false;
        }
        catch (Exception e) when (FileManager.IsRefusal(e))
        {
            LogUtil.LogMessage("User Data Save failure: " + e.Message, LogType.Error);
            if (!isWriteErrorTold) GE.GetOrCreate<RuntimeGameEvent>().SendReadWriteError();
            isWriteErrorTold = true;
        }
    }

    string ToXML() => "<?xml version=\"1.0\" encoding=\"UTF-8\" ?>\n" + Written(WriteXML);

    void WriteXML(StringBuilder xml)
    {
        int start = SavedDigest.Reserve(xml.Append("<UserData "));
        xml.Attribute("language", language)
            .Attribute("screenWidth", screenWidth)
            .Attribute("screenHeight", screenHeight)
            .Attribute("screenrefreshRate", screenRefreshRate)
            .Flag("fullScreen", fullScreen)
            .Flag("toolTips", toolTips)
            .Flag("rangeSimulator", rangeSimulator || !SystemUtil.isOnMobileDevice)
            .Attribute("email", email)
            .Flag("automaticSeaPlanes", automaticSeaPlanes)
            .Flag("basicFogOfWar", basicFogOfWar)
            .Flag("noSubs", noSubs)
            .Flag("noWind", noWind)
            .Attribute("userName", userName)
            .Text("cloudID", cloudID)
            .Text("server", server)
            .Text("device", Device)
            .Attribute("soundsVolume", soundsVolume)
            .Attribute("musicVolume", musicVolume)
            .Attribute("minimumPercentCoreTarget", autoTargeting_A2S_minimumPercentCoreTarget)
            .Attribute("autoTargeting_A2S_distribution", autoTargeting_A2S_distribution)
            .Attribute("airOpDragDropMode", airOpDragDropMode)
            .Attribute("lastGameID_1P", lastGameID_1P)
            .Attribute("lastGameID_PBEM", lastGameID_PBEM)
            .Attribute("lastGameID_2P", lastGameID_2P)
            .Text("Achievements", List(achievements))
            .Text("options", string.Join(Separator, stickyOptions.Select(entry => entry.Key + Separator2 + string.Join(Separator3, entry.Value))))
            .Text("newOnlineGames", List(newOnlineGameIDs))
            .Text("onlineGames", List(onlineGameIDs))
            .Append(">\n");
        user.WriteXML(xml);
        foreach (var player in playersByEmail.Values.Concat(playersByCloudID.Values)) player.WriteXML(xml);
        xml.Append("</UserData>\n");
        SavedDigest.Enter(xml, start);
    }

    static string List(List<string> items) => string.Concat(items.Where(item => item != "").Select(item => item + Separator));

    /// <summary>Takes over what a file tells. What it leaves out stays as it is, but for flags and volumes.</summary>
    public void LoadXML(XmlNode root)
    {
        LogUtil.LogMessage("parse UserData document.name " + root.Name);
        if (root.Name != "UserData") return;

        ReadDevice(root);
        email = Known("contact", Known("email", email));
        automaticSeaPlanes = root.Flag("automaticSeaPlanes");
        basicFogOfWar = root.Flag("basicFogOfWar");
        noSubs = root.Flag("noSubs");
        noWind = root.Flag("noWind");
        userName = Known("userName", userName);
        cloudID = root.Flag("cloudID") ? root.Text("cloudID") : cloudID;
        server = root.Text("server");
        Device = root.Text("device");
        RefreshToken = root.Flag("refreshToken") ? root.Text("refreshToken") : RefreshToken;

        autoTargeting_A2S_minimumPercentCoreTarget = root.Text("minimumPercentCoreTarget", "autoTargeting_A2S_minimumPercentCoreTarget")
            .ToInt(autoTargeting_A2S_minimumPercentCoreTarget);
        var distribution = root.Member("autoTargeting_A2S_distribution", TacticAirStrikeDistributionType.Random);
        if (distribution != TacticAirStrikeDistributionType.Random) autoTargeting_A2S_distribution = distribution;
        if (root.Flag("airOpDragDropMode")) airOpDragDropMode = root.Member("airOpDragDropMode", AirOperationCommandType.MoveStack);

        if (root.Flag("lastGameID_1P")) lastGameID_1P = root.Number("lastGameID_1P");
        if (root.Flag("lastGameID_PBEM")) lastGameID_PBEM = root.Text("lastGameID_PBEM");
        if (root.Flag("lastGameID_2P")) lastGameID_2P = root.Text("lastGameID_2P");
        achievements.AddRange(root.Items("Achievements"));
        foreach (var (title, options) in root.Entries("options")) stickyOptions[MemberNamed(title, ScenarioTitle.None)] = [.. options.Split(Separator3, StringSplitOptions.RemoveEmptyEntries)];
        newOnlineGameIDs.AddRange(root.Items("newOnlineGames"));
        onlineGameIDs.AddRange(root.Items("onlineGames"));
        foreach (XmlNode child in root.ChildNodes) ReadPerson(child);

        string Known(string name, string otherwise) => root.Text(name) is not "" and var text ? text : otherwise;
    }

    void ReadDevice(XmlNode root)
    {
        if (root.Flag("language")) language = root.Text("language");
        if (root.Flag("screenWidth")) screenWidth = root.Number("screenWidth");
        if (root.Flag("screenHeight")) screenHeight = root.Number("screenHeight");
        screenRefreshRate = root.Number("screenrefreshRate", "screenRefreshRate");
        fullScreen = root.Flag("fullScreen");
        toolTips = root.Flag("toolTips");
        rangeSimulator = !SystemUtil.isOnMobileDevice || root.Flag("rangeSimulator");
        soundsVolume = root.Text("soundsVolume").ToFloat();
        musicVolume = root.Text("musicVolume").ToFloat();
    }

    void ReadPerson(XmlNode element)
    {
        var account = new UserXMLParser();
        if (account.Parse(element)) user = account.user!;
        var opponent = new PlayerXMLParser();
        if (opponent.Parse(element)) Enter(opponent.player);
    }
}
