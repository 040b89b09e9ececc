using Zorvik.Engine;

namespace Zorvik;

/// <summary>The task forces that the player may place before the first turn.</summary>
public sealed class SetUpWindow : SubWindowViewController
{
    const float Counter = 96;

    Node _RootList = null!;
    TextLabel captains = null!;

    protected override void OnCreate()
    {
        var column = this.Dialogue("SetUpWindow_Title", 700);
        column.Write(nameof(SetUpWindow), 18);
        _RootList = new Node("Forces", column) { Fit = Fit.Height };
        _RootList.Add(new Grid { Cell = new(Counter), Spacing = new(12) });
        captains = column.Write("SetUpWindow_Submarines", 18);
        this.Answers("MessageBox_Ok");
    }

    protected override void OnEnableView()
    {
        if (GE.GetOrCreate<RuntimeGameEvent>().gameBegan) UpdateTFList();
    }

    public void UpdateTFList()
    {
        _RootList.DestroyChildren();
        var forces = GD.GetForces().Where(static force => force.side == GD.SidePlayedByHumanPlayerOnThisDevice() && GD.scenario.ForceSetUpHexes(force).Count > 0).ToList();
        captains.Show(forces.Exists(static force => force.IsSubmarine()));
        foreach (var force in forces)
        {
            var view = PM.Get<MapPieceUIForce>(_RootList)!;
            view.Set(force);
            view.GetMapPieceComponent<MapPieceComponentHexSetUp>()!.Show(false); // Of use on the map only.
            view.onPointerUp = _ => LookAt(force);
        }
    }

    void LookAt(Force force)
    {
        OnConfirm();
        if (GD.mapView?.GetMapPiece(force) is { } piece) CM.main?.CenterOn(piece.Node);
    }
}
