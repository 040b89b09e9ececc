using static Zorvik.Constants;

namespace Zorvik;

/// <summary>The options of the game, by name, and who steers the seaplanes.</summary>
partial class Scenario
{
    /// <summary>Also true for an option that the opponent has yet to agree to.</summary>
    public bool IsOptionPlayed(string optionName) => options.ContainsKey(optionName);

    public bool IsOptionToBeConfirmed(string optionName) =>
        options.TryGetValue(optionName, out var option) && option.toBeConfirmed;

    public bool AreOptionsAvailableForThisScenario() => AvailableOptions().Count > 0;

    public static List<Option> AvailableFeatureModules() =>
        new List<Module> { new Option_SeaPlanes(), new Option_AdvancedFogOfWar(), new Option_Submarines(), new Option_Wind() }
            .FindAll(module => module.visible).ConvertAll(module => (Option)module);

    public void ResetOptions() => options = [];

    public string OptionsToString() =>
        string.Join(Separator, options.Values.Select(option => option.name + (option.toBeConfirmed ? OptionToBeConfirmed : "")));

    /// <summary>Adds the options of a list as <see cref="OptionsToString"/> writes it. Unknown names are passed over.</summary>
    public void LoadOptionsFromString(string? list)
    {
        if (string.IsNullOrEmpty(list)) return;

        foreach (string entry in list.Split(Separator))
        {
            string name = entry.Split(OptionToBeConfirmed)[0];
            if (name == "" || Option.BuildOptionFromName(name) is not { } option) continue;

            option.toBeConfirmed = entry.Contains(OptionToBeConfirmed);
            options[option.name] = option;
        }
    }

    /// <summary>
    /// Asks this device for the options that the other one proposed, and drops those refused. By e-mail only the
    /// opponent of the game's creator is asked, when he first opens the game.
    /// </summary>
    public void ConfirmOptions(GameType type)
    {
        if (GD.GameHeader() is not { } header || header.gameType != type) return;

        bool isAsked = type == GameType.Online || type == GameType.PBEM && GD.IsMultiPlayerGame()
            && GD.GameSequence().IsTheVeryFirstPhaseOfHumanPlayerOnThisDevice()
            && UD.ThisPlayer(type).email != header.GetCreatorPlayer()?.email;
        if (!isAsked) return;

        foreach (var option in options.Values.Where(option => option.toBeConfirmed).ToList())
            if (!option.Confirm())
                options.Remove(option.name);
    }

    // Who steers the seaplanes

    public virtual bool MaySideInteractWithAllSeaPlanes(SideType side) =>
        IsOptionPlayed(ScenarioOption_SeaPlanes) && !IsOptionToBeConfirmed(ScenarioOption_SeaPlanes);

    public virtual bool MayPlayerOnThisDeviceInteractWithAllSeaPlanes() =>
        MaySideInteractWithAllSeaPlanes(GD.SidePlayedByHumanPlayerOnThisDevice());

    /// <summary>Whatever their settings say.</summary>
    public bool ArePlayersToCommandSeaPlanes => enforceUseOfSeaPlanes || IsOptionPlayed(ScenarioOption_SeaPlanes);

    public bool MayPlayerOnThisDeviceInteractWithOwnedSeaPlanes() => ArePlayersToCommandSeaPlanes || !AreAutomatic;

    /// <summary>Whether the player commands his seaplanes only because his settings say so.</summary>
    public bool MayPlayerOnThisDeviceLeaveSeaPlanesToCaptains() =>
        !AreAutomatic && !ArePlayersToCommandSeaPlanes;

    static bool AreAutomatic => GD.shared.SettingsOf(GD.SidePlayedByHumanPlayerOnThisDevice()).AutomaticSeaPlanes;

    /// <summary>Otherwise the side's seaplanes fly by themselves.</summary>
    public bool MaySideInteractWithOwnedSeaPlanes(SideType side)
    {
        if (GD.IsSidePlayedByComputer(side)) return true;
        if (GD.IsMultiPlayerGame()) return ArePlayersToCommandSeaPlanes || !GD.shared.SettingsOf(side).AutomaticSeaPlanes;
        return side == GD.SidePlayedByHumanPlayerOnThisDevice() ? MayPlayerOnThisDeviceInteractWithOwnedSeaPlanes() : enforceUseOfSeaPlanes;
    }
}
