using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>Every control in every state, to look at and to try out. A list on the left turns the pages.</summary>
public sealed class GalleryScreen : Component
{
    const float RailWidth = 280;

    static readonly (string Title, Func<GalleryPage> Make)[] pages =
    [
        ("Buttons", () => new ButtonPage()), ("Texts", () => new TextPage()), ("Fields", () => new InputPage()), ("Lists", () => new ListPage()),
        ("Pictures", () => new PicturePage()), ("Signs and sounds", () => new SignPage()),
        ("Effects", () => new EffectPage()), ("Counters", () => new CounterPage()), ("Battles", () => new BattlePage()), ("Dragging", () => new DragPage()), ("Map", () => new MapPage()), ("Frame", () => new FramePage()),
    ];

    readonly List<ToggleButton> tabs = [];
    Node table = null!, room = null!;

    protected override void OnCreate()
    {
        table = new Node("Table", Node).Fill();
        table.Add<ChartTable>();
        room = new Node("Room", Node).Fill(RailWidth, 0, 0, 0);

        // A little larger than the window, so that only its right edge is seen.
        var rail = new Node("Rail", Node) { AnchorMax = new(0, 1), AnchorMin = Vector2.Zero, Pivot = new(0, 0.5f), Size = new(RailWidth + 4, 8), Offset = new(-4, 0) };
        rail.Add(new Backdrop { Radius = 0 });
        rail.Add(new Column { Padding = new(28, 24, 24, 40), Spacing = 8, Stretch = true });
        rail.Write("Quorvane", 40).Face = Scene.Theme.TitleFace;
        rail.Write("Every control in every state", 16).Colour = Scene.Theme.FaintInk;
        new Node("Space", rail) { Size = new(0, 16) };

        var group = rail.Add<ToggleGroup>();
        foreach (var (title, make) in pages)
        {
            var toggle = new ToggleButton { Text = title, IsPlate = true, Group = group };
            new Node(title, rail) { Size = new(0, 48) }.Add(toggle);
            tabs.Add(toggle);
            toggle.Changed += on =>
            {
                if (on) Open(make());
            };
        }

        Show(0);
    }

    /// <summary>Turns to a page, counted from 0.</summary>
    public void Show(int page) => tabs[page].Value = true;

    public static int PageCount => pages.Length;

    protected override void OnFrame()
    {
        if (Scene.Input.Pressed(Key.Tab)) Scene.Input.FocusNext(Scene.Input.Shift);
    }

    void Open(GalleryPage page)
    {
        room.DestroyChildren();
        table.Active = !page.ShowsWorld;
        var view = new Node("View", room).Fill().Add(new ScrollView { HasBar = true });
        view.Content.Add(new Column { Padding = 32, Stretch = true });
        new Node("Page", view.Content) { Fit = Fit.Height }.Add(page);
    }
}
