namespace Game.DayPlay.Stats;

/// <summary>Shares the stat bar among the counters that show, so that a story without cash has no hole in it.</summary>
public sealed class CounterRow : Component
{
    private (LayoutHint Cell, OpacityGroup Fade)[] _counters = [];

    protected override void OnWake() => _counters =
        [.. Placement.Children.Select(cell => (cell.Owner.Require<LayoutHint>(), cell.Owner.Require<VariableUIElement>().canvasGroup))];

    protected override void OnLateFrame()
    {
        var clearest = 0f;
        foreach (var (_, fade) in _counters)
        {
            clearest = Math.Max(clearest, fade.Opacity);
        }

        // Counters that fade together keep their places.
        foreach (var (cell, fade) in _counters)
        {
            cell.FlexibleWidth = clearest > 0f ? fade.Opacity / clearest : cell.FlexibleWidth;
        }
    }
}
