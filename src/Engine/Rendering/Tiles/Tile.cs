using Engine.Ui.Painting;

namespace Engine.Rendering;

/// <summary>What a cell of a <see cref="Tilemap"/> can hold.</summary>
public sealed class Tile : DataAsset
{
    public Sprite? Sprite { get; set; }

    public float PixelsPerMetre { get; set; } = 100f;

    /// <summary>The sprite's, in metres; none without one.</summary>
    public Vector2? Size => Sprite.Alive()?.Size / PixelsPerMetre;
}
