using Engine.Rendering;

namespace Engine.Ui.Painting;

/// <summary>All that decides what a graphic paints in a box of a given size. While it stays the same, the graphic is not painted again.</summary>
/// <param name="Hash">Of everything but the other two.</param>
/// <param name="Alpha">Its own, without that of the groups above.</param>
/// <param name="Frame">Rises whenever a camera has drawn into the picture that it shows.</param>
/// <param name="Change">The part of its box that the last frame has changed, in shares from the bottom left. Empty: perhaps all.</param>
public readonly record struct PaintedLook(int Hash, float Alpha = 1f, long Frame = 0, Rect Change = default)
{
    /// <summary>Of something in one colour, whose other properties give this hash.</summary>
    public static PaintedLook Of(int hash, Colour colour, IPictureSource? picture = null) => new(
        HashCode.Combine(hash, colour.WithAlpha(1f), picture.Alive()?.Image?.UniqueId),
        colour.A,
        (picture as RenderTarget)?.Frame ?? 0);
}
