using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>What is carried from one place to another, and what the pointer brings up.</summary>
public sealed class DragPage : GalleryPage
{
    protected override void Build()
    {
        var ghost = new Node("Ghost", Scene.Interface) { Size = new(96, 64) }.Add<DragGhost>();
        ghost.Node.Add<Piece>();
        ghost.Node.Alpha = 0.8f;

        foreach (var (column, title, type, count) in (ReadOnlySpan<(Node, string, string, int)>)[(Left, "Hangar", "VB", 5), (Right, "Flight deck", "VF", 1)])
        {
            var box = column.Section(title).Add(new Box());
            var line = box.Node.Line(180);
            line.Get<Row>()!.Align = new(0, 1);
            for (int i = 0; i < count; i++) line.Put(new Piece { Ghost = ghost, Name = $"{type}-{i + 3}" }, 96, 64);
        }

        var tooltip = new Node("Tooltip", Scene.Interface) { Pivot = new(0.5f, 0) }.Add<TooltipLayer>();
        tooltip.Node.Add(new Backdrop { Shadow = 16 });
        tooltip.Node.Add(new Column { Padding = new(16, 10, 16, 10) });
        var text = new Node("Text", tooltip.Node) { Fit = Fit.Both, MaxWidth = 360 }.Add(new TextLabel { Size = 17 });

        var hints = Left.Section("Tooltips").Line();
        foreach (var (name, hint) in (ReadOnlySpan<(string, string)>)[("Short", "Press Space to end the phase"),
            ("Long", "Air units that are on deck when bombs fall burn with the ship. Bring them below, or launch them in time.")])
            hints.Put(new PushButton { Text = name }, 160).Node.Add(new Hint(tooltip, () => text.Text = hint));
    }

    protected override void OnDestroy()
    {
        Scene.Interface.Child("Ghost")?.Destroy();
        Scene.Interface.Child("Tooltip")?.Destroy();
    }

    /// <summary>Takes the pieces that are dropped on it.</summary>
    sealed class Box : Component, IDrop
    {
        public void OnDrop(PointerEvent e)
        {
            if (e.Dragged?.Get<Piece>() != null) e.Dragged.SetParent(Node.Child("Line"));
        }
    }

    sealed class Piece : Component, IDraw, IDragStart, IDragEnd
    {
        readonly TextLabel label = new() { Align = new(0.5f) };

        public DragGhost? Ghost { get; init; }
        public string Name { get => label.Text; set => label.Text = value; }

        protected override void OnCreate() => new Node("Name", Node).Fill().Add(label);

        public void OnDragStart(PointerEvent e)
        {
            Ghost!.Node.Get<Piece>()!.Name = Name;
            Ghost.Show(e.PressPosition - Node.Rect.Centre);
            Node.Alpha = 0.3f;
        }

        public void OnDragEnd(PointerEvent e)
        {
            Ghost!.Hide();
            Node.Alpha = 1;
        }

        public void Draw(Painter painter)
        {
            var theme = Scene.Theme;
            float radius = theme.Radius * Scene.Scale;
            painter.Fill(Node.Rect.Sharp, theme.PlateLit, radius);
            painter.Frame(Node.Rect.Sharp, theme.Accent, MathF.Max(1, MathF.Round(Scene.Scale)), radius);
        }
    }

    /// <summary>Shows a tooltip above its node while the pointer is there.</summary>
    sealed class Hint(TooltipLayer tooltip, Action write) : Component, IEnter, ILeave
    {
        public void OnEnter(PointerEvent e)
        {
            write();
            var area = Node.Rect;
            tooltip.Show(new(area.Centre.X, area.Top + 8 * Scene.Scale));
        }

        public void OnLeave(PointerEvent e) => tooltip.Hide();
    }
}
