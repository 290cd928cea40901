using System.Runtime.InteropServices;

namespace Engine.Rendering.Drawing;

/// <summary>One section of one mesh, to be drawn.</summary>
internal readonly record struct DrawItem(MeshRenderer Renderer, Mesh Mesh, int Section, Material Material, Bounds Bounds, float Distance,
    bool IsLitCoarsely, bool IsScenery);

/// <summary>
/// What a camera sees, in the order of drawing: scenery that will be kept, other solid things, both from near to far, then see-through
/// ones from far to near.
/// </summary>
internal sealed class DrawList
{
    private const int FewestVerticesToCarryLight = 64;

    private readonly List<DrawItem> _items = [];
    private readonly Material _plain = new();
    private int _sceneryCount;
    private int _solidCount;

    public ReadOnlySpan<DrawItem> Scenery => CollectionsMarshal.AsSpan(_items)[.._sceneryCount];

    public ReadOnlySpan<DrawItem> Solid => CollectionsMarshal.AsSpan(_items)[_sceneryCount.._solidCount];

    public ReadOnlySpan<DrawItem> SeeThrough => CollectionsMarshal.AsSpan(_items)[_solidCount..];

    /// <param name="scenery">What it holds comes first, or is left out if it has been drawn.</param>
    public void Collect(View view, RenderQuality quality, Scenery? scenery)
    {
        Clear();
        foreach (var renderer in Stage.Current.Renderers)
        {
            if (renderer is { IsMarked: false, Shadows: not ShadowMode.ShadowsOnly, Mesh: { IsDestroyed: false } mesh }
                && view.Camera.Sees(renderer.Owner.Layer)
                && renderer.Bounds is var bounds && view.MaySee(Swept(renderer, bounds)))
            {
                // The meshes of a person share their first bone, so they change detail together, and not with each step or gesture.
                var anchor = renderer is SkinnedRenderer { Bones: [{ } root, ..] } ? root.Position + Vector3.UnitY : bounds.Centre;
                var size = view.PixelsPerMetreAt(anchor);
                var isLitCoarsely = renderer is SkinnedRenderer
                    ? size < quality.FineLightFrom
                    : quality.FineLightFrom > 0f && mesh.VertexCount >= FewestVerticesToCarryLight;
                Add(renderer, size < quality.FullDetailFrom ? mesh.LightTwin.Alive() ?? mesh : mesh, bounds, view, isLitCoarsely, scenery);
            }
        }

        _items.Sort(static (a, b) => a.IsScenery != b.IsScenery ? b.IsScenery.CompareTo(a.IsScenery)
            : a.Material.DrawOrder != b.Material.DrawOrder ? a.Material.DrawOrder.CompareTo(b.Material.DrawOrder)
            : a.Distance != b.Distance ? a.Distance.CompareTo(b.Distance) * (a.Material.DrawOrder < Material.FirstSeeThroughOrder ? 1 : -1)
            : (a.Renderer.InstanceId, a.Section).CompareTo((b.Renderer.InstanceId, b.Section)));
    }

    /// <summary>Lets go of all that it names, so that unused assets can be collected.</summary>
    public void Clear()
    {
        _items.Clear();
        _sceneryCount = 0;
        _solidCount = 0;
    }

    /// <summary>A billboard turns out of the box that its mesh lies in.</summary>
    public static Bounds Swept(MeshRenderer renderer, Bounds bounds) =>
        renderer.SharedMaterial is { Shader: Shaders.Billboard } ? bounds.Grown(bounds.Size.Length()) : bounds;

    private void Add(MeshRenderer renderer, Mesh mesh, Bounds bounds, View view, bool isLitCoarsely, Scenery? scenery)
    {
        // Solids go by their far side, so that a place is drawn after the people who stand in it.
        var distance = Vector3.Distance(view.Eye, bounds.Centre);
        var farSide = distance + (bounds.Size.Length() / 2f);
        for (var section = 0; section < mesh.Sections.Length; section++)
        {
            var material = (section < renderer.Materials.Length ? renderer.Materials[section].Alive() : null) ?? _plain;
            var isSolid = material.DrawOrder < Material.FirstSeeThroughOrder;
            var isScenery = isSolid && scenery?.Holds(renderer) is true;
            if (isScenery && scenery is { IsDrawn: true })
            {
                continue;
            }

            _items.Add(new DrawItem(renderer, mesh, section, material, bounds, isSolid ? farSide : distance, isLitCoarsely, isScenery));
            _solidCount += isSolid ? 1 : 0;
            _sceneryCount += isScenery ? 1 : 0;
        }
    }
}
