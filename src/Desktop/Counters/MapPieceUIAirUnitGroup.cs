using Zorvik.Engine;

namespace Zorvik;

/// <summary>The counter of a stack of air units of one type. It shows the first one, with the edges of some others below it.</summary>
public sealed class MapPieceUIAirUnitGroup : MapPieceUI<AirUnitGroup>
{
    /// <summary>Whether the player knows that there are some, but not how many.</summary>
    public bool unknownCount;

    protected override void Furnish(CounterFace face)
    {
        face.Field<CounterStack>(CounterStack.Around);
        MapPieceUIAirUnit.FurnishAirUnit(face);

        // The count stands across the edge, so before the frame.
        face.Field<MapPieceComponentSelection>(MapPieceComponentSelection.Around);
        face.Field<MapPieceComponentUnitCount>(new(-0.13f, 0.35f, 0.36f, 0.29f));
    }

    /// <summary>Takes over the units, not their group: what changes that doesn't change the stack.</summary>
    public override void Set(AirUnitGroup? entity, bool? friendlyDisplay = null, bool flip = false)
    {
        if (entity == null) return;

        var stack = new AirUnitGroup();
        foreach (var unit in entity)
            if (MayLieOn(stack, unit)) stack.Add(unit);
        base.Set(stack, friendlyDisplay, flip);
    }

    /// <summary>Whether the unit is of the stack's type.</summary>
    public bool CanBeAdded(AirUnit airUnit) => Entity == null || MayLieOn(Entity, airUnit);

    static bool MayLieOn(AirUnitGroup stack, AirUnit unit) => stack.First() is not { } top || top.GetType() == unit.GetType();

    /// <summary>A unit of another type is ignored.</summary>
    public void Add(AirUnit airUnit)
    {
        if (CanBeAdded(airUnit)) Set(new AirUnitGroup((AirUnit[])[.. Entity?.ToList() ?? [], airUnit]));
    }

    public void Clear() => Set(new AirUnitGroup());

    public override void UpdateUI()
    {
        Face.IsBlank = Entity?.First() == null;
        if (Face.IsBlank) return;

        base.UpdateUI();
        var count = Face.Find<MapPieceComponentUnitCount>()!;
        count.unknownCount = unknownCount;
        count.Set(Entity);
        Face.Find<CounterStack>()!.Set(Entity);
    }

    protected override void Print(CounterFace face, AirUnitGroup entity, bool? friendlyDisplay) => face.Set(entity.First(), friendlyDisplay, backSide);

    /// <summary>An empty stack has nothing to explain.</summary>
    public override void OnRightClick(PointerEvent? e = null)
    {
        if (Entity is not { count: > 0 } stack) return;

        base.OnRightClick(e);
        MapPieceUIAirUnit.Explain(this, stack);
    }

    protected override void OnLeftClick()
    {
        if (Entity is not { count: > 0 } stack) return;

        // In the air-operations window, a click means as many units as a drag.
        bool isForOne = GD.hud?.CurrentWindow() is AirOpViewController
            && GE.GetOrCreate<AirOperationGameEvent>().commandType != AirOperationCommandType.MoveStack;
        MapPieceUIAirUnit.RepeatMission(isForOne ? [stack.First()!] : stack);
        UpdateUI();
    }
}
