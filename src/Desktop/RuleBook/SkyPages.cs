using Zorvik.Engine;

namespace Zorvik;

// Time

sealed class RuleTimePage : RulePage
{
    protected override void InitPieces()
    {
        for (int phase = 1; phase <= 4; phase++) Show(Signs.Of($"RuleTimePage_Phase{phase}"));
    }
}

sealed class RuleTimeActionPhasePage() : RulePage("ScenLoading_Coral_Sea");

// Weather

sealed class RuleWeatherPage() : RulePage("ScenWeather_Front");
sealed class RuleWeatherDetectionPage() : RulePage("ScenWeather_Scout");
sealed class RuleWeatherAirStrikePage() : RulePage("ScenWeather_Strike");
sealed class RuleWeatherShipsPage() : RulePage("ScenWeather_Storm");
sealed class RuleWeatherAirUnitsPage() : RulePage("ScenWeather_Deck");

// Wind

sealed class RuleWindIntroPage() : RulePage("ScenLoading_Operation_FS");
sealed class RuleWindAirOpPtsPage() : RulePage("ScenImg_Tuto2");
sealed class RuleWindAirOpEffectOnNavalMovePage() : RulePage("ScenImg_Santa_Cruz");

sealed class RuleWindNavalMoveEffectOnAirOpPage : RulePage
{
    protected override float SignSize => 150;

    protected override Component? SignOf(int row) => Signs.Of($"Wind_Flag_{AirOperationWind.Colours[row]}");
}

// Two players

sealed class Rule2POnline() : RulePage("ScenLoading_Invasion_of_Ceylon");
sealed class Rule2PJoin() : RulePage("ScenImg_Invasion_of_Ceylon");
sealed class Rule2PCreate() : RulePage("ScenImg_Wake");
sealed class Rule2PGetStartedPage() : RulePage("ScenImg_Watchtower");
sealed class Rule2PSequencePage() : RulePage("ScenLoading_Watchtower");

// Introduction

/// <summary>Its counters come in one after the other, each time it is opened, above a piece of the theatre.</summary>
abstract class IntroductionPage() : RulePage(TheatreNames.Painting)
{
    const float Seconds = 0.5f;

    Tween? full;

    protected override void Arrange()
    {
        base.Arrange();
        new Node("Names", Node.Child("Scene")!).Fill().Add<TheatreNames>();
    }

    protected override void OnShow()
    {
        full?.Kill();
        foreach (var piece in Pieces) piece.Parent!.Alpha = 0;
        full = Scene.InTurn([.. Pieces.Select(piece => Animate(0, 1, Seconds, alpha => piece.Parent!.Alpha = alpha))]).As(this);
    }
}

sealed class IntroductionPearlHarbor : IntroductionPage
{
    protected override void InitPieces()
    {
        Show(Example.Known("L2 2-3 Carrier"));
        Show(Example.Fleet(SideType.US, 1, ["Washington", "Chicago"]));
        Show(Example.Fleet(SideType.US, 2, ["Helena", "Shaw"]));
    }
}

sealed class IntroductionRabaul : IntroductionPage
{
    protected override void InitPieces()
    {
        foreach (string label in (string[])["L2 Large Transport", "L1 Transport", "L2 2-3 Carrier"]) Show(Example.Known(label));
    }
}

sealed class IntroductionLearning() : RulePage("ScenImg_Tuto1");
