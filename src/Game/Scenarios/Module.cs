namespace Zorvik;

/// <summary>A feature that every scenario offers. Whoever once chose it finds it chosen in the next game.</summary>
public abstract class Module(string name) : Option(name)
{
    public bool visible = true;
}

/// <summary>The player commands seaplanes himself.</summary>
public class Option_SeaPlanes() : Module(Constants.ScenarioOption_SeaPlanes)
{
    public override string Description() =>
        L.Str("Sentences", L.Str("Sentences", L.Str("SeaplanesRule_2a"), L.Str("SeaplanesRule_2b")), L.Str("SeaplanesRule_2c"));

    public override bool SelectedBydefault() => !UD.shared.automaticSeaPlanes;

    public override void Select(bool state) => UD.shared.automaticSeaPlanes = !state;
}

/// <summary>Losses and damage of the enemy are known only as far as they were seen.</summary>
public class Option_AdvancedFogOfWar() : Module(Constants.ScenarioOption_AdvancedFogOfWar)
{
    public override bool SelectedBydefault() => !UD.shared.basicFogOfWar;

    public override void Select(bool state) => UD.shared.basicFogOfWar = !state;
}

public class Option_Submarines() : Module(Constants.ScenarioOption_Submarines)
{
    public override bool SelectedBydefault() => !UD.shared.noSubs;

    public override void Select(bool state) => UD.shared.noSubs = !state;
}
