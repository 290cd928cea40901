namespace Kestrum;

/// <summary>An observable value whose type the holder need not know.</summary>
public interface ISmartProperty
{
    event Action<ISmartProperty>? SmartPropertyValueChanged;

    object? Value { get; set; }
}

/// <summary>One value that tells when it changes.</summary>
public class SmartProperty<T> : ISmartProperty
{
    private T? _storedValue;

    public SmartProperty()
    {
    }

    public SmartProperty(T? value) => _storedValue = value;

    /// <summary>Carries the new value.</summary>
    public event Action<T?>? ValueChanged;

    /// <summary>Carries the previous value.</summary>
    public event Action<T?>? ValueChangedFrom;

    public event Action<ISmartProperty>? SmartPropertyValueChanged;

    public T? Value
    {
        get => _storedValue;
        set
        {
            var previous = _storedValue;
            if (Update(value))
            {
                SendUpdateEvent(previous);
            }
        }
    }

    public object? ContentObject
    {
        get => Value;
        set => Value = (T?)value;
    }

    object? ISmartProperty.Value
    {
        get => ContentObject;
        set => ContentObject = value;
    }

    public static implicit operator T?(SmartProperty<T> property) => property.Value;

    public static explicit operator SmartProperty<T>(T? value) => new(value);

    /// <summary>Stores a value silently, so that many can change before anyone hears of it. False when it is the same.</summary>
    public bool Update(T? value)
    {
        if (EqualityComparer<T>.Default.Equals(_storedValue, value))
        {
            return false;
        }

        _storedValue = value;
        return true;
    }

    /// <summary>Raises the events that <see cref="Update"/> held back.</summary>
    public void SendUpdateEvent(T? previousValue)
    {
        OnValueChanged(previousValue);
        ValueChanged?.Invoke(_storedValue);
        ValueChangedFrom?.Invoke(previousValue);
        SmartPropertyValueChanged?.Invoke(this);
    }

    public override string ToString() => _storedValue?.ToString() ?? "null";

    protected virtual void OnValueChanged(T? previousValue)
    {
    }
}
