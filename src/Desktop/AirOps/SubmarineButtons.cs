namespace Zorvik;

/// <summary>What a submarine does at sea.</summary>
public sealed class SubmarineMissionButton : WindowChoice<ForceMissionType>
{
    public ForceMissionType mission => Choice;

    protected override string Sign => $"ForceMissionType_{Choice}";

    protected override string Label => $"Sub_{Choice}";
}

/// <summary>Whom it hunts.</summary>
public sealed class SubmarineTargetButton : WindowChoice<TargetType>
{
    public TargetType target => Choice;

    protected override string Sign => $"TargetType_{Choice}";

    protected override string Label => SubmarineMissionWindow.KeyOf(Choice);
}
