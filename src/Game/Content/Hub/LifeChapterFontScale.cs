namespace Game.Content.Hub;

/// <summary>Scales every text under it with its width.</summary>
public sealed class LifeChapterFontScale : WidthFollower
{
    /// <summary>At this width the texts have the sizes that the document gives them.</summary>
    public float referenceWidth = 512f;

    private readonly List<(Label Text, float Max, float Min)> sizes = [];

    /// <summary>Only the first call counts.</summary>
    public void Capture()
    {
        if (sizes is [])
        {
            sizes.AddRange(Owner.AllInChildren<Label>(inactive: true).Select(text => (text, text.Size, text.MinSize)));
        }
    }

    protected override void OnWake() => Capture();

    protected override bool Fit(float width)
    {
        Capture();
        var scale = width / referenceWidth;
        foreach (var (text, max, min) in sizes.Where(size => size.Text != null))
        {
            text.Size = scale * max;
            text.MinSize = scale * MathF.Min(min, max);
        }

        return true;
    }
}
