using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>What is written and chosen.</summary>
public sealed class InputPage : GalleryPage
{
    protected override void Build()
    {
        ShowFields(Left.Section("Text fields"));
        ShowMessage(Left.Section("Several lines"));
        ShowLists(Right.Section("Drop-down lists"));
    }

    static void ShowFields(Node section)
    {
        section.Line().Put(new TextField { Value = "Admiral", Limit = 20 });
        section.Line().Put(new TextField { Hint = "Name of the task force" });
        section.Line().Put(new TextField { Value = "midway", IsPassword = true });
        section.Line().Put(new TextField { Value = "Disabled", Enabled = false });
    }

    static void ShowMessage(Node section)
    {
        const int Limit = 200;
        var field = section.Line(150).Put(new TextField { IsMultiline = true, Limit = Limit, Hint = "A message to your opponent" }, height: 150);
        var length = section.Write($"0/{Limit}", 16);
        (length.Align, length.Colour) = (Vector2.One, length.Scene.Theme.FaintInk);
        field.Changed += text => length.Text = $"{text.Length}/{Limit}";
    }

    static void ShowLists(Node section)
    {
        string[] sizes = ["1024 x 768", "1280 x 720", "1366 x 768", "1600 x 900", "1680 x 1050", "1920 x 1080", "2560 x 1440", "3440 x 1440", "3840 x 2160"];
        section.Line().Put(new DropList { Options = sizes, Value = 3 });
        section.Line().Put(new DropList { Options = ["Rear Admiral Fletcher", "Vice Admiral Nagumo"] });
        section.Line().Put(new DropList { Options = ["Disabled"], Enabled = false });
        section.Line().Put(new DropList());
    }
}
