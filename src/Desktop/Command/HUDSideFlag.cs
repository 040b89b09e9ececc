using Zorvik.Engine;

namespace Zorvik;

/// <summary>Whose side the player of this device plays.</summary>
public sealed class HUDSideFlag : Component
{
    PictureView _Image = null!;

    protected override void OnCreate()
    {
        var frame = new Node("Frame", Node) { Size = new(78, 52) };
        frame.Add(new Backdrop { Colour = Scene.Theme.Well, Edge = Scene.Theme.Well, Radius = 0 });
        _Image = new Node("Flag", frame).Fill(1, 1, 1, 1).Add<PictureView>();
    }

    protected override void OnShow() => UpdateFlag();

    public void UpdateFlag()
    {
        if (GD.scenario == null) return;

        if (AM.LoadEmblem(Side.FlagImageName(GD.SidePlayedByHumanPlayerOnThisDevice())) is { } flag) _Image.Picture = flag;
    }
}
