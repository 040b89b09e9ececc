using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>Fighters can bomb or escort: the place of the drop on their strike tells which.</summary>
public sealed class AirOperationStrikePayload : Component
{
    public Action<PayLoadType>? onDropUnit { get; init; }

    protected override void OnCreate()
    {
        Node.Add(new Backdrop { Colour = BoxPlate.Yes with { W = 1 }, Edge = Vector4.Zero }); // In place of those who are there already.
        Node.Add(new Row { Spacing = 8, Stretch = true });
        foreach (var payLoad in (PayLoadType[])[PayLoadType.AirUnitPayload_Bombs, PayLoadType.AirUnitPayload_Fuel])
            new Node(payLoad.ToString(), Node) { Grow = 1 }.Add(new AirOperationStrikePayloadArea { payload = payLoad, onDropUnit = () => onDropUnit?.Invoke(payLoad) });
    }
}

/// <summary>One of the two places, with the aircraft as it would fly.</summary>
public sealed class AirOperationStrikePayloadArea : Component, IDraw, IDrop
{
    static readonly Vector4 _StandardColor = new(1, 1, 1, 0.12f), _HighligtedColor = new(0.4f, 0.85f, 0.5f, 0.4f);

    MapPieceUIAirUnit _AirUnit = null!;
    TextLabel name = null!;

    public PayLoadType payload { get; init; }

    public Action? onDropUnit { get; init; }

    protected override void OnCreate()
    {
        Node.Add(new Row { Spacing = 16, Padding = new(20, 0, 12, 0), Align = new(0, 0.5f) });
        _AirUnit = (MapPieceUIAirUnit)PM.Get<MapPieceUI<AirUnit>>(Node)!;
        _AirUnit.SetSize(84);
        name = new Node("Name", Node) { Grow = 1, Fit = Fit.Height }.Add(new TextLabel { Size = 22, Bold = true });
    }

    protected override void OnShow()
    {
        if (GE.GetOrCreate<AirOperationGameEvent>().DraggedItem?.Get()?.First() is not { } unit) return;

        _AirUnit.Set(unit.ArmedWith(payload));
        name.Text = L.Str(unit.NameOf(payload));
    }

    public void OnDrop(PointerEvent e) => onDropUnit?.Invoke();

    public void Draw(Painter painter) =>
        painter.Fill(Node.Rect.Sharp, Node.Contains(Scene.Input.Position) ? _HighligtedColor : _StandardColor, Scene.Theme.Radius * Scene.Scale);
}

static class PayLoadViews
{
    /// <summary>A copy for a counter. Who still flies has no other fuel for it.</summary>
    public static AirUnit? ArmedWith(this AirUnit unit, PayLoadType payLoad)
    {
        var copy = AirUnit.BuildAirUnitWithAirUnit(unit);
        if (copy is null) return null;

        if (copy.timeAloft > 0) copy.KeepEndurance();
        copy.payLoad = copy.targetPayLoad = payLoad;
        return copy;
    }
}
