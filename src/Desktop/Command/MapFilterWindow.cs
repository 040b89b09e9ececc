using Zorvik.Engine;

namespace Zorvik;

/// <summary>What the map shows and what it leaves out, where the command panel has no room for it or a finger needs more.</summary>
public sealed class MapFilterWindow : SubWindowViewController
{
    protected override void OnCreate()
    {
        var column = this.Dialogue("MapFilterWindow", 680);
        Node.Child("Head")!.AddCross(OnCancel);
        var first = Line();
        Add<CommandPanelFilterForce>(first);
        Add<CommandPanelFilterAirStrike>(first);
        var second = Line();
        Add<CommandPanelFilterWeather>(second);
        Add<CommandPanelFilterHex>(second);
        var third = Line();
        Add<CommandPanelFilterSearch>(third);
        Add<CommandPanelFilterDistance>(third);

        Node Line() => column.Line(56);
        static void Add<T>(Node line) where T : CommandPanelFilter, new() => line.Put(new T { HasName = true }, height: 56);
    }
}
