namespace Game.Content.Hub;

/// <summary>Makes a side card's content as high as its picture is at the card's width.</summary>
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
        if (cardImage.Alive()?.Sprite is not { } sprite || content == null)
        {
            return false;
        }

        appliedSprite = sprite;
        content.SizeDelta = content.SizeDelta with { Y = width * sprite.Size.Y / sprite.Size.X };
        return true;
    }
}
