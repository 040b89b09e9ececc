using Zorvik.Engine;

namespace Zorvik;

/// <summary>The settings of the program. Each acts at once.</summary>
public sealed class SettingsViewController : BaseViewController
{
    /// <summary>Each write of the settings waits for the disk, so it waits until a slider has come to rest.</summary>
    const float RestSeconds = 0.4f;

    const float Width = 700;

    ValueSlider sounds = null!, music = null!;
    ToggleButton fullScreen = null!, tooltips = null!, seaplanes = null!;
    DropList resolution = null!, languages = null!;
    TextField email = null!;
    List<ScreenMode> offered = [];
    bool isUnsaved;

    public SettingsViewController() => hideCommandPanel = true;

    static UserData Settings => UD.shared;

    static OptionGameEvent Options => GE.GetOrCreate<OptionGameEvent>();

    protected override void OnCreate()
    {
        var column = new Node("Sections", this.Page("Settings", scene: "QV_Fond_OptionsMenu")) { Fit = Fit.Height };
        column.Add(new Column { Spacing = 20, Align = new(0, 1) });
        WriteScreen(Section("SettingsViewController_Screen"));
        WriteSounds(Section("SettingsViewController_Sound"));
        WriteGame(Section("SettingsViewController_Game"));
        WritePlayer(Section("SettingsViewController_Player"));

        Node Section(string title)
        {
            var section = column.Section(title);
            section.Size = new(Width, 0);
            return section;
        }
    }

    void WriteScreen(Node section)
    {
        resolution = section.Entry("UIResolutionSelector").Put(new DropList());
        resolution.Changed += index =>
        {
            UISounds.Click();
            Settings.SetResolution(offered[index].Width, offered[index].Height, Scene.Host.IsFullScreen, offered[index].RefreshRate);
        };
        fullScreen = section.Entry("UIFullScreenSelector").Put(new ToggleButton());
        fullScreen.Changed += state =>
        {
            UISounds.Click();
            Settings.SetFullScreen(state);
            ShowResolutions();
        };
    }

    void WriteSounds(Node section)
    {
        sounds = section.Entry("UISoundsVolume").Put(new ValueSlider());
        sounds.Changed += volume =>
        {
            Settings.soundsVolume = volume;
            Options.SetSoundsVolume();
            SaveSoon();
        };
        music = section.Entry("UIMusicVolume").Put(new ValueSlider());
        music.Changed += volume =>
        {
            Settings.musicVolume = volume;
            Options.SetMusicVolume();
            SaveSoon();
        };
    }

    void WriteGame(Node section)
    {
        languages = section.Entry("UILanguageSelector").Put(new DropList { Options = [.. Languages.Select(NameOf)] });
        languages.Node.Parent!.Parent!.Active = Languages.Count > 1;
        languages.Changed += index =>
        {
            Settings.SetLanguage(LanguageCodes.CodeOf(Languages[index]));
            UISounds.Click();
        };
        tooltips = section.Entry("UITooltipSelector").Put(new ToggleButton());
        tooltips.Changed += state =>
        {
            UISounds.Click();
            Settings.toolTips = state;
            Settings.Save();
        };
        seaplanes = section.Entry("UIManualSeaPlanesSelector").Put(new ToggleButton());
        seaplanes.Changed += state =>
        {
            UISounds.Click();
            Settings.SetAutomaticSeaPlanes(!state);
        };
    }

    void WritePlayer(Node section)
    {
        email = section.Entry("UIEmailSelector").Put(new TextField());
        email.Ended += Settings.SetEmail;
        section.Entry("UIGameVersion").Put(new TextLabel { Text = VersionManager.DisplayedVersionString(), Align = new(0, 0.5f), Plain = true });
    }

    /// <summary>Those that there are texts in.</summary>
    static List<LanguageType> Languages => L.availableLanguages ?? [LanguageType.English];

    /// <summary>Its own name, so that whoever has chosen a wrong one finds his again.</summary>
    static string NameOf(LanguageType language) => language switch
    {
        LanguageType.French => "Français",
        LanguageType.Spanish => "Español",
        LanguageType.Italian => "Italiano",
        LanguageType.Russian => "Русский",
        LanguageType.ChineseSimplified => "简体中文",
        LanguageType.Japanese => "日本語",
        _ => "English",
    };

    public override void Show(bool state)
    {
        if (state) ShowValues();
        else if (isUnsaved) Save();
        base.Show(state);
    }

    void ShowValues()
    {
        sounds.SetSilently(Settings.soundsVolume);
        music.SetSilently(Settings.musicVolume);
        fullScreen.SetSilently(Scene.Host.IsFullScreen);
        tooltips.SetSilently(Settings.toolTips);
        bool isPlaying = ScenarioChoices.IsGameUnderWay;
        seaplanes.SetSilently(isPlaying ? GD.scenario.MayPlayerOnThisDeviceInteractWithOwnedSeaPlanes() : !Settings.automaticSeaPlanes);
        seaplanes.Enabled = !isPlaying || !GD.scenario.ArePlayersToCommandSeaPlanes && !GD.ReadOnlyMode();
        email.SetSilently(Settings.email);
        languages.SetSilently(Languages.IndexOf(L.currentLocale));
        ShowResolutions();
    }

    void ShowResolutions()
    {
        offered = ScreenSettings.Offered(Scene.Host);
        resolution.Options = [.. offered.Select(mode => $"{mode.Width} x {mode.Height}")];
        resolution.SetSilently(offered.FindIndex(mode => (mode.Width, mode.Height) == ScreenSettings.Present(Scene.Host)));
    }

    void SaveSoon()
    {
        isUnsaved = true;
        Call(nameof(Save), RestSeconds, Save);
    }

    void Save()
    {
        if (isUnsaved) Settings.Save();
        isUnsaved = false;
    }

    public override void OnEscape()
    {
        if (GE.GetOrCreate<RuntimeGameEvent>() is { gameBegan: true } or { gameEnded: true })
        {
            GD.hud?.HideCurrentWindow();
            return;
        }

        UISounds.Press();
        GD.hud?.ShowWindow<MainMenuViewController>();
    }

    public override bool AllowsKeyShortcuts() => false;
}
