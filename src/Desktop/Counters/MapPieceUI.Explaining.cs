using Zorvik.Engine;

namespace Zorvik;

// A right click, or a press held for a while, explains a counter in a sub-window beside it.
public abstract partial class MapPieceUI<T>
{
    /// <summary>The sub-window beside the hex on which it stands, or that whose menu shows it. An example stands on none.</summary>
    /// <param name="fill">Gives it its subject.</param>
    /// <param name="isWorthIt">Whether there is anything to tell.</param>
    internal void ExplainBesideHex<W>(Action<W> fill, Predicate<W>? isWorthIt = null) where W : CounterInfoWindow
    {
        if (IsExample)
        {
            ExplainBesideCounter(fill);
            return;
        }

        if (GD.hud is not { } hud || hud.GetSubWindow<W>() is not { } window) return;

        fill(window);
        if (isWorthIt?.Invoke(window) == false) return;

        window.AdjustAnchorsFromHexCellView(HexCellView() ?? GE.GetOrCreate<SelectedMapPieceGameEvent>().selectedCell as HexCellView);
        ShowOver<W>(hud);
    }

    /// <summary>The same beside this counter, which lies in a window.</summary>
    internal void ExplainBesideCounter<W>(Action<W> fill) where W : CounterInfoWindow
    {
        if (GD.hud is not { } hud || hud.GetSubWindow<W>() is not { } window) return;

        fill(window);
        window.AdjustAnchorsFromWidget(this);
        ShowOver<W>(hud);
    }

    /// <summary>Who has asked in a sub-window finds it again afterwards.</summary>
    static void ShowOver<W>(HUDManager hud) where W : CounterInfoWindow
    {
        var asked = hud.CurrentSubWindow();
        hud.ShowSubWindow<W>(onCancel: asked is null or CounterInfoWindow ? null : () => hud.ShowSubWindow(asked));
    }
}
