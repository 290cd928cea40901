namespace Game.Content.Hub;

/// <summary>Asks the layout for a height in proportion to its width: for one card, or for a row of cards side by side.</summary>
[Needs(typeof(LayoutHint))]
public sealed class LifeChapterAspect : WidthFollower
{
    /// <summary>Width over height.</summary>
    public float aspect = 1f;

    /// <summary>That of each card in the row. When there are any, they count instead.</summary>
    public float[] rowAspects = [];

    public float rowSpacing;
    public float rowHeightFactor = 1f;

    public void SetAspect(float value)
    {
        aspect = value;
        ForgetWidth();
        Apply();
    }

    protected override bool Fit(float width)
    {
        if (rowAspects is [] && aspect <= 0f)
        {
            return false;
        }

        var element = Owner.Require<LayoutHint>();
        element.MinHeight = element.PreferredHeight = rowAspects is [] ? width / aspect : RowHeight(width);
        return true;
    }

    private float RowHeight(float width)
    {
        var cardsWidth = width - (rowSpacing * (rowAspects.Length - 1));
        return cardsWidth / rowAspects.Sum(card => MathF.Max(0.01f, card)) * Math.Clamp(rowHeightFactor, 0.3f, 2f);
    }
}
