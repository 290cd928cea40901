namespace Engine.Ui;

/// <summary>
/// Fades and locks everything on and under its object. Opacity never changes hits: a hidden group must also stop blocking.
/// </summary>
public sealed class OpacityGroup : UiComponent
{
    public float Opacity { get; set => Set(ref field, Maths.Clamp01(value)); } = 1f;

    /// <summary>Off, the widgets below still catch the pointer but do nothing.</summary>
    public bool Interactable { get; set => Set(ref field, value); } = true;

    /// <summary>Off, the pointer passes through everything below.</summary>
    public bool BlocksInput { get; set => Set(ref field, value); } = true;

    protected internal override void OnEnabled() => Apply();

    protected internal override void OnDisabled() => Apply();

    private void Set<T>(ref T field, T value)
    {
        field = value;
        Apply();
    }

    private void Apply() =>
        (Node.Opacity, Node.Interactable, Node.BlocksInput) = IsLive ? (Opacity, Interactable, BlocksInput) : (1f, true, true);
}
