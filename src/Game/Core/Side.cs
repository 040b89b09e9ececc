namespace Zorvik;

/// <summary>What follows from a side: who opposes it and which nations fight on it.</summary>
public static class Side
{
    public static SideType Opposite(SideType side) => side switch
    {
        SideType.None => SideType.Both,
        SideType.Japanese => SideType.US,
        SideType.US => SideType.Japanese,
        SideType.Axis => SideType.Allies,
        SideType.Allies => SideType.Axis,
        SideType.ProFrench => SideType.AntiFrench,
        SideType.AntiFrench => SideType.ProFrench,
        _ => SideType.None,
    };

    /// <summary>The nation that the scenario names as the side's main one.</summary>
    public static Nation MainNation(SideType side) => GD.GetNation(GD.scenario.MainNationType(side));

    /// <summary>The key of the side's name with its article.</summary>
    public static string TranslationKey_The(SideType side) => "The " + side;
}
