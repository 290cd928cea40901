using Engine.Hosting;
using Engine.Text;
using Engine.Ui.Arranging;

namespace Engine.Ui.Elements;

/// <summary>
/// Shows a tree of <see cref="Element"/>s in its rectangle, behind the object's children. It stands in place of a layout group, and
/// asks the group above for the room that the tree needs.
/// </summary>
public sealed class UiDocument : UiComponent, IArranger
{
    private float _scale = 1f;
    private int _fontsRevision;

    /// <summary>The screen density at which a document unit is one pixel.</summary>
    public float ReferenceDpi { get; set => field = MathF.Max(1f, value); } = 160f;

    /// <summary>Fills the rectangle. It is new and empty each time the document is enabled, and none while it is disabled.</summary>
    public Element? Root { get; private set; }

    internal Matrix3x2 RootToRect => Matrix3x2.CreateScale(_scale) * Matrix3x2.CreateTranslation(Rect.Box.X, Rect.Box.Max.Y);

    LayoutSize ILayoutSize.Measure(Axis axis) =>
        Root?.Node.Measure(axis) is { } asked ? new LayoutSize(asked.Min * _scale, asked.Preferred * _scale) : LayoutSize.Nothing;

    void IArranger.Arrange(Axis axis) => Root?.Node.Assign(axis, 0f, Rect.Size[(int)axis] / _scale);

    protected internal override void OnEnabled()
    {
        Root = new Element();
        Root.Node.Document = this;
        (Node.Arranger, Node.Guest) = (this, Root.Node);
        FollowScreen();
    }

    protected internal override void OnLateFrame() => FollowScreen();

    protected internal override void OnDisabled()
    {
        Root?.Release();
        Root?.Node.Document = null;
        (Root, Node.Arranger, Node.Guest) = (null, null, null);
    }

    private void FollowScreen()
    {
        var scale = Screen.Dpi / ReferenceDpi / (Rect.RootCanvas.Alive()?.ScaleFactor ?? 1f);
        if (scale != _scale || _fontsRevision != Fonts.Revision)
        {
            (_scale, _fontsRevision) = (scale, Fonts.Revision);
            Root?.Remeasure();
        }
    }
}
