using System.Numerics;
using Zorvik.Engine;
using static Zorvik.Constants;

namespace Zorvik;

/// <summary>The scene behind the victory window: how the war went for the player.</summary>
public sealed class VictoryViewBackground : Component
{
    Scenery _ImgBg = null!;

    protected override void OnCreate()
    {
        _ImgBg = new Node("Scene", Node).Fill().Add(new Scenery(PathData.MiscellaneousSpriteBundleName));
        new Node("Wash", Node).Fill().Add<DarkWash>();
    }

    public void UpdateView()
    {
        bool isDecided = GD.GameSequence().GameEnds() && GD.scenario.Result() is not ("" or Victory_Draw);
        var (player, winner) = (GD.SidePlayedByHumanPlayerOnThisDevice(), GD.scenario.VictoriusSide());
        _ImgBg.Title = (isDecided, player == SideType.Japanese) switch
        {
            (false, _) => "CMN_Background_Score_in_Game",
            (_, true) => winner == SideType.Japanese ? "Japan_Background_Victory" : "Japan_Background_Defeat",
            _ => winner == SideType.US ? "USA_Background_Victory" : "USA_Background_Defeat",
        };
    }
}

/// <summary>Darkens a scene, most of all where the title stands.</summary>
sealed class DarkWash : Component, IDraw
{
    const float AtFoot = 0.15f, BelowHead = 0.4f, AtHead = 0.85f, HeadHeight = 96;

    public void Draw(Painter painter)
    {
        var (area, colour) = (Node.Rect, Scene.Theme.Room);
        float edge = area.Top - MathF.Round(HeadHeight * Scene.Scale);
        painter.Gradient(area with { Y = edge, Height = area.Top - edge }, colour with { W = BelowHead }, colour with { W = AtHead });
        painter.Gradient(area with { Height = edge - area.Y }, colour with { W = AtFoot }, colour with { W = BelowHead });
    }
}

/// <summary>A medal for the winner. While the war goes on, a grey seal stands in its place.</summary>
public sealed class VictoryViewMedal : Component
{
    public const float Side = 380;

    PictureView _ImgBg1 = null!, _ImgBg2 = null!;

    protected override void OnCreate()
    {
        _ImgBg1 = new Node("Medal", Node).Fill().Add<PictureView>();
        _ImgBg2 = new Node("Seal", Node).Fill().Add(new PictureView { Tint = new(0.5f) });
    }

    public void UpdateView()
    {
        bool isDecided = GD.GameSequence().GameEnds() && GD.scenario.Result() != Victory_Draw;
        var player = GD.SidePlayedByHumanPlayerOnThisDevice() == SideType.Japanese ? SideType.Japanese : SideType.US;
        string nation = player == SideType.Japanese ? "Japan" : GD.scenario.MainNationType(player) == NationType.CW ? "CW" : "USA";
        Show(_ImgBg1, isDecided && GD.scenario.VictoriusSide() == player, $"{nation}_Medal_Victory");
        Show(_ImgBg2, !isDecided, $"{nation}_Seal_Victory");
    }

    static void Show(PictureView view, bool state, string name)
    {
        view.Show(state);
        if (state) view.Picture = AM.LoadEmblem(name);
    }
}
