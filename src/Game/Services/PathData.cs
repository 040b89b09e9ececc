namespace Zorvik;

/// <summary>The names of the folders and files that the program reads and writes.</summary>
public static class PathData
{
    // What comes with the program. Pictures and sounds lie in bundles: each is a folder of the assets.
    public static readonly string AssetBundlesDirectory = PathUtil.StreamingAssetsPath();
    public const string BackgroundsAssetBundleName = "backgrounds";
    public const string FontsAssetBundleName = "fonts";
    public const string RulesAssetBundleName = "rules";
    public const string HistoryBundleName = "history";
    public const string SoundBundleName = "sounds";
    public const string MiscellaneousSpriteBundleName = "miscellaneoussprites";
    public const string ShipBundleName = "ships";
    public const string AirBundleName = "air";
    public const string GameMapBundleName_IndianOcean = "indianoceanmap";
    public const string GameMapBundleName_SWPacific = "swpacificmap";
    public const string GameMapBundleName_Marshall = "marshallmap";
    public const string GameMapBundleName_MarshallCaroline = "marshallcarolinemap";
    public const string GameMapBundleName_Midway = "midwaymap";

    public const string GameTranslationDirName = "Resources";
    public const string GameTranslationFileName = "Translations.csv";
    public const string PathToTranslationFile = "Translations";
    public const string TutorialDataDirName = "Tuto/Data";

    // What the program writes, in its own folder of the player's data.
    public const string GameFileDirName = "QuorvaneDesktop";
    public static readonly string GameFileDirName_Solo = PathUtil.Combine(GameFileDirName, "Solo");
    public static readonly string GameFileDirName_2POnline = PathUtil.Combine(GameFileDirName, "Online");
    public const string GameFileNameStart = "GameData";
    public const string GameFileNameExt = "xml";
    public const string OnlineGameRestoreFile = "LocalSaveGameData.xml";
    public const string UserDataFileName = "UserData3.xml";
    public const string UserDataFileName_Previous = "UserData2.xml";
    public const string UserDataFileName_BETA = "UserData3-beta.xml";
    public const string UserDataFileName_BETA_Previous = "UserData2-beta.xml";
    public const string TechnicalLogFileName = "TechnicalLog.txt";
    public const string TechnicalLogPrevioussFileName = "PreviousTechnicalLog.txt";
    public const string TechnicalLogFileNameStart = "TechnicalLogData";
    public const string LogFileNameStart = "LogData";
    public const string LogPathName = "LogData";

    // Folders inside the bundles and the texts
    public const string GameSpriteDirName = "Sprites";
    public const string GameLandAirBaseDirName = "LandAirBases";
    public const string GameUnitDirName = "Units";
    public const string GameUnitExt = "png";
    public const string GameShipStampDirName = "Ships";
    public const string GameAirStrikeStampDirName = "Air";
    public const string GameMapDirName = "Map";
    public const string MiscellaneousSpriteDirName = "Miscellaneous";
    public const string FontsDirName = "Fonts";
    public const string RulePagesDirName = "Rules";
    public const string HistoryDirName = "History";
    public const string SoundsDirName = "Sounds";
    public const string MusicsDirName = "Musics";
    public const string TutorialDirName = "Tuto";
    public const string UIDirName = "UI";

    public static string PathToLandAirBaseStamp(LandAirBase? airBase) => PathToLandAirBase($"Airfield{airBase?.type}@2x");
    public static string PathToSeaPlaneBaseStamp() => PathToLandAirBase("SeaPlane");
    public static string PathToLandAirBase(string? name) => $"{GameSpriteDirName}/{GameLandAirBaseDirName}/{name}";
    public static string PathToHistory(string? name) => $"{GameSpriteDirName}/{HistoryDirName}/{name}";
    public static string PathToMiscellaneousSprite(string? name) => $"{GameSpriteDirName}/{MiscellaneousSpriteDirName}/{name}";
    public static string PathToMap(string? name) => $"{GameSpriteDirName}/{GameMapDirName}/{name}";
    public static string PathToShipStamp(Ship? ship) => PathToShipStamp(ship?.Silouhette());
    public static string PathToShipStamp(string? name) => $"{GameSpriteDirName}/{GameUnitDirName}/{GameShipStampDirName}/{name}";
    public static string PathToAirStrikeStamp(string? name) => $"{GameSpriteDirName}/{GameUnitDirName}/{GameAirStrikeStampDirName}/{name}@2x";
    public static string PathToSound(string? name) => $"{SoundsDirName}/{name}";
    public static string PathToMusics(string? name) => $"{MusicsDirName}/{name}";
    public static string PathToTuto(string? name) => $"{TutorialDirName}/{name}";
    public static string PathToUI(string? name) => $"{UIDirName}/{name}";
    public static string PathToRulePages(string? name) => $"{RulePagesDirName}/{name}";
    public static string PathToFont(string? name) => $"{FontsDirName}/{name}";
    public static string PathToTutorialData(TutorialScenario scenario) => $"{TutorialDataDirName}/{scenario.XmlFileName()}";
}
