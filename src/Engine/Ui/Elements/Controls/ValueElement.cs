namespace Engine.Ui.Elements.Controls;

public readonly record struct ValueChange<T>(T Previous, T Current);

/// <summary>A control that holds a value.</summary>
public abstract class ValueElement<T>(T initial) : Element
{
    private T _value = initial;

    /// <summary>Raised for a real change of this control alone, never for those inside it.</summary>
    public event Action<ValueChange<T>>? ValueChanged;

    public T Value
    {
        get => _value;
        set
        {
            var previous = _value;
            SetQuietly(value);
            if (!EqualityComparer<T>.Default.Equals(previous, _value))
            {
                Tell(new ValueChange<T>(previous, _value));
            }
        }
    }

    /// <summary>Shows the value without raising <see cref="ValueChanged"/>.</summary>
    public void SetQuietly(T value)
    {
        _value = Admit(value);
        Show();
    }

    /// <summary>The nearest value that the control can hold.</summary>
    private protected virtual T Admit(T value) => value;

    private protected abstract void Show();

    private void Tell(ValueChange<T> change)
    {
        try
        {
            ValueChanged?.Invoke(change);
        }
        catch (Exception failure)
        {
            Fail(failure);
        }
    }
}

/// <summary>A value with a caption.</summary>
public abstract class FieldElement<T> : ValueElement<T>
{
    private protected FieldElement(string? label, T initial)
        : base(initial)
    {
        Caption = Add(new LabelElement());
        Label = label ?? "";
    }

    public LabelElement Caption { get; }

    /// <summary>The caption's text. An empty one takes no room.</summary>
    public string Label
    {
        get => Caption.Text;
        set
        {
            Caption.Text = value;
            Caption.Style.Displayed = Caption.Text is not "";
        }
    }
}
