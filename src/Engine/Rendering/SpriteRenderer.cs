using Engine.Ui.Painting;

namespace Engine.Rendering;

/// <summary>An unlit, see-through picture in the world, one metre across. <see cref="MeshRenderer.Colour"/> tints and fades it.</summary>
public sealed class SpriteRenderer : MeshRenderer
{
    public Sprite? Sprite { get; set; }

    internal override (IPictureSource? Picture, Vector2 Size) CardOf(int section) => (Sprite, Vector2.One);

    protected internal override void OnWake()
    {
        Mesh ??= Primitives.Of(Primitive.Quad);
        SharedMaterial ??= new Material { Name = "Sprite", Surface = Surface.Transparent, Glow = 1f, TwoSided = true };
    }
}
