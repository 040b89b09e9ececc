namespace Zorvik;

/// <summary>The record of a battle.</summary>
public class Battle
{
    public int hexNumber;
    public SideType attackingSide;
    public WeatherType weather = WeatherType.Clear;
    public bool isOver;
    public bool isHelpDemo;

    /// <summary>Fighters on patrol for each attacking unit.</summary>
    public double ratioCAPvsAttackers;

    public SideType defendingSide => Side.Opposite(attackingSide);
}

/// <summary>Aircraft against ships.</summary>
public class A2SBattle : Battle
{
    public Sequence sequence = new();
}

/// <summary>Aircraft against an air base.</summary>
public class A2GBattle : Battle
{
    public Sequence sequence = new();
}

public class SurfaceBattle : Battle
{
    public Sequence sequence = new();
    public Force? attackingForce;
    public Force? defendingForce;
}

/// <summary>A submarine against a force, or against aircraft that search for it.</summary>
public class SubmarineBattle : Battle
{
    public Force? submarineForce;
    public Force? defendingForce;
    public SearchBox? searchBox;

    public void StartBattle() => throw new NotImplementedException();
}
