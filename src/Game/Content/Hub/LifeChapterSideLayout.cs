namespace Game.Content.Hub;

/// <summary>Makes a side card's content as high as its picture is at the card's width, and scales the picture's border along.</summary>
public sealed class LifeChapterSideLayout : WidthFollower
{
    public Picture? cardImage;
    public UiRect? content;

    private Sprite? appliedSprite;

    public override void Apply()
    {
        if (!ReferenceEquals(cardImage.Alive()?.Sprite, appliedSprite))
        {
            ForgetWidth();
        }

        base.Apply();
    }

    protected override bool Fit(float width)
    {
        if (cardImage.Alive() is not { Sprite: { } sprite } picture || content == null)
        {
            return false;
        }

        appliedSprite = sprite;
        picture.SlicePixelsPerUnit = sprite.Size.X / width;
        content.SizeDelta = content.SizeDelta with { Y = width * sprite.Size.Y / sprite.Size.X };
        return true;
    }
}
