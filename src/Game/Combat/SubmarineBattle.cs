namespace Zorvik;

/// <summary>A submarine against a force, or against aircraft that search for it. Nobody watches it: the log tells of it.</summary>
public class SubmarineBattle : Battle
{
    /// <summary>The box whose aircraft have met the submarine; null for none.</summary>
    public SearchBox? searchBox;
    public Force? submarineForce;

    /// <summary>Null when aircraft alone have met the submarine.</summary>
    public Force? defendingForce;

    /// <summary>What surprise is left to be used.</summary>
    public int surprisePoints;

    public void SetDefendingForce(Force? force) => defendingForce = force;

    public void SetSubmarineForce(Force? force) => submarineForce = force;

    public void SetSearchBox(SearchBox? box) => searchBox = box;

    public void StartBattle() => throw new NotImplementedException();
}
