using System.Numerics;
using Zorvik.Engine;

namespace Zorvik.Hands;

// The window of air operations, and the targets that are chosen from there on the map.
public partial class PlayingHand
{
    /// <summary>Of a phase: more would take it a whole evening.</summary>
    const int MostDrags = 5;

    AirOpViewController? AirOps => Hud.CurrentWindow() as AirOpViewController;

    void CommandAircraft()
    {
        if (Dice.Next(2) == 0) return;
        if (!OpenAirOps()) return;

        ChooseBase();
        for (int i = 0; i < MostDrags && AirOps != null; i++)
            if (!SendStack()) break;
        foreach (var button in AirOps?.Node.All<AirOperationRaidTargetButton>(inactive: false).ToList() ?? [])
            if (AirOps != null && button.Node.Visible && button.GetTargetAirBase() == null) ChooseTarget(button);
        if (AirOps != null) OrderMission();
        ReturnToMap();
    }

    bool OpenAirOps()
    {
        ReturnToMap();
        if (!Press(Hud.Node.Find<CommandPanelAirOp>()!)) return false;
        if (AirOps != null) return true;

        Report($"The air operations don't open. {Front()}");
        return false;
    }

    void ChooseBase()
    {
        List<Component> bases = [.. AirOps!.airBasePanel.Node.All<MapPieceUIShip>(inactive: false), .. AirOps.airBasePanel.Node.All<MapPieceUIFixedAirBase>(inactive: false)];
        if (Pick(bases) is { } chosen) Press(chosen);
    }

    /// <summary>Drags some aircraft from the hangar or the deck to a box that takes them.</summary>
    bool SendStack()
    {
        var counters = ((AirOperationBoxPanel?)(Dice.Next(3) == 0 ? AirOps!.Get<AirOperationOnDeckPanel>() : AirOps!.Get<AirOperationHangarPanel>()))!
            .scrollRect.Get<MapPieceUI<AirUnitGroup>>().Where(counter => counter.Node.Active && counter.Get() is { count: > 0 }).ToList();
        if (Pick(counters) is not { } counter || !MayPress(counter)) return false;

        var from = counter.Node.Bounds.Centre;
        var host = Game.Host;
        host.PointerMoved(from);
        host.PointerDown();
        host.Run();
        host.PointerMoved(from + new Vector2(0, 40));
        host.Run(2);
        var accepting = AirOps.Node.All<AirOperationBoxPanel>(inactive: false).Where(panel => panel.Accepts == true).ToList();
        var box = Wanted(counter.Get()!, accepting);
        if (box != null)
        {
            host.PointerMoved(box.Node.Bounds.At(new(Dice.NextSingle(), Dice.NextSingle())));
            host.Run(2);
            Count($"aircraft to {box.missionType}".TrimEnd('2')); // The second box of a kind is as good as the first.
        }
        host.PointerUp();
        host.Run(5);
        if (box != null && GE.GetOrCreate<AirOperationGameEvent>().draggedItem is AirOperationDraggedItem dragged && dragged.panelTo != box)
            Report($"{box.missionType} lights up, but doesn't take aircraft at {host.Scene.Input.Position}.");
        AnswerPayload();
        return true;
    }

    /// <summary>Scouts search, fighters fly patrols, and bombers wait for a target.</summary>
    AirOperationBoxPanel? Wanted(AirUnitGroup units, List<AirOperationBoxPanel> accepting)
    {
        bool isFighter = units.First() is Fighter;
        var wanted = accepting.FindAll(panel => isFighter ? panel is AirOperationCAPPanel : panel is AirOperationStrikePanel or AirOperationSearchPanel);
        return Pick(wanted.Count > 0 ? wanted : accepting);
    }

    /// <summary>The window asks what they are to carry.</summary>
    void AnswerPayload()
    {
        if (Hud.CurrentSubWindow() is not AirOperationVariableUnitPayloadWindow window) return;

        foreach (var question in window.Node.All<ToggleGroup>(inactive: false).ToList())
            if (Pick(question.Node.All<ToggleButton>(inactive: false).ToList()) is { } answer) Press(answer);
        if (Hud.CurrentSubWindow() == window && window.Node.Find<UIButtonValidate>(inactive: false) is { } ok) Press(ok);
        if (Hud.CurrentSubWindow() != window) return;

        Report($"The question isn't answered: {WordsOf(window)}");
        Press(Key.Escape);
    }

    /// <summary>Sends a strike to the nearest enemy that it may attack.</summary>
    void ChooseTarget(AirOperationRaidTargetButton button)
    {
        var airOperations = GE.GetOrCreate<AirOperationGameEvent>();
        if (AirBaseBox.AirBaseBoxByName(button.missionType, airOperations.selectedAirBase, airOperations.selectedCarrier) is not { airBase: { } start } box) return;

        var fields = GD.ActiveLandAirBases().Where(field => field.side != Player && Ask(() => field.MayBeStrikedByHumanPlayer(box, null))).Select(field => (field.hexNumber, Target: (GameEntity)field));
        var forces = GD.GetForces().Where(force => force.side != Player && force.IsLocated() && Ask(() => force.MayBeStrikedByHumanPlayer(box, null)))
            .Select(force => (hexNumber: force.VisibleHexNumberForSide(Player), Target: (GameEntity)force));
        var targets = forces.Concat(fields).Where(target => target.hexNumber > 0).ToList();
        if (targets.Count == 0 || !Press(button)) return;
        if (!GD.mapView!.mapSelector.running)
        {
            Report($"No target can be chosen. {Front()}");
            return;
        }

        var (hex, target) = targets.MinBy(target => (GD.map.AirDistance(start.hexNumber, target.hexNumber), target.hexNumber));
        CM.main!.CenterOn(GD.map.HexWithNumber(hex)!.view!);
        Game.Host.Run(2);
        if (PressHex(hex)) Confirm(target, hex);
        if (Front() == "choice of a target") Press(Key.Escape);
    }

    void Confirm(GameEntity target, int hex)
    {
        if (Hud.CurrentSubWindow() == null && Hud.Node.Find<HUDContextMenuMapIntermediate>(inactive: false) is { } stack)
        {
            Component? counter = stack.Node.All<MapPieceUIForce>(inactive: false).FirstOrDefault(counter => counter.Get() == target);
            counter ??= stack.Node.All<MapPieceUIFixedAirBase>(inactive: false).FirstOrDefault(counter => counter.Get() == target);
            if (counter != null) Press(counter);
        }
        if (Hud.CurrentSubWindow() is not AirOperationRaidTargetWindow window)
        {
            Report($"Nothing asks for the strike on {target.name} at {hex}. {Front()}, {WordsOf(Hud.Node.Find<HUDMapSelector>()!)}");
            return;
        }

        Press(window.Node.Find<UIButtonValidate>(inactive: false)!);
        Count("target");
        if (Hud.CurrentSubWindow() == window) Report("The strike can't be confirmed.");
    }
}
