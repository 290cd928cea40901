namespace Engine.Ui;

/// <summary>A component that lives on a <see cref="UiRect"/>.</summary>
[Needs(typeof(UiRect))]
public abstract class UiComponent : Component
{
    private UiRect? _rect;

    public UiRect Rect => _rect ??= Owner.Require<UiRect>();

    internal RectNode Node => Rect.Node;

    /// <summary>Says that what this component asks of layout has changed.</summary>
    protected void InvalidateLayout()
    {
        // A constructor may set defaults before the component has an object.
        if (Owner is not null)
        {
            Rect.InvalidateLayout();
        }
    }

    /// <summary>The setter of a property that layout depends on.</summary>
    protected void SetForLayout<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            InvalidateLayout();
        }
    }
}
