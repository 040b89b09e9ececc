namespace Zorvik;

/// <summary>What scouts and strikes find.</summary>
public partial class SearchBox
{
    public double SearchPointsAgainstHex(int hexNumber) => throw new NotImplementedException();

    public double SearchPointsAgainstForce(Force force, bool useLastKnowPosition) => throw new NotImplementedException();

    /// <summary>"Detection_OK", "Detection_Partial" or "Detection_KO".</summary>
    public static string SearchResultSearchBox(Force targetForce, SearchBox searchBox) => throw new NotImplementedException();

    /// <summary>All means of the other side look for the force; true when one has found it.</summary>
    public static bool Search(Force? force) => throw new NotImplementedException();

    /// <summary>The name of the first base whose strike sees the force; null for none.</summary>
    public static string? DetectingEnemyAirStrikesOver(Force force) => throw new NotImplementedException();

    /// <summary>Whether the strike sees an enemy force on its way.</summary>
    public static bool DetectionOfNavalForcesByAirStrike(AirStrike airstrike) => throw new NotImplementedException();
}
