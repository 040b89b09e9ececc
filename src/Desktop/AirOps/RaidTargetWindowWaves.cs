using Zorvik.Engine;
using Wave = Zorvik.StrikeForecast.Wave;

namespace Zorvik;

/// <summary>The hours of the strike, in a column for each wave.</summary>
public sealed class AirOperationRaidTargetWindowWaves : AirOperationRaidTargetWindowComponent
{
    AirOperationRaidTargetWindowMultipleWaveComponent[] lines = [];

    protected override void OnCreate()
    {
        Node.Add(new Column { Spacing = 6, Stretch = true });
        Put<AirOperationRaidTargetWindowWaveHeader>();
        Put<AirOperationRaidTargetWindowWaveUnitCount>();
        Put<AirOperationRaidTargetWindowWaveTakeOff>();
        Put<AirOperationRaidTargetWindowWaveTargetReached>();
        Put<AirOperationRaidTargetWindowWaveLanding>();
        lines = [.. Node.All<AirOperationRaidTargetWindowMultipleWaveComponent>()];

        void Put<T>() where T : AirOperationRaidTargetWindowMultipleWaveComponent, new() => new Node(typeof(T).Name, Node) { Size = new(0, 30) }.Add<T>();
    }

    public override void UpdateView()
    {
        this.Show(Forecast.LastWave != null);
        if (Forecast.LastWave != null) Array.ForEach(lines, line => line.UpdateView(Window));
    }
}

/// <summary>A line with a value for each wave.</summary>
public abstract class AirOperationRaidTargetWindowMultipleWaveComponent : Component
{
    /// <summary>For each column. Of more waves, those in the middle are left out.</summary>
    const int MostWaves = 4;
    const float ValueWidth = 94;

    TextLabel _Label = null!;
    readonly TextLabel[] values = new TextLabel[MostWaves];

    protected AirOperationRaidTargetWindow Window { get; private set; } = null!;

    protected StrikeForecast Forecast => Window.Forecast!;

    /// <summary>Hours and chances are, unless there is no sense in leaving.</summary>
    protected virtual bool IsOfUse => Forecast.MayLaunch;

    /// <summary>A key.</summary>
    protected virtual string Label => GetType().Name;

    protected abstract string Value(Wave wave);

    /// <summary>The key of what is wrong with the value; null for nothing.</summary>
    protected virtual string? Danger(Wave wave) => null;

    protected override void OnCreate()
    {
        Node.Add(new Row { Spacing = 16, Align = new(0, 0.5f) });
        _Label = Node.Put(new TextLabel { Size = 18, Align = new(0, 0.5f), Colour = Scene.Theme.FaintInk }, height: 30);
        for (int i = 0; i < MostWaves; i++)
        {
            values[i] = Node.Put(new TextLabel { Align = new(1, 0.5f), MaxLines = 1 }, ValueWidth, 30);
            values[i].Node.Add(new UITooltipComponent());
        }
    }

    public void UpdateView(AirOperationRaidTargetWindow window)
    {
        Window = window;
        this.Show(IsOfUse);
        _Label.Text = Label == "" ? "" : L.Str(Label);
        Wave[] waves = [.. Forecast.Waves.Take(MostWaves - 1), .. Forecast.Waves.Skip(MostWaves - 1).TakeLast(1)];
        for (int i = 0; i < MostWaves; i++) Write(values[^(i + 1)], waves.ElementAtOrDefault(waves.Length - 1 - i));
    }

    void Write(TextLabel label, Wave? wave)
    {
        label.Show(wave != null);
        if (wave == null) return;

        label.Text = Value(wave);
        string? danger = Danger(wave);
        label.Colour = danger != null ? Scene.Theme.Alarm : null;
        var tooltip = label.Node.Get<UITooltipComponent>()!;
        tooltip.entries?.Clear();
        if (danger != null) tooltip.Add(L.Str(danger));
    }

    protected static string Hour(int phases) => GD.GameSequence().HourWithPhaseOffset(phases);
}

public sealed class AirOperationRaidTargetWindowWaveHeader : AirOperationRaidTargetWindowMultipleWaveComponent
{
    protected override bool IsOfUse => base.IsOfUse && Forecast.Waves.Count > 1;

    protected override string Label => "";

    protected override string Value(Wave wave) => L.Str(GetType().Name, Forecast.Waves.ToList().IndexOf(wave) + 1);
}

public sealed class AirOperationRaidTargetWindowWaveUnitCount : AirOperationRaidTargetWindowMultipleWaveComponent
{
    protected override bool IsOfUse => Window.StrikeBox != null;

    protected override string Label => "Map_TargetConfirm_NumberOfAirUnits";

    protected override string Value(Wave wave) => $"{wave.Units}";
}

public sealed class AirOperationRaidTargetWindowWaveTakeOff : AirOperationRaidTargetWindowMultipleWaveComponent
{
    protected override bool IsOfUse => base.IsOfUse && Window.StrikeBox != null;

    protected override string Value(Wave wave) => Hour(wave.TakeOff);
}

public sealed class AirOperationRaidTargetWindowWaveTargetReached : AirOperationRaidTargetWindowMultipleWaveComponent
{
    protected override bool IsOfUse => base.IsOfUse && !Forecast.Strike.isReturning && !Forecast.Strike.IsStrikeMission();

    protected override string Value(Wave wave) => Hour(wave.OverTarget);
}

public sealed class AirOperationRaidTargetWindowWaveLanding : AirOperationRaidTargetWindowMultipleWaveComponent
{
    /// <summary>A patrol without time over its target still flies there and back.</summary>
    protected override bool IsOfUse => base.IsOfUse || Window.StrikeBox == null;

    protected override string Value(Wave wave) => Hour(wave.Landing);

    protected override string? Danger(Wave wave) => wave.DangerOfHour;
}

