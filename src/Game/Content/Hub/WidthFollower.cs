namespace Game.Content.Hub;

/// <summary>Fits something to the width of its rectangle, and does nothing while that stays within half a unit.</summary>
[Needs(typeof(UiRect))]
public abstract class WidthFollower : UiComponent
{
    private const float Tolerance = 0.5f;

    private float appliedWidth = -1f;

    public virtual void Apply()
    {
        var width = Rect.Size.X;
        if (On && width > 0f && MathF.Abs(width - appliedWidth) >= Tolerance && Fit(width))
        {
            appliedWidth = width;
        }
    }

    /// <summary>The next <see cref="Apply"/> fits anew, whatever the width.</summary>
    protected void ForgetWidth() => appliedWidth = -1f;

    /// <returns>False when there is nothing to fit yet.</returns>
    protected abstract bool Fit(float width);

    protected override void OnEnabled() => Apply();

    protected override void OnSizeChanged() => Apply();
}
