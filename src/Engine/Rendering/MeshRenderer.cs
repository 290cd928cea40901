using Engine.Ui.Painting;

namespace Engine.Rendering;

public enum ShadowMode
{
    Off = 0,
    On = 1,
    TwoSided = 2,

    /// <summary>Not drawn itself.</summary>
    ShadowsOnly = 3,
}

/// <summary>Draws a mesh where its object stands, each section with the material of the same number.</summary>
public class MeshRenderer : Component
{
    private Material? _own;

    public Mesh? Mesh { get; set; }

    /// <summary>The material slots. The array is this renderer's; the materials in it are shared.</summary>
    public Material?[] Materials { get; set; } = [];

    /// <summary>None until something is overridden.</summary>
    public RendererOverrides? Overrides { get; set; }

    /// <summary>Its part in the sun's shadow map, which no scene has yet.</summary>
    public ShadowMode Shadows { get; set; } = ShadowMode.On;

    /// <summary>Short for a mesh of <see cref="Primitives"/>.</summary>
    public Primitive Primitive
    {
        set => Mesh = Primitives.Of(value);
    }

    /// <summary>The first slot.</summary>
    [NotAuthored]
    public Material? SharedMaterial
    {
        get => Materials.Length > 0 ? Materials[0] : null;
        set => Materials = [value, .. Materials.Skip(1)];
    }

    /// <summary>The first slot's material, copied on first use so that changing it changes this renderer only.</summary>
    public Material OwnMaterial
    {
        get
        {
            if (_own is null || !ReferenceEquals(_own, SharedMaterial))
            {
                _own = SharedMaterial.Alive()?.Copy() ?? new Material();
                SharedMaterial = _own;
            }

            return _own;
        }
    }

    /// <summary>Replaces the colour of all its materials, as an override.</summary>
    public Colour Colour
    {
        set => (Overrides ??= new()).Colours[ShaderNames.Colour] = value;
    }

    /// <summary>In the world.</summary>
    public virtual Bounds Bounds => (Mesh.Alive()?.Bounds ?? default).Transformed(Placement.ToWorld);

    /// <summary>The picture of a section that brings its own, and its size in the mesh.</summary>
    internal virtual (IPictureSource? Picture, Vector2 Size) CardOf(int section) => (null, Vector2.One);

    protected internal override void OnEnabled() => Stage.Current.Renderers.Add(this);

    protected internal override void OnDisabled() => Stage.Current.Renderers.Remove(this);
}
