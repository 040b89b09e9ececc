using Zorvik.Engine;

namespace Zorvik;

/// <summary>What is pressed, switched and slid.</summary>
public sealed class ButtonPage : GalleryPage
{
    static readonly string[] captions =
        ["Phase suivante", "Continuer jusqu'à la prochaine phase", "Продолжить до следующей фазы", "プレイヤーの次のフェイズまで進める"];

    protected override void Build()
    {
        ShowButtons(Left.Section("Buttons"));
        ShowCaptions(Left.Section("Long captions"));
        ShowSliders(Left.Section("Sliders and progress"));
        ShowToggles(Right.Section("Toggles"));
        ShowGroups(Right.Section("One of several"));
    }

    static void ShowButtons(Node section)
    {
        int count = 0;
        var pressed = new TextLabel { Text = "No button pressed yet" };
        foreach (var look in Enum.GetValues<ButtonLook>())
        {
            var line = section.Line();
            var button = line.Put(new PushButton { Text = look.ToString(), Look = look }, 200);
            button.Clicked += () => pressed.Text = $"{look}: {++count} pressed in all";
            line.Put(new PushButton { Text = "Disabled", Look = look, Enabled = false }, 200);
        }

        var phase = section.Line().Put(new PushButton { Text = "Click, right-click or hold" }, 300);
        phase.Clicked += () => pressed.Text = $"{++count} pressed in all, the last one briefly";
        phase.RightClicked += () => pressed.Text = $"{++count} pressed in all, the last one for long, or with the other button";
        section.Line(28).Put(pressed, height: 28);
    }

    static void ShowCaptions(Node section)
    {
        foreach (float height in (float[])[40, 64])
        {
            var line = section.Line(height);
            foreach (string caption in captions) line.Put(new PushButton { Text = caption }, height: height);
        }
    }

    static void ShowSliders(Node section)
    {
        var progress = new ProgressBar { Share = 0.6f };
        AddSlider(section, new() { Value = 0.6f }, share => $"{100 * share:0} %").Changed += share => progress.Share = share;
        AddSlider(section, new() { Least = 4, Most = 32, Step = 4, Value = 12 }, range => $"{range:0} hexes");
        AddSlider(section, new() { Value = 0.3f, Enabled = false }, _ => "Disabled");
        section.Line(20).Put(progress, height: 16);
    }

    static ValueSlider AddSlider(Node section, ValueSlider slider, Func<float, string> describe)
    {
        var line = section.Line(32);
        line.Put(slider, height: 32);
        var value = line.Put(new TextLabel { Text = describe(slider.Value), Align = new(1, 0.5f) }, 110, 32);
        slider.Changed += now => value.Text = describe(now);
        return slider;
    }

    static void ShowToggles(Node section)
    {
        section.Line(32).Put(new ToggleButton { Text = "Show the weather", Value = true }, height: 32);
        section.Line(32).Put(new ToggleButton { Text = "Show the hex numbers" }, height: 32);
        section.Line(32).Put(new ToggleButton { Text = "Disabled", Value = true, Enabled = false }, height: 32);
    }

    static void ShowGroups(Node section)
    {
        var sides = section.Add<ToggleGroup>();
        foreach (string side in (string[])["Japan", "United States", "Drawn by lot"])
            section.Line(32).Put(new ToggleButton { Text = side, Group = sides, Value = side == "Japan" }, height: 32);

        var line = section.Line();
        line.Get<Row>()!.Spacing = 4;
        var speeds = line.Add<ToggleGroup>();
        foreach (string speed in (string[])["Slow", "Cruise", "Full", "Flank"])
            line.Put(new ToggleButton { Text = speed, IsPlate = true, Group = speeds, Value = speed == "Cruise" });
    }
}
