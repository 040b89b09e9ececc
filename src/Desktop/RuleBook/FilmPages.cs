using Zorvik.Engine;

namespace Zorvik;

/// <summary>A page with a film.</summary>
/// <param name="film">Its folder among the assets.</param>
/// <param name="scene">What stands in its place where it is missing.</param>
public abstract class RuleFilmPage(string film, string scene) : RulePage
{
    RuleVideoPlayer _RuleVideoPlayer = null!;

    /// <summary>Each with its seconds from the start, and the key of its text.</summary>
    public abstract (int From, int To, string Key)[] Lines { get; }

    protected override void Arrange()
    {
        Node.Add(new Column { Padding = Margin, Spacing = 20, Stretch = true });
        foreach (string paragraph in Texts("")) Node.Write(paragraph, 24).Align = new(0.5f, 1);
        _RuleVideoPlayer = new Node("Film", Node) { Grow = 1 }.Add(new RuleVideoPlayer { Title = film, SceneTitle = scene });
        SetSubTitles();
    }

    protected override void OnShow() => SetSubTitles();

    /// <summary>In the reader's language.</summary>
    public List<RuleSubTitle> GetSubTitles() => [.. Lines.Select(static line => new RuleSubTitle(L.Str(line.Key), line.From, line.To))];

    public void SetSubTitles() => _RuleVideoPlayer?.SetSubTtiles(GetSubTitles());
}

public sealed class RuleAirSearchPage() : RuleFilmPage("AirSearch", "ScenImg_Tuto1")
{
    public override (int From, int To, string Key)[] Lines =>
    [
        (1, 7, "AirSearch_AirOpShortcut"),
        (9, 18, "AirSearch_1"),
        (19, 27, "AirSearch_1_Tooltip"),
        (29, 36, "AirSearch_1_Alert"),
        (38, 57, "AirSearch_4b"),
        (59, 69, "AirSearch_Pattern"),
        (71, 84, "AirSearch_OtherAirbase"),
        (86, 98, "AirOp_Tooltip_Time_Search"),
        (100, 116, "AirSearch_2a"),
        (118, 127, "AirSearch_2b"),
        (128, 137, "Force_Level_6"),
        (139, 143, "Counter_Rightclick"),
        (145, 154, "AirSearch_Radius"),
        (155, 164, "AirSearch_GoodScout"),
    ];
}

public sealed class RuleAirStrikePage() : RuleFilmPage("AirStrike", "ScenImg_Tuto2")
{
    public override (int From, int To, string Key)[] Lines =>
    [
        (1, 6, "AirStrike_Video_1"),
        (8, 18, "AirStrike_Video_2"),
        (20, 32, "AirStrike_Video_3"),
        (34, 46, "AirStrike_Video_4"),
        (48, 58, "AirStrike_Video_5"),
        (60, 70, "AirStrike_Video_6"),
        (72, 80, "AirStrike_Video_7"),
        (82, 100, "AirOp_Tooltip_Time_Strike"),
        (102, 118, "AirSearch_2a"),
        (120, 140, "AirStrike_Video_8"),
        (142, 148, "AirStrike_Video_9"),
        (150, 158, "AirStrike_Video_10"),
        (176, 188, "AirStrike_Video_11"),
        (190, 200, "AirStrike_Video_12"),
    ];
}
