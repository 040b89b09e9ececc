using Zorvik.Engine;

namespace Zorvik;

/// <summary>Holds all windows and shows one of them.</summary>
public sealed class GameViewController : Component
{
    BaseViewController[] Views = [];

    public int count => Views.Length;

    protected override void OnCreate() => GE.GetOrCreate<HUDGameEvent>().onViewPrefabLoaded += GetViews;

    protected override void OnDestroy()
    {
        HideAll(); // What is shown listens to the game.
        Clear();
        GE.GetOrCreate<HUDGameEvent>().onViewPrefabLoaded -= GetViews;
    }

    /// <summary>A window has been built. It waits out of sight.</summary>
    public void Add(BaseViewController view)
    {
        Views = [.. Views, view];
        if (view.HideAtStart()) view.Hide();
    }

    public void GetViews() => Views = [.. Node.All<BaseViewController>()];

    public BaseViewController? Item(int index) => Views.ElementAtOrDefault(index);

    public void Clear() => Views = [];

    public void InitData()
    {
        foreach (var view in Views) view.InitData();
    }

    public void Show(BaseViewController window) => Show(view => view == window);

    /// <summary>Shows all that are a T, derived classes included.</summary>
    public void Show<T>() where T : BaseViewController => Show(static view => view is T);

    void Show(Predicate<BaseViewController> wanted)
    {
        TM.Hide();
        foreach (var view in Views)
        {
            if (wanted(view)) view.Show();
            else if (view.isVisible) view.Hide();
        }
    }

    /// <summary>The one of exactly this class.</summary>
    public T? Get<T>() where T : BaseViewController => Array.Find(Views, static view => view.GetType() == typeof(T)) as T;

    public bool IsCurrent<T>() where T : BaseViewController => Current()?.GetType() == typeof(T);

    public BaseViewController? Current() => Array.Find(Views, static view => view.isVisible);

    public void HideCurrent() => Current()?.Hide();

    public void HideAll()
    {
        foreach (var view in Views)
            if (view.isVisible) view.Hide();
    }
}
