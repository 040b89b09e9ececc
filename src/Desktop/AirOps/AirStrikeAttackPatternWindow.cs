using Zorvik.Engine;
using Distribution = Zorvik.TacticAirStrikeDistributionType;

namespace Zorvik;

/// <summary>How a strike shares its attack out among the ships of its target.</summary>
public sealed class AirStrikeAttackPatternWindow : SubWindowViewController
{
    const float Width = 640, Inside = Width - 64;

    /// <summary>The slider moves in tenths.</summary>
    const int PercentPerNotch = 10;

    AirStrike? _AirStrike;
    StrikeBox? _Strikebox;
    TextLabel _TextDistribution = null!, _Text = null!;
    ValueSlider _Slider = null!;
    ToggleButton _SaveAsDefault = null!;

    public Distribution distribution => _AirStrike?.distribution ?? _Strikebox?.distribution ?? Distribution.Random;

    public int minimumPercentCoreTarget => _AirStrike?.minimumPercentCoreTarget ?? _Strikebox?.minimumPercentCoreTarget ?? 0;

    protected override void OnCreate()
    {
        var column = this.Dialogue(nameof(AirStrikeAttackPatternWindow), Width);
        var row = column.Choices(3, Inside);
        foreach (var rule in (Distribution[])[Distribution.Compact, Distribution.Even, Distribution.Random])
            row.Choice<AirStrikeAttackPatternDistributionButton, Distribution>(new() { Choice = rule, onValueChanged = () => Explain(rule) });
        _TextDistribution = column.Write("", 18);

        var share = column.Entry("AirStrikeAttackPatternMinPercentSlider", 260);
        _Slider = share.Put(new ValueSlider { Least = 1, Most = 9, Step = 1 });
        _Text = share.Put(new TextLabel { Align = new(1, 0.5f), Plain = true }, 64);
        _Slider.Changed += _ => UpdateView();
        _SaveAsDefault = column.Put(new ToggleButton { Text = "AirStrikeAttackPatternSaveAsDefaultButton" });
        this.Answers("MessageBox_Ok", "MessageBox_Cancel");
    }

    public void Set(AirStrike airStrike) => (_AirStrike, _Strikebox) = (airStrike, null);

    public void Set(StrikeBox strikeBox) => (_AirStrike, _Strikebox) = (null, strikeBox);

    protected override void OnEnableView()
    {
        // Nobody can give each air unit its ship here.
        var shown = distribution is Distribution.Even or Distribution.Random ? distribution : Distribution.Compact;
        Node.Choose(shown);
        Explain(shown);
        _Slider.SetSilently(MathF.Round((float)minimumPercentCoreTarget / PercentPerNotch));
        Write(minimumPercentCoreTarget);
    }

    void Explain(Distribution rule) => _TextDistribution.Text = L.Str($"AirStrike_Distribution_Explanation_{rule}");

    public override void UpdateView() => Write((int)_Slider.Value * PercentPerNotch);

    void Write(int percent) => _Text.Text = L.Str("Percent", percent);

    public void SetDistribution(Distribution dist)
    {
        _AirStrike?.distribution = dist;
        _Strikebox?.distribution = dist;
    }

    public void SetMinimumPercentCoreTarget(int percent)
    {
        _AirStrike?.minimumPercentCoreTarget = percent;
        _Strikebox?.minimumPercentCoreTarget = percent;
    }

    public override void OnConfirm()
    {
        int percent = (int)_Slider.Value * PercentPerNotch;
        var rule = Node.Chosen<Distribution>() ?? Distribution.Random;
        SetMinimumPercentCoreTarget(percent);
        SetDistribution(rule);
        if (_SaveAsDefault.Value)
        {
            (UD.shared.autoTargeting_A2S_distribution, UD.shared.autoTargeting_A2S_minimumPercentCoreTarget) = (rule, percent);
            UD.shared.Save();
        }
        base.OnConfirm();
        if (_AirStrike != null) GD.hud?.RefreshContextalMenuAir();
        else if (_Strikebox != null) GE.GetOrCreate<AirOperationGameEvent>().Window?.PanelForMission(_Strikebox.missionType)?.UpdateView();
    }
}

public sealed class AirStrikeAttackPatternDistributionButton : WindowChoice<Distribution>
{
    protected override string Sign => $"TacticAirStrikeDistributionType_{Choice}";

    protected override string Label => $"AirStrike_Distribution_{Choice}";
}
