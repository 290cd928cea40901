/*
 * Shows the scene objects as nested sections that are filled on demand. FillContent lists the
 * scenes, AddSections makes an empty section for each object, and HandlePropNode waits for its
 * first opening before FillObject adds the active toggle, the components and the children.
 * Children go through AddSections again, so each opening builds just one more level. The virtual
 * members let a derived panel change single steps.
 */
using static System.FormattableString;

namespace Kestrum.TesterGui;

/// <summary>
/// The tree of the loaded scenes. An object's section is built when it is first opened and is not refreshed afterwards; only
/// when the object is destroyed does the section say so, and lock itself.
/// </summary>
[DefaultVisibility(false)]
public partial class BasicInspectorFoldout : ITesterGUIFoldout
{
    public virtual string Name => "Basic Inspector";

    public virtual bool ComponentsInSubFoldout => true;

    public virtual bool ChildrenInSubFoldout => true;

    public virtual void FillContent(IElementFactory factory)
    {
        // Compares the exact type, so derived panels don't show this hint.
        if (GetType() == typeof(BasicInspectorFoldout))
        {
            factory.AddLabel("This foldout allows you to enable/disable game objects, but can be extended for other uses");
        }

        // The last one is no loaded scene: it holds what outlives them all.
        var scenes = Scenes.All;
        // Needs at least one entry in the list, since the last one is taken by index.
        var (loaded, kept) = (scenes.SkipLast(1).ToList(), scenes[^1]);
        foreach (var scene in loaded)
        {
            // A single loaded scene needs no header of its own, so its objects stand directly in
            // the panel.
            HandleScene(loaded.Count == 1 ? factory : factory.AddSubFactory(scene.Name), scene);
        }

        if (kept.Roots.Count > 0)
        {
            HandleScene(factory.AddSubFactory(kept.Name), kept);
        }
    }

    public virtual void HandleScene(IElementFactory factory, Scene scene) => AddSections(factory, scene.Roots);

    public virtual void HandlePropNode(IElementFactory factory, SceneObject item) => factory.Foldout?.ValueChanged += opened =>
    {
        // An empty section has not been built yet. Once filled, it is left alone when it is closed
        // and opened again.
        if (opened.Current && factory.Content.Children.Count == 0)
        {
            FillObject(factory, item);
        }
    };

    /// <summary>
    /// The captured reference itself never changes, so the comparison can turn true only through
    /// SceneObject's own == operator. A pattern such as "is null" would bypass that operator and
    /// miss the destruction.
    /// </summary>
    private static void LockWhenDestroyed(IElementFactory section, SceneObject item) => section.Content
        .Schedule(() =>
        {
            if (item == null)
            {
                section.Clear();
                section.AddLabel("This object has been destroyed.");
            }
        })
        .Until(() => item == null);

    private void AddSections(IElementFactory factory, IEnumerable<SceneObject> items)
    {
        foreach (var item in items)
        {
            // An object "Door" with two children is titled "Door (2)". The number counts direct
            // children only, at the time the section is made.
            var childCount = item.Placement.Children.Count;
            HandlePropNode(factory.AddSubFactory(childCount > 0 ? Invariant($"{item.Name} ({childCount})") : $"{item.Name} "), item);
        }
    }

    private void FillObject(IElementFactory section, SceneObject item)
    {
        // Scheduled before the null check, so that an object destroyed between listing and opening
        // still gets its notice.
        LockWhenDestroyed(section, item);
        if (item == null)
        {
            return;
        }

        section.AddToggle($"{nameof(SceneObject)} Active:", item.ActiveSelf, item.SetActive);

        // Copied to a list, so that the number in the title matches what is drawn below it.
        var components = item.Components.ToList();
        var title = Invariant($"[Components ({components.Count})]");
        HandleComponents(ComponentsInSubFoldout ? section.AddSubFactory(title) : section, components);

        var children = item.Placement.Children.Select(child => child.Owner).ToList();
        if (children.Count > 0 && ChildrenInSubFoldout)
        {
            AddSections(section.AddSubFactory(Invariant($"[Children ({children.Count})]")), children);
        }
        else if (children.Count > 0)
        {
            section.AddLabel("Children:");
            AddSections(section, children);
        }
    }
}
