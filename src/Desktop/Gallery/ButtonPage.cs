using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>Buttons and toggles.</summary>
public sealed class ButtonPage : GalleryPage
{
    public override string Title => "Buttons";

    protected override void Build()
    {
        var left = Column();
        var buttons = Section(left, "Buttons");
        var pressed = Write(buttons, "No button pressed yet.");
        int count = 0;
        foreach (var look in Enum.GetValues<ButtonLook>())
        {
            var line = Line(buttons);
            foreach (bool enabled in (bool[])[true, false])
                Put(line, new PushButton { Text = enabled ? look.ToString() : "Disabled", Look = look, Enabled = enabled }, 180)
                    .Clicked += () => pressed.Text = $"{look}, {++count} in all.";
        }

        var sliders = Section(left, "Sliders and progress");
        var share = new ProgressBar { Share = 0.6f };
        var slider = Put(Line(sliders), new ValueSlider { Value = 0.6f }, 400, 32);
        slider.Changed += value => share.Share = value;
        Put(Line(sliders), new ValueSlider { Least = 4, Most = 32, Step = 1, Value = 10 }, 400, 32);
        Put(Line(sliders), new ValueSlider { Value = 0.3f, Enabled = false }, 400, 32);
        Put(Line(sliders), share, 400, 18);

        var right = Column();
        var toggles = Section(right, "Toggles");
        Put(Line(toggles), new ToggleButton { Text = "Show the weather", Value = true }, 300, 32);
        Put(Line(toggles), new ToggleButton { Text = "Show the hex numbers" }, 300, 32);
        Put(Line(toggles), new ToggleButton { Text = "Disabled", Value = true, Enabled = false }, 300, 32);

        var groups = Section(right, "Groups of toggles");
        var round = groups.Add<ToggleGroup>();
        foreach (string side in (string[])["Japan", "United States", "Both"])
            Put(Line(groups, 32), new ToggleButton { Text = side, Group = round, Value = side == "Japan" }, 300, 32);

        var plates = Line(groups);
        plates.Get<Row>()!.Spacing = 4;
        var row = plates.Add(new ToggleGroup { MayBeEmpty = true });
        foreach (string speed in (string[])["Slow", "Cruise", "Full", "Flank"])
            Put(plates, new ToggleButton { Text = speed, IsPlate = true, Group = row, Value = speed == "Cruise" }, 110);
    }
}
