using Zorvik.Engine;

namespace Zorvik;

/// <summary>What is pressed, switched and slid.</summary>
public sealed class ButtonPage : GalleryPage
{
    protected override void Build()
    {
        ShowButtons(Section(Left, "Buttons"));
        ShowSliders(Section(Left, "Sliders and progress"));
        ShowToggles(Section(Right, "Toggles"));
        ShowGroups(Section(Right, "One of several"));
    }

    static void ShowButtons(Node section)
    {
        int count = 0;
        var pressed = new TextLabel { Text = "No button pressed yet" };
        foreach (var look in Enum.GetValues<ButtonLook>())
        {
            var line = Line(section);
            var button = Put(line, new PushButton { Text = look.ToString(), Look = look }, 200);
            button.Clicked += () => pressed.Text = $"{look}: {++count} pressed in all";
            Put(line, new PushButton { Text = "Disabled", Look = look, Enabled = false }, 200);
        }

        Put(Line(section, 28), pressed, height: 28);
    }

    static void ShowSliders(Node section)
    {
        var progress = new ProgressBar { Share = 0.6f };
        AddSlider(section, new() { Value = 0.6f }, share => $"{100 * share:0} %").Changed += share => progress.Share = share;
        AddSlider(section, new() { Least = 4, Most = 32, Step = 4, Value = 12 }, range => $"{range:0} hexes");
        AddSlider(section, new() { Value = 0.3f, Enabled = false }, _ => "Disabled");
        Put(Line(section, 20), progress, height: 16);
    }

    static ValueSlider AddSlider(Node section, ValueSlider slider, Func<float, string> describe)
    {
        var line = Line(section, 32);
        Put(line, slider, height: 32);
        var value = Put(line, new TextLabel { Text = describe(slider.Value), Align = new(1, 0.5f) }, 110, 32);
        slider.Changed += now => value.Text = describe(now);
        return slider;
    }

    static void ShowToggles(Node section)
    {
        Put(Line(section, 32), new ToggleButton { Text = "Show the weather", Value = true }, height: 32);
        Put(Line(section, 32), new ToggleButton { Text = "Show the hex numbers" }, height: 32);
        Put(Line(section, 32), new ToggleButton { Text = "Disabled", Value = true, Enabled = false }, height: 32);
    }

    static void ShowGroups(Node section)
    {
        var sides = section.Add<ToggleGroup>();
        foreach (string side in (string[])["Japan", "United States", "Drawn by lot"])
            Put(Line(section, 32), new ToggleButton { Text = side, Group = sides, Value = side == "Japan" }, height: 32);

        var line = Line(section);
        line.Get<Row>()!.Spacing = 4;
        var speeds = line.Add<ToggleGroup>();
        foreach (string speed in (string[])["Slow", "Cruise", "Full", "Flank"])
            Put(line, new ToggleButton { Text = speed, IsPlate = true, Group = speeds, Value = speed == "Cruise" });
    }
}
