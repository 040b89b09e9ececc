namespace Zorvik.Engine;

/// <summary>A control that holds a value which the player changes.</summary>
public abstract class ValueControl<T> : Control
{
    T value;

    private protected ValueControl(T start) => value = start;

    /// <summary>After the value has changed, by the player or by <see cref="Value"/>.</summary>
    public event Action<T>? Changed;

    public T Value { get => value; set => Set(value, silently: false); }

    /// <summary>Changes the value without telling <see cref="Changed"/>.</summary>
    public void SetSilently(T value) => Set(value, silently: true);

    /// <summary>The nearest value that the control can hold.</summary>
    private protected virtual T Allowed(T wanted) => wanted;

    /// <summary>Before anyone is told of the change.</summary>
    private protected virtual void OnChange(bool silently) { }

    void Set(T wanted, bool silently)
    {
        wanted = Allowed(wanted);
        if (EqualityComparer<T>.Default.Equals(value, wanted)) return;

        value = wanted;
        OnChange(silently);
        if (!silently) Changed?.Invoke(value);
    }
}
