namespace Zorvik;

public partial class Force
{
    /// <summary>0 (nothing) to 4 (every ship).</summary>
    public int Level() => LevelOf(intelligence);

    public int DisplayedLevel() => LevelOf(displayedIntelligence);

    /// <summary>The label without the number of ships that may follow it.</summary>
    static string MainShips(string text)
    {
        int end = text.IndexOf(Constants.Separator2, StringComparison.Ordinal);
        return (end < 0 ? text : text[..end]).Trim();
    }

    static int LevelOf(string? text) => text is { Length: >= 2 } && char.IsAsciiDigit(text[1]) ? text[1] - '0' : 0;

    /// <summary>The enemy saw the force less than 3 turns ago, at night less than one, and knows something of it.</summary>
    public bool IsLocated()
    {
        if (lastKnownHexAbsoluteTurnPhase <= 0 || DisplayedLevel() == 0) return false;

        var clock = GD.GameSequence();
        return clock.AbsoluteTurnPhase() - lastKnownHexAbsoluteTurnPhase < (clock.IsNight() ? 1 : 3);
    }

    public bool IsNotLocated() => !IsLocated();

    /// <summary>The hex for the own side, the last known one for the enemy.</summary>
    public int VisibleHexNumberForSide(SideType viewer) => viewer == side ? hexNumber : lastKnownHex;

    public bool DisplayedAsCarrier() => throw new NotImplementedException();
    public string Intelligence_MainShips() => MainShips(intelligence);
    public bool IsShadowedBySearchBox(SearchBox box) => throw new NotImplementedException();
    public void Locate(bool approximately = false) => throw new NotImplementedException();
    public void Locate(bool approximately, int distance) => throw new NotImplementedException();
    public void RebuildIntelligenceHistoryAndUpdateDisplayedLevel() => throw new NotImplementedException();
}
