namespace Game.DayPlay.Stats;

/// <summary>Shares the stat bar among the counters that show, so that a story without cash has no hole in it.</summary>
public sealed class CounterRow : Component
{
    /// <summary>Fewer counters than this don't grow any wider; <see cref="rest"/> takes up what they leave.</summary>
    private const float FewestShares = 4f;

    public required LayoutHint rest;

    private (LayoutHint Cell, OpacityGroup Fade)[] _counters = [];

    protected override void OnWake() => _counters =
        [.. Owner.AllInChildren<VariableUIElement>().Select(counter => (counter.Owner.Require<LayoutHint>(), counter.canvasGroup))];

    protected override void OnLateFrame()
    {
        var clearest = 0f;
        foreach (var (_, fade) in _counters)
        {
            clearest = Math.Max(clearest, fade.Opacity);
        }

        // Counters that fade together keep their places.
        var shares = 0f;
        foreach (var (cell, fade) in _counters)
        {
            shares += cell.FlexibleWidth = clearest > 0f ? fade.Opacity / clearest : cell.FlexibleWidth;
        }

        rest.FlexibleWidth = Math.Max(0f, FewestShares - shares);
    }
}
