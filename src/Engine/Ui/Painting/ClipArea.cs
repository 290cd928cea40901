namespace Engine.Ui.Painting;

/// <summary>Cuts off the children at the rectangle, for the eye and for the pointer. The object's own picture stays whole.</summary>
public sealed class ClipArea : UiComponent
{
    public Corners Radius { get; set => Set(ref field, value); }

    /// <summary>The height of the band along the top in which the children fade out.</summary>
    public float FadeTop { get; set => Set(ref field, value); }

    public float FadeBottom { get; set => Set(ref field, value); }

    protected internal override void OnEnabled() => Apply();

    protected internal override void OnDisabled() => Apply();

    private void Set<T>(ref T field, T value)
    {
        field = value;
        Apply();
    }

    private void Apply() => Node.Clip = IsLive ? new NodeClip(Radius, FadeTop, FadeBottom) : null;
}
