using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>A counter, on the map as in a window. It follows nothing by itself: who shows it sets it again when its unit has changed.</summary>
public abstract partial class MapPieceUI<T> : Component, ICounterView<T> where T : GameEntity
{
    const float DraggedScale = 0.8f, DraggedAlpha = 0.6f, DisabledAlpha = 0.5f;

    CounterFace? face;
    bool? _FriendlyDisplay;
    bool isDragged;
    float solidity = 1;

    public T? Entity { get; private protected set; }

    /// <summary>Whether it shows its back.</summary>
    public bool backSide { get; private set; }

    /// <summary>Whether it reacts to the pointer.</summary>
    public bool interactable { get; private set; } = true;

    /// <summary>What is printed on it. It is there before the counter is seen.</summary>
    protected CounterFace Face => face ??= MakeFace();

    public IReadOnlyList<MapPieceComponent> components => Face.Fields;

    CounterFace MakeFace()
    {
        var made = Node.Add<CounterFace>();
        Furnish(made);
        if (made.Find<MapPieceComponentSelection>() == null) made.Field<MapPieceComponentSelection>(MapPieceComponentSelection.Around);
        return made;
    }

    /// <summary>Puts the fields on a new counter, from the back to the front.</summary>
    protected abstract void Furnish(CounterFace face);

    /// <param name="entity">Null changes nothing.</param>
    /// <param name="friendlyDisplay">Whether it is shown as the player's own. Null keeps what was chosen before.</param>
    /// <param name="flip">Whether it shows its back.</param>
    public virtual void Set(T? entity, bool? friendlyDisplay = null, bool flip = false)
    {
        if (entity == null) return;

        _FriendlyDisplay = friendlyDisplay ?? _FriendlyDisplay;
        (Entity, backSide) = (entity, flip);
        UpdateUI();
    }

    public T? Get() => Entity;

    /// <summary>Forgets its unit, and keeps on showing what it did.</summary>
    public void Unvalidate() => Entity = null;

    public bool Valid() => Entity != null;

    /// <summary>Prints its unit as it is now.</summary>
    public virtual void UpdateUI()
    {
        if (Entity != null) Print(Face, Entity, _FriendlyDisplay);
    }

    protected virtual void Print(CounterFace face, T entity, bool? friendlyDisplay) => face.Set(entity, friendlyDisplay, backSide);

    /// <summary>Turns the counter over.</summary>
    public void Flip()
    {
        backSide = !backSide;
        UpdateUI();
    }

    /// <summary>The field of exactly this class.</summary>
    public C? GetMapPieceComponent<C>() where C : MapPieceComponent => Face.Find<C>();

    /// <summary>Leaves only fields of the same classes as these.</summary>
    public void HideAllButTheseComponents(IReadOnlyCollection<MapPieceComponent> kept)
    {
        foreach (var field in components)
            if (!kept.Any(other => other.GetType() == field.GetType())) field.Show(false);
    }

    // Its look

    public virtual void Show(bool state) => Node.Active = state;

    /// <summary>In design units; all print grows along.</summary>
    public virtual void SetSize(float size) => Node.Size = new(size);

    public void SetSelected(bool selected) => GetMapPieceComponent<MapPieceComponentSelection>()?.Set(selected);

    public bool IsSelected() => GetMapPieceComponent<MapPieceComponentSelection>() is { isSelected: true };

    /// <summary>A counter that doesn't react is pale, and the pointer goes through it.</summary>
    public void SetInteractable(bool state)
    {
        interactable = state;
        UpdateLook();
    }

    /// <summary>While it is dragged, the pointer sees where it could be dropped.</summary>
    public void SetDragged(bool state)
    {
        isDragged = state;
        UpdateLook();
    }

    /// <summary>How solid it looks while it reacts.</summary>
    public void SetSolidity(float solidity)
    {
        if (this.solidity == solidity) return;

        this.solidity = solidity;
        UpdateLook();
    }

    void UpdateLook()
    {
        Node.Scale = new(isDragged ? DraggedScale : 1);
        SetAlpha(isDragged ? DraggedAlpha : interactable ? solidity : MathF.Min(solidity, DisabledAlpha));
        Node.PassPointer = isDragged || !interactable || HexCellView() != null;
    }

    public void SetAlpha(float alpha) => Node.Alpha = alpha;

    public Tween FadeAlpha(float endValue, float duration) => Animate(Node.Alpha, endValue, duration, SetAlpha);

    // Its place

    /// <summary>The hex that it stands on; null in a window.</summary>
    public HexCellView? HexCellView() => Node.FindUp<HexCellView>();

    public Vector3 position { get => Node.Position; set => Node.Position = value; }

    public void SetParent(Node? parent, bool worldPositionStays = true) => Node.SetParent(parent, worldPositionStays);

    /// <summary>Moves it up and to the right from where it belongs, as in a stack.</summary>
    public void SetPositionOffset(float offset) => Node.LocalPosition = new(offset, offset, 0);

    public void ResetPositionOffset() => SetPositionOffset(0);

    /// <summary>Higher ones lie on top. Below 0 changes nothing.</summary>
    public void SetSortOrder(int count)
    {
        if (count >= 0) Node.Order = count;
    }

    public void ResetSortOrder() => SetSortOrder(0);
}
