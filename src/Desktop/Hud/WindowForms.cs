using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>How windows and sub-windows look: where their title, their content and their buttons stand. Texts are keys.</summary>
public static class WindowForms
{
    const float ButtonWidth = 180;

    /// <summary>Furnishes a window with a title, and with a button that does what Escape does. The content belongs into the column
    /// that it returns.</summary>
    /// <param name="scrolls">Whether what finds no room scrolls. Lists and boards fill the window instead, and scroll by themselves.</param>
    /// <param name="scene">The painting behind it; without one, the window lies on the chart table.</param>
    public static Node Page(this BaseViewController view, string title, bool scrolls = true, string? scene = null)
    {
        if (scene == null) view.Node.Add(new ChartTable());
        else view.Node.AddScene(scene);
        view.Node.Add(new Column { Stretch = true });
        var head = view.Node.Head(title, 38, 96, 48);
        head.Find<TextLabel>()!.Colour = view.Scene.Theme.Ink;
        if (view.MayEscape()) head.AddCross(view.OnEscape);
        if (scrolls) return view.Node.Room(48, isAsHighAsContent: false);

        var board = new Node("Board", view.Node) { Grow = 1 };
        board.Add(new Column { Padding = new(48, 24, 48, 24), Spacing = 16, Stretch = true });
        return board;
    }

    /// <summary>Hangs a painting behind everything, dark enough to write on it.</summary>
    static void AddScene(this Node window, string title)
    {
        var scene = new Node("Scene", window) { Free = true }.Fill();
        // Until the painting has come, notices and the map would shine through.
        scene.Add(new Backdrop { Colour = scene.Scene!.Theme.Room, Edge = Vector4.Zero, Radius = 0 });
        scene.Add(new Scenery { Title = title });
        new Node("Evening", scene).Fill().Add<Evening>();
    }

    /// <summary>Furnishes a sub-window that stands in the middle, as high as its content needs. It returns the column for that.</summary>
    public static Node Dialogue(this SubWindowViewController window, string title, float width = 640)
    {
        window.Node.Dock(new(0.5f), new(width, 0)).Fit = Fit.Height;
        window.Node.Add<FadeIn>();
        return window.Node.Card(title, isAsHighAsContent: true);
    }

    /// <summary>Furnishes a sub-window that only informs. Its anchors say where it lies, as beside a piece on the map.</summary>
    /// <param name="isAsHighAsContent">Whether it is no higher than it needs to be. It then lies around the middle of its anchors.</param>
    public static Node Sheet(this SubWindowViewController window, string title, bool isAsHighAsContent = false)
    {
        window.Node.Add<FadeIn>();
        if (isAsHighAsContent) window.Node.Fit = Fit.Height;
        var column = window.Node.Card(title, isAsHighAsContent);
        window.Node.Child("Head")!.AddCross(window.OnCancel);
        return column;
    }

    /// <summary>Adds the buttons below the content: on the right what confirms, beside it what leaves everything as it was.</summary>
    public static void Answers(this SubWindowViewController window, string? confirm = null, string? cancel = null) => window.Node.Answers(confirm, cancel);

    internal static void Answers(this Node card, string? confirm, string? cancel)
    {
        var line = card.Bar("Answers", 84, 32);
        line.Get<Row>()!.Align = new(1, 0.5f);
        if (cancel != null) Add<UIButtonCancel>(cancel, ButtonLook.Plate);
        if (confirm != null) Add<UIButtonValidate>(confirm, ButtonLook.Accent);

        void Add<T>(string text, ButtonLook look) where T : UIButtonAnswer, new()
        {
            var button = line.Put(new PushButton { Text = text, Look = look }, ButtonWidth).Node;
            button.Add(new UILocalizedText { key = text });
            button.Add<T>();
        }
    }

    /// <summary>A panel with a title. It returns the column for the content.</summary>
    internal static Node Card(this Node card, string title, bool isAsHighAsContent)
    {
        card.Add(new Backdrop { Shadow = 64 });
        card.Add(new Column { Stretch = true });
        card.Head(title, 26, 64, 32);
        return card.Room(32, isAsHighAsContent);
    }

    static Node Head(this Node parent, string title, float size, float height, float margin)
    {
        var head = parent.Bar("Head", height, margin);
        head.Add<Hairline>();
        head.Put(new TextLabel { Text = title, Size = size, IsHeading = true, Align = new(0, 0.5f), MaxLines = 1 }, height: height).Node.Add<UIText>();
        return head;
    }

    internal static void AddCross(this Node head, Action leave)
    {
        var button = head.Put(new PushButton { Look = ButtonLook.Bare }, 44);
        new Node("Cross", button.Node).Fill(13, 13, 13, 13).Add(new Icon { Sign = IconSign.Cross });
        button.Clicked += () =>
        {
            UISounds.Press();
            leave();
        };
    }

    internal static Node Bar(this Node parent, string name, float height, float margin)
    {
        var bar = new Node(name, parent) { Size = new(0, height) };
        bar.Add(new Row { Padding = new(margin, 0, margin, 0), Spacing = 16, Align = new(0, 0.5f) });
        return bar;
    }

    static Node Room(this Node parent, float margin, bool isAsHighAsContent)
    {
        var room = new Node("Room", parent) { Grow = isAsHighAsContent ? 0 : 1 };
        var view = room.Add(new ScrollView { HasBar = true });
        view.Content.Add(new Column { Padding = new(margin, 24, margin, 24), Spacing = 16, Stretch = true });
        if (isAsHighAsContent) room.Add<FitContent>();
        return view.Content;
    }
}

/// <summary>Darkens a painting, so that panels and letters stand out from it.</summary>
sealed class Evening : Component, IDraw
{
    public void Draw(Painter painter) => painter.Fill(Node.Rect, Scene.Theme.Room with { W = 0.55f });
}

/// <summary>A thin brass line below a title.</summary>
sealed class Hairline : Component, IDraw
{
    public void Draw(Painter painter) => Draw(painter, Node, Scene.Theme.Accent with { W = 0.55f });

    /// <summary>Along the lower edge of the node.</summary>
    public static void Draw(Painter painter, Node node, Vector4 colour) =>
        painter.Fill((node.Rect with { Height = MathF.Max(1, MathF.Round(node.Scene!.Scale)) }).Sharp, colour);
}

/// <summary>Lets what comes up over the map or over a window appear softly.</summary>
sealed class FadeIn : Component
{
    const float Seconds = 0.12f;

    Tween? fade;
    int hiddenIn = -1;

    protected override void OnShow()
    {
        // Nobody has seen that it was gone when one message follows another.
        if (Scene.Frame != hiddenIn) Node.Alpha = 0;
        fade?.Kill();
        fade = Animate(Node.Alpha, 1, Seconds, alpha => Node.Alpha = alpha);
    }

    protected override void OnHide() => hiddenIn = Scene.Frame;
}

/// <summary>Makes a scrolling view as high as its content, as long as all around it still fits on the window. Where it doesn't, a line
/// below tells that more follows.</summary>
sealed class FitContent : Component, IDraw
{
    /// <summary>Of the window's height.</summary>
    const float Most = 0.9f;

    /// <summary>Whether it stays as high as it has been since the window opened, so that the answers below it stay under the pointer.</summary>
    public bool NeverShrinks { get; set; }

    protected override void OnShow()
    {
        if (NeverShrinks) Node.Size = Node.Size with { Y = 0 };
    }

    protected override void OnLateFrame()
    {
        float around = Node.Parent!.Rect.Height - Node.Rect.Height;
        float least = NeverShrinks ? Node.Rect.Height : 0;
        float height = MathF.Min(MathF.Max(Node.Get<ScrollView>()!.Content.Rect.Height, least), Scene.Host.Size.Y * Most - around);
        Node.Size = Node.Size with { Y = height / Scene.Scale };
    }

    public void Draw(Painter painter)
    {
        if (Node.Get<ScrollView>()!.Content.Rect.Height > Node.Rect.Height + 1) Hairline.Draw(painter, Node, Scene.Theme.Edge);
    }
}
