using Zorvik.Engine;

namespace Zorvik.Tests;

/// <summary>The window of air operations, as a test looks at it.</summary>
static class AirOpsOnScreen
{
    extension(GameOnScreen game)
    {
        public AirOpViewController AirOps => game.Hud.GetWindow<AirOpViewController>()!;

        public void OpenAirOps()
        {
            game.Hud.ShowWindow<AirOpViewController>();
            game.Host.Run(3);
        }

        public T Box<T>() where T : AirOperationBoxPanel => game.AirOps.Get<T>()!;
    }

    /// <summary>The counters that are seen.</summary>
    public static List<MapPieceUI<AirUnitGroup>> Counters(this AirOperationBoxPanel panel) =>
        [.. panel.scrollRect.Get<MapPieceUI<AirUnitGroup>>().Where(counter => counter.Node.Active)];

    public static IEnumerable<AirUnit> ShownUnits(this AirOperationBoxPanel panel) => panel.Counters().SelectMany(counter => counter.Get()!);
}
