using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>The frame of all screens: its windows, sub-windows, messages and tooltips.</summary>
public sealed class FramePage : GalleryPage
{
    readonly TextLabel heard = new() { Text = "Nothing chosen yet" };
    HUDManager hud = null!;

    protected override void Build()
    {
        hud = new Node("Frame", Scene.Interface).Fill().Add(new HUDManager { Windows = [.. ScreenTemplate.Windows, .. SampleWindows.All] });

        var windows = Left.Section("Windows");
        AddButton(windows, "A form", hud.ShowWindow<SampleForm>);
        AddButton(windows, "Beside the command panel", hud.ShowWindow<SampleReport>);
        AddButton(windows, "Tooltips at all edges", hud.ShowWindow<SampleEdges>);

        var subWindows = Left.Section("Sub-windows");
        AddButton(subWindows, "One that asks", Ask);
        AddButton(subWindows, "One beside a piece", () => hud.ShowSubWindow<SampleInformation>());
        subWindows.Line(28).Put(heard, height: 28);

        ShowMessages(Right.Section("Messages"));
        ShowButtons(Right.Section("Buttons with a second meaning"));
    }

    protected override void OnDestroy() => hud.Node.Destroy();

    static PushButton AddButton(Node section, string text, Action act)
    {
        var button = section.Line().Put(new PushButton { Text = text });
        button.Clicked += act;
        return button;
    }

    void Ask()
    {
        var question = hud.GetSubWindow<SampleQuestion>()!;
        hud.ShowSubWindow<SampleQuestion>(() => heard.Text = $"Renamed to {question.Name}", () => heard.Text = "The name stays");
    }

    void ShowMessages(Node section)
    {
        AddButton(section, "All kinds, one after the other", hud.Node.Find<UIGameMessageBox>()!.Test);
        AddButton(section, "A question", () => hud.ShowMessage("Abandon the search?", "Twelve aircraft are still out, and night falls in an hour.",
            () => heard.Text = "Abandoned", () => heard.Text = "The search goes on", UIGameMessageBox.GameMessageBoxIconType.Warning));
        AddButton(section, "A long one without a title", () => hud.ShowMessage("", string.Join("\n\n", Enumerable.Repeat(SampleWindows.Report, 12))));
    }

    static void ShowButtons(Node section)
    {
        var told = new TextLabel { Text = "Click, click right, or hold" };
        var line = section.Line(52);
        foreach (var (name, count) in ((string, int)[])[("Next phase", 1), ("Map", 12), ("Log", 192)])
        {
            var button = line.Put(new PushButton { Text = name }, height: 52);
            button.Clicked += () => told.Text = $"{name}: clicked";
            button.RightClicked += () => told.Text = $"{name}: asked for more";
            PM.Get<CommandPanelButtonNotification>(button.Node)!.Set(count);
        }

        section.Line(28).Put(told, height: 28);
    }
}
