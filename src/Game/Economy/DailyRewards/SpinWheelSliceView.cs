namespace Game.Economy.DailyRewards;

/// <summary>What is written on one slice: an icon over amount and name, or two icons over a line each.</summary>
public sealed class SpinWheelSliceView : Component
{
    /// <summary>Exactly two. A single item shows only the first.</summary>
    public Picture[] icons = [];

    /// <summary>Exactly two, from the top.</summary>
    public Label[] lines = [];

    public float pairIconSize = 100f;
    public float pairIconSpacing = 104f;
    public float pairIconY = 58f;
    public float pairLineWidth = 244f;

    /// <summary>The y of the first line, and of the second.</summary>
    public Vector2 pairLineY = new(-20f, -66f);

    private Authored? _authored;

    /// <summary>The largest size, from the label's own down to its smallest, at which its text fits its box in one line.</summary>
    public static float FitSize(Label label)
    {
        label.Fit = TextFit.Overflow;
        var wanted = label.PreferredSize();
        var room = label.Rect.Size;
        var ratio = Math.Min(wanted.X > 0f ? room.X / wanted.X : 1f, wanted.Y > 0f ? room.Y / wanted.Y : 1f);
        return Math.Max(label.MinSize, label.Size * Math.Min(1f, ratio));
    }

    /// <summary>A pair's lines share the smaller size; a single item's lines size themselves.</summary>
    public static void MatchLineSizes(Label a, Label b, bool pair)
    {
        if (pair)
        {
            a.Size = b.Size = Math.Min(FitSize(a), FitSize(b));
        }
        else
        {
            a.Fit = b.Fit = TextFit.Box;
        }
    }

    public void Draw(DailyRewardsUI streak, DailyRewardItem[] items)
    {
        _authored ??= new Authored(
            icons[0].Rect.SizeDelta,
            icons[0].Rect.AnchoredPosition.Y,
            Array.ConvertAll(lines, line => (line.Rect.AnchoredPosition.Y, line.Rect.SizeDelta.X, line.Size)));
        var isPair = items.Length >= 2;
        foreach (var (index, icon) in icons.Index())
        {
            icon.ShowIconOf(items.ElementAtOrDefault(index));
            icon.Rect.SizeDelta = isPair ? new Vector2(pairIconSize) : _authored.IconSize;
            icon.Rect.AnchoredPosition = isPair ? new(pairIconSpacing * (index - 0.5f), pairIconY) : new(0f, _authored.IconY);
        }

        string[] texts = items switch
        {
            [] => ["", ""],
            [var only] => [DailyRewardsUI.AmountText(only), streak.Label(only)],
            [var first, var second, ..] => [streak.AmountAndLabel(first), streak.AmountAndLabel(second)],
        };
        foreach (var (index, line) in lines.Index())
        {
            var (y, width, size) = _authored.Lines[index];
            line.Text = texts[index];
            line.Size = size;
            line.Rect.SizeDelta = line.Rect.SizeDelta with { X = isPair ? pairLineWidth : width };
            line.Rect.AnchoredPosition = line.Rect.AnchoredPosition with { Y = isPair ? pairLineY[index] : y };
        }

        MatchLineSizes(lines[0], lines[1], isPair);
    }

    private sealed record Authored(Vector2 IconSize, float IconY, (float Y, float Width, float Size)[] Lines);
}
