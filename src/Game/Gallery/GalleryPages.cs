namespace Game.Gallery;

/// <summary>
/// Shows one template of a folder at a time. A page's rectangles fill the area; its children without one are 3D, and move to a
/// stage at the world's origin, out of the canvas's scale.
/// </summary>
internal sealed class GalleryPages : Component
{
    private readonly List<SceneObject> _shown = [];
    private string[] _pages = [];
    private int _current;

    public string Folder { get; set; } = "";

    public string First { get; set; } = "";

    public required UiRect Area { get; set; }

    public required Label Title { get; set; }

    /// <summary>The dialog that lists the pages.</summary>
    public required SceneObject Index { get; set; }

    /// <summary>The inactive button that is copied for each page.</summary>
    public required Button Tab { get; set; }

    public void Turn(int pages) => Show(_pages[(_current + pages + _pages.Length) % _pages.Length]);

    public void OpenIndex()
    {
        Index.SetActive(true);
        EscapeKey.AddOverlay(CloseIndex);
    }

    public void CloseIndex()
    {
        Index.SetActive(false);
        EscapeKey.RemoveOverlay(CloseIndex);
    }

    public void Show(string page)
    {
        CloseIndex();
        _shown.ForEach(Things.DestroyNow);
        _shown.Clear();
        _current = Array.IndexOf(_pages, page);
        Title.Text = TitleOf(page);

        // Both halves are built asleep, so that the page wakes with its 3D objects already in place.
        var stage = new SceneObject("Stage") { ActiveSelf = false };
        var root = Things.Clone(Assets.Require<SceneObject>($"{Folder}/{page}"), stage.Placement);
        root.Name = "Page";
        _shown.AddRange(root, stage);
        if (root.Get<UiRect>() == null)
        {
            stage.SetActive(true);
            return;
        }

        root.SetActive(false);
        root.Placement.SetParent(Area.Placement);
        foreach (var child in root.Placement.Children.Where(child => child.Owner.Get<UiRect>() == null).ToArray())
        {
            child.SetParent(stage.Placement);
        }

        stage.SetActive(true);
        root.SetActive(true);
    }

    protected override void OnFirstFrame()
    {
        _pages = [.. Packaged.List(Folder).Select(address => address[(Folder.Length + 1)..])];
        foreach (var page in _pages)
        {
            var tab = Things.Clone(Tab, Tab.Placement.Parent);
            tab.Name = $"Tab {page}";
            tab.Owner.InChildren<Label>(inactive: true).Alive()?.Text = TitleOf(page);
            tab.Click.Add(() => Show(page));
            tab.Owner.SetActive(true);
        }

        Show(First);
    }

    protected override void OnDestroyed() => EscapeKey.RemoveOverlay(CloseIndex);

    private static string TitleOf(string page) => char.ToUpperInvariant(page[0]) + page[1..].Replace('-', ' ');
}
