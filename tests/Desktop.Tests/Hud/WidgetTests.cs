using System.Numerics;
using Zorvik.Engine;

namespace Zorvik.Tests;

public sealed class WidgetTests
{
    Frame frame = null!;

    [SetUp]
    public void OpenFrame() => frame = new();

    [TearDown]
    public void CloseFrame() => frame.Dispose();

    Node NewNode(string name = "") => new(name, frame.Host.Scene.Interface);

    /// <summary>While the game moves on, only what is pointed out to the player can be used.</summary>
    [TestCase(false, false, ExpectedResult = "Form, map, Form")]
    [TestCase(true, false, ExpectedResult = "map, map, map")]
    [TestCase(true, true, ExpectedResult = "Form, map, Form")]
    public string AButtonOpensItsWindowAndClosesIt(bool isBlocked, bool isEmphasized)
    {
        var button = NewNode().Add(new PushButton()).Node;
        var handler = button.Add(new UIButtonActionHandler { _EmphasizedGraphic = new Node("Mark", button).Add<PictureView>() });
        button.Add(new UIButtonActionShowView { _ViewToLoad = frame.Hud.GetWindow<Form>() });
        handler.SetEmphasize(isEmphasized);
        frame.Hud.EnableUIInteractions(!isBlocked);
        return string.Join(", ", Enumerable.Range(0, 3).Select(_ =>
        {
            handler.OnAction();
            return frame.Hud.CurrentWindow()?.GetType().Name ?? "map";
        }));
    }

    [TestCase("edit, type, tick", ExpectedResult = "Hornet, heard Hornet")]
    [TestCase("edit, type, Enter", ExpectedResult = "Hornet, heard Hornet")]
    [TestCase("edit, type, edit", ExpectedResult = "Wasp")]
    [TestCase("edit, type, edit, edit, Enter", ExpectedResult = "Wasp, heard Wasp")]
    [TestCase("edit, erase, tick", ExpectedResult = ", heard ")]
    [TestCase("edit, erase, type, tick", ExpectedResult = "Hornet, heard Hornet")]
    [TestCase("edit, type, hide, edit, tick", ExpectedResult = "Wasp, heard Wasp")]
    public string AValueChangesWhenThePlayerAcceptsIt(string steps)
    {
        string heard = "";
        var edit = PM.Get<UIEditText>(NewNode().Dock(new(0.5f), new(800, 44)))!;
        edit.Node.Fill();
        edit.SetValue("Wasp");
        edit.SetCallBack(() => heard += $", heard {edit.text}");
        frame.Host.Run();
        foreach (string step in steps.Split(", "))
        {
            var buttons = edit.Node.All<PushButton>().ToArray();
            switch (step)
            {
                case "edit": frame.Click(edit.Node.Find<ToggleButton>()!); break;
                case "type": frame.Host.Typed("Hornet"); frame.Host.Run(); break;
                case "erase": frame.Click(buttons[0]); break;
                case "tick": frame.Click(buttons[1]); break;
                case "Enter": frame.Press(Key.Enter); break;
                case "hide": edit.Node.Active = false; edit.Node.Active = true; frame.Host.Run(); break;
            }
        }

        return edit.text + heard;
    }

    // Of a window 1000 pixels wide and high, 50 are covered at the top and 100 on the left.
    [TestCase(SafeAreaBehavior.Shrink, 0, 0, 1, 1, ExpectedResult = "0.06 0 to 1 0.98")]
    [TestCase(SafeAreaBehavior.Translate, 0, 0, 1, 1, ExpectedResult = "0.06 -0.02 to 1.06 0.98")]
    [TestCase(SafeAreaBehavior.Expand, 0, 0, 1, 1, ExpectedResult = "0 -0.02 to 1.06 1")]
    [TestCase(SafeAreaBehavior.None, 0, 0, 1, 1, ExpectedResult = "0 0 to 1 1")]
    [TestCase(SafeAreaBehavior.Shrink, 0.1f, 0.2f, 0.5f, 0.97f, ExpectedResult = "0.1 0.2 to 0.5 0.97")]
    public string ElementsGiveWayToNotches(SafeAreaBehavior behavior, float left, float bottom, float right, float top)
    {
        frame.Host.Resize(1000, 1000, new(100, 0, 0, 50));
        var element = NewNode();
        (element.AnchorMin, element.AnchorMax) = (new(left, bottom), new(right, top));
        element.Add(new UISafeArea { behavior = behavior });
        frame.Host.Run(2);

        // A minimized window must not press it together.
        frame.Host.Resize(0, 0);
        frame.Host.Run();
        return FormattableString.Invariant($"{element.AnchorMin.X:0.##} {element.AnchorMin.Y:0.##} to {element.AnchorMax.X:0.##} {element.AnchorMax.Y:0.##}");
    }

    [Test]
    public void AGroupOfTogglesTellsOfThePlayersChoicesOnly()
    {
        var node = NewNode().Dock(new(0.5f), new(600, 44));
        node.Add<Row>();
        foreach (string speed in (string[])["Slow", "Normal", "Fast"]) node.Put(new ToggleButton { Text = speed });
        int told = 0;
        var group = node.Add(new ToggleGroupAdvanced());
        group.onValueChanged = () => told++;
        group.Select(2);
        Assert.That((told, group.Selected()), Is.EqualTo((0, group.Item(2))));

        frame.Host.Run();
        frame.Click(group.Item(0)!);
        Assert.That((told > 0, group.Selected()), Is.EqualTo((true, group.Item(0))));

        group.Select(3);
        Assert.That((group.Selected(), group.Item(3), group.Item(-1)), Is.EqualTo((default(ToggleButton), default(ToggleButton), default(ToggleButton))));
    }

    [Test]
    public void RadioButtonsAreSelectedByThePointerAndChosenByTheKeys()
    {
        var node = NewNode().Dock(new(0.5f), new(600, 44));
        node.Add<Row>();
        for (int i = 0; i < 3; i++) node.Put(new UIRadioButton());
        int told = 0;
        var group = node.Add(new UIRadioButtonGroup { onSelected = () => told++ });
        frame.Host.Run();
        frame.Click(group.Item(2)!);
        Assert.That((group.Selected, group._SelectedIndex, told), Is.EqualTo((group.Item(2), 0, 0)));

        frame.Press(Key.Enter);
        Assert.That((group._SelectedIndex, told), Is.EqualTo((2, 1)));
    }

    [TestCase("2655", ExpectedResult = "2655 in the middle, no window")]
    [TestCase("9999", ExpectedResult = "Report")]
    [TestCase("Midway", ExpectedResult = "Report")]
    public string AHexInATextLeadsToTheMap(string link)
    {
        var theatre = new Theatre(MapType.Midway);
        try
        {
            var hud = new Node("Frame", theatre.Host.Scene.Interface).Fill().Add(new HUDManager { Windows = [ScreenTemplate.Of<Report>()] });
            hud.ShowWindow<Report>();
            var text = new Node("Text", hud.GetWindow<Report>()!.Node) { Free = true, Fit = Fit.Both }.Add(new TextLabel { Text = $"Seen: <link=\"{link}\">here</link>" });
            text.Node.Add<GoToHexLinkHandler>();

            Click(0.1f);
            Assert.That(hud.CurrentWindow(), Is.Not.Null, "nothing leads away beside the link");
            Click(0.9f);
            if (hud.CurrentWindow() is { } window) return window.GetType().Name;

            var seen = theatre.Camera.camera.ToScreen(GD.map.HexWithNumber(2655)!.view!.position);
            return $"2655 {(Vector2.Distance(new(seen.X, seen.Y), theatre.Host.Size / 2) < 100 ? "in the middle" : "aside")}, no window";

            void Click(float share)
            {
                theatre.Host.PointerMoved(text.Node.Rect.At(new(share, 0.5f)));
                theatre.Host.PointerDown();
                theatre.Host.PointerUp();
                theatre.Host.Run(3);
            }
        }
        finally
        {
            Theatre.Close();
        }
    }

    [Test]
    public void AMessageBoxWiresAlsoTheButtonsThatItWasGiven()
    {
        var box = PM.Get<UIGameMessageBox>(NewNode().Fill())!;
        (box._ValidateBtn, box._CancelBtn) = (box.Node.Find<UIButtonValidate>(), box.Node.Find<UIButtonCancel>());
        string heard = "";
        Ask();
        box._CancelBtn!.OnAction();
        Ask();
        box._ValidateBtn!.OnAction();
        Assert.That((heard, box.Node.Active), Is.EqualTo(("cancelled confirmed ", false)));

        void Ask() => box.Show("Sail?", "The weather is bad.", () => heard += "confirmed ", () => heard += "cancelled ", UIGameMessageBox.GameMessageBoxIconType.None);
    }
}
