using Zorvik.Engine;

namespace Zorvik;

// The first picture of the program doesn't wait for all windows: they are built while the player looks at the menu, one in each frame.
public sealed partial class HUDManager
{
    readonly List<ScreenTemplate> unbuilt = [];

    /// <summary>Whether windows are built when somebody asks for them, or when there is time. In a game, all of them listen.</summary>
    public bool BuildsWindowsLater { get; init; }

    void BuildWindows()
    {
        while (unbuilt.Count > 0) Build(unbuilt[0]);
    }

    void Build<T>()
    {
        if (unbuilt.Find(static template => template.Class == typeof(T)) is { } template) Build(template);
    }

    /// <summary>Being built is a window's first activation, before any game: it only makes itself ready.</summary>
    void Build(ScreenTemplate template)
    {
        if (!unbuilt.Remove(template)) return;

        var window = template.Build();
        if (window is SubWindowViewController subWindow)
        {
            window.Node.SetParent(_SubWindowViewsController.Node);
            _SubWindowViewsController.Add(subWindow);
        }
        else
        {
            window.Node.Fill().SetParent(_ViewsController.Node);
            _ViewsController.Add((BaseViewController)window);
        }
        TranslateScene.UpdateWording(window.Node);
    }
}
