using System.Runtime.InteropServices;

namespace Engine.Rendering.Drawing;

/// <summary>One section of one mesh, to be drawn.</summary>
internal readonly record struct DrawItem(MeshRenderer Renderer, Mesh Mesh, int Section, Material Material, Bounds Bounds, float Distance);

/// <summary>What a camera sees, in the order of drawing: solid things from near to far, then see-through ones from far to near.</summary>
internal sealed class DrawList
{
    private readonly List<DrawItem> _items = [];
    private readonly Material _plain = new();
    private int _solidCount;

    public ReadOnlySpan<DrawItem> Solid => CollectionsMarshal.AsSpan(_items)[.._solidCount];

    public ReadOnlySpan<DrawItem> SeeThrough => CollectionsMarshal.AsSpan(_items)[_solidCount..];

    /// <param name="view">The camera's view.</param>
    /// <param name="fullDetailFrom">The pixels a metre must cover for a mesh to be drawn instead of its light twin.</param>
    public void Collect(View view, float fullDetailFrom)
    {
        Clear();
        foreach (var renderer in Stage.Current.Renderers)
        {
            if (renderer is { IsMarked: false, Shadows: not ShadowMode.ShadowsOnly, Mesh: { IsDestroyed: false } mesh }
                && view.Camera.Sees(renderer.Owner.Layer)
                && renderer.Bounds is var bounds && view.MaySee(bounds))
            {
                // The meshes of a person share their first bone, so they change detail together, and not with each step or gesture.
                var anchor = renderer is SkinnedRenderer { Bones: [{ } root, ..] } ? root.Position + Vector3.UnitY : bounds.Centre;
                var isSmall = view.PixelsPerMetreAt(anchor) < fullDetailFrom;
                Add(renderer, isSmall ? mesh.LightTwin.Alive() ?? mesh : mesh, bounds, view);
            }
        }

        _items.Sort(static (a, b) => a.Material.DrawOrder != b.Material.DrawOrder ? a.Material.DrawOrder.CompareTo(b.Material.DrawOrder)
            : a.Distance != b.Distance ? a.Distance.CompareTo(b.Distance) * (a.Material.DrawOrder < Material.FirstSeeThroughOrder ? 1 : -1)
            : (a.Renderer.InstanceId, a.Section).CompareTo((b.Renderer.InstanceId, b.Section)));
    }

    /// <summary>Lets go of all that it names, so that unused assets can be collected.</summary>
    public void Clear()
    {
        _items.Clear();
        _solidCount = 0;
    }

    private void Add(MeshRenderer renderer, Mesh mesh, Bounds bounds, View view)
    {
        // By the far side, so that a place is drawn after the people who stand in it.
        var distance = Vector3.Distance(view.Eye, bounds.Centre);
        for (var section = 0; section < mesh.Sections.Length; section++)
        {
            var material = (section < renderer.Materials.Length ? renderer.Materials[section].Alive() : null) ?? _plain;
            var isSolid = material.DrawOrder < Material.FirstSeeThroughOrder;
            _items.Add(new DrawItem(renderer, mesh, section, material, bounds, isSolid ? distance + (bounds.Size.Length() / 2f) : distance));
            _solidCount += isSolid ? 1 : 0;
        }
    }
}
