using Zorvik.Engine;

namespace Zorvik;

/// <summary>A button below the lines of an information window. It decides itself whether it suits what is explained.</summary>
public abstract class MapPieceInfoActionComponent : Component
{
    protected override void OnCreate()
    {
        Node.Size = new(250, 44);
        Node.Add(new PushButton { Text = L.Str(GetType().Name) }).Clicked += OnClick;
        Node.Add(new UILocalizedText { key = GetType().Name });
    }

    public abstract void OnClick();
}

static class InfoActions
{
    /// <summary>Adds a button at the foot of a window.</summary>
    public static T AddAction<T>(this CounterInfoWindow window) where T : MapPieceInfoActionComponent, new() =>
        new Node(typeof(T).Name, window.Node.Child("Actions") ?? window.Node.Bar("Actions", 76, 32)).Add<T>();
}

/// <summary>Turns the ship's counter over, to explain the other side.</summary>
public sealed class MapPieceInfoActionFlipShip : MapPieceInfoActionComponent
{
    public override void OnClick()
    {
        UISounds.Click();
        Node.FindUp<SubWindowShipInfo>()?.Flip();
    }
}

/// <summary>Pushes air units off the deck of a carrier, to make room or to be rid of burning ones.</summary>
public sealed class MapPieceInfoActionPushAirUnitOverboard : MapPieceInfoActionComponent
{
    AirUnitGroup _AirUnits = new();

    static AirOperationGameEvent Selection => GE.GetOrCreate<AirOperationGameEvent>();

    static UIDraggedItem<AirUnitGroup>? Dragged => Selection.draggedItem as UIDraggedItem<AirUnitGroup>;

    public void Set(AirUnitGroup units)
    {
        _AirUnits = units;
        Node.Parent!.Active = ShouldBeVisible();
    }

    /// <summary>Only aircraft that the player sees aboard.</summary>
    public bool ShouldBeVisible() => AirOpViewController.MayCommand && GD.hud?.CurrentWindow() is AirOpViewController
        && _AirUnits.First() is { } first && Selection.selectedCarrier is { } carrier && carrier.GroundedAirUnits().Contains(first);

    public override void OnClick()
    {
        UISounds.Press();
        GD.hud?.HideCurrentSubWindow();
        if (Selection.commandType != AirOperationCommandType.MoveXUnit)
        {
            Ask(Selection.commandType == AirOperationCommandType.MoveUnit ? 1 : _AirUnits.count);
            return;
        }

        // The window counts what is dragged, though nothing is on its way here.
        Selection.choosePayload = false;
        Selection.draggedItem?.Set(_AirUnits, Selection.selectedPanel);
        GD.hud?.ShowSubWindow<AirOperationVariableUnitPayloadWindow>(() => Ask(Dragged?.Get()?.count ?? 0));
    }

    void Ask(int count)
    {
        if (count > 0) GD.hud?.ShowMessage("", L.Str("AirUnit_Menu_PushOverboard_Confirm", count), () => Push(count), static () => { });
    }

    void Push(int count)
    {
        SoundManager.Instance.PlayAudioClip("SND_Combat_Naval_Sunk");
        _AirUnits.DestroyUnitsCause(count, Constants.AircraftLossCause_PushedOverboard);
        GD.hud?.GetWindow<AirOpViewController>()?.UpdateBoxes();
        Selection.UpdatePrediction();
    }
}
