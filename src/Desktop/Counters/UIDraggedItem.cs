using Zorvik.Engine;

namespace Zorvik;

/// <summary>Carries a counter from one panel of a window to another. It stands on a <see cref="DragGhost"/>, with its counter below it.</summary>
public abstract class UIDraggedItem<T> : Component where T : GameEntity
{
    /// <summary>The counter that it carries.</summary>
    protected MapPieceUI<T>? _MapPiece { get; private set; }

    public bool isDragging => Node.Active;

    public MapPieceUI<T>? GetUI() => Node.Find<MapPieceUI<T>>();

    public T? Get() => GetUI()?.Get();

    public virtual void Set(T entity)
    {
        _MapPiece ??= GetUI();
        _MapPiece?.Set(entity);
    }

    /// <param name="mapPiece">Null changes nothing.</param>
    /// <param name="duplicate">Whether the counter stays where it is, and another one that shows the same is dragged.</param>
    public virtual void Set(MapPieceUI<T>? mapPiece, bool duplicate)
    {
        if (mapPiece == null) return;

        if (!duplicate)
        {
            mapPiece.SetParent(Node, false);
            mapPiece.ResetPositionOffset();
            _MapPiece = mapPiece;
        }
        else if (mapPiece.Get() is { } entity)
        {
            Set(entity);
        }
    }

    /// <summary>From now on it follows the pointer.</summary>
    public virtual void BeginDrag()
    {
        _MapPiece?.SetDragged(true);
        Node.Get<DragGhost>()!.Show();
    }

    public virtual void EndDrag(PointerEvent? e = null) => Node.Get<DragGhost>()!.Hide();

    /// <summary>The drag may also end without anyone telling, as when its window closes.</summary>
    protected override void OnHide() => _MapPiece?.SetDragged(false);
}
