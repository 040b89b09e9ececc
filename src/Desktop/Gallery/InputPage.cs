using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>What is written and chosen.</summary>
public sealed class InputPage : GalleryPage
{
    protected override void Build()
    {
        ShowFields(Section(Left, "Text fields"));
        ShowMessage(Section(Left, "Several lines"));
        ShowLists(Section(Right, "Drop-down lists"));
    }

    static void ShowFields(Node section)
    {
        Put(Line(section), new TextField { Value = "Admiral", Limit = 20 });
        Put(Line(section), new TextField { Hint = "Name of the task force" });
        Put(Line(section), new TextField { Value = "midway", IsPassword = true });
        Put(Line(section), new TextField { Value = "Disabled", Enabled = false });
    }

    static void ShowMessage(Node section)
    {
        const int Limit = 200;
        var field = Put(Line(section, 150), new TextField { IsMultiline = true, Limit = Limit, Hint = "A message to your opponent" }, height: 150);
        var length = Write(section, $"0/{Limit}", 16);
        (length.Align, length.Colour) = (Vector2.One, length.Scene.Theme.FaintInk);
        field.Changed += text => length.Text = $"{text.Length}/{Limit}";
    }

    static void ShowLists(Node section)
    {
        string[] sizes = ["1024 x 768", "1280 x 720", "1366 x 768", "1600 x 900", "1680 x 1050", "1920 x 1080", "2560 x 1440", "3440 x 1440", "3840 x 2160"];
        Put(Line(section), new DropList { Options = sizes, Value = 3 });
        Put(Line(section), new DropList { Options = ["Rear Admiral Fletcher", "Vice Admiral Nagumo"] });
        Put(Line(section), new DropList { Options = ["Disabled"], Enabled = false });
        Put(Line(section), new DropList());
    }
}
