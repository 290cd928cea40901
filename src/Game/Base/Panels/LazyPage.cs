namespace Game.Base.Panels;

/// <summary>
/// A screen that is built, as this object's child, when it is first asked for, so that the start does not pay for it. Workers read its
/// files a little later than the start, so that opening it does not either. Its pictures stay packed until they are drawn.
/// </summary>
[Needs(typeof(PacedEntrance))]
public sealed class LazyPage : Component
{
    private const float PreloadAfterSeconds = 4f;

    public ContentRef<SceneObject> page = new();

    private SceneObject? _built;

    /// <summary>Every new day releases the files that nobody holds.</summary>
    private Task<List<Asset>>? _files;

    /// <summary>The component on the page's root, if the page has been built.</summary>
    public T? Find<T>() where T : Component => _built.Alive()?.Get<T>();

    /// <summary>Builds the page if need be. It wakes at once if this object is active.</summary>
    public T Get<T>() where T : Component
    {
        if (_built == null)
        {
            var template = Assets.Require<SceneObject>(page.Address);
            _built = Things.Clone(template, Placement);
            _built.Name = template.Name;
        }

        return _built.Require<T>();
    }

    /// <summary>Waking does this. For a page that starts switched off, its owner does.</summary>
    public void PreloadSoon() => Tweens.After(PreloadAfterSeconds, Preload, ClockKind.Real).LiveWith(this);

    protected override void OnWake() => PreloadSoon();

    private void Preload()
    {
        if (_built == null && _files is null)
        {
            _files = Assets.HoldAsync(page.Address);
            _files.Forget();
        }
    }
}
