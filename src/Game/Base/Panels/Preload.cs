namespace Game.Base.Panels;

/// <summary>Decodes a template's files on workers, and holds them, so that the frame which builds it has little to do.</summary>
public sealed class Preload : Component
{
    public ContentRef<SceneObject> template = new();

    /// <summary>Real seconds from this object's waking. Without them, only <see cref="Begin"/> starts it.</summary>
    public float afterSeconds;

    private Task<List<Asset>>? _files;

    public void Begin()
    {
        if (_files is null)
        {
            _files = Assets.HoldAsync(template.Address);
            _files.Forget();
        }
    }

    protected override void OnWake()
    {
        if (afterSeconds > 0f)
        {
            Tweens.After(afterSeconds, Begin, ClockKind.Real).LiveWith(this);
        }
    }
}
