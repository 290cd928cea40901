namespace Game.Base.Panels;

/// <summary>Fills a bar from the left and empties it to the right, over and over, while its panel can be seen.</summary>
[Needs(typeof(Picture))]
public sealed class BusyBar : Component
{
    private const float SweepSeconds = 0.9f;

    private OpacityGroup? _panel;
    private float _sweeps;

    protected override void OnWake() => _panel = Owner.InParents<OpacityGroup>();

    protected override void OnFrame()
    {
        if (_panel != null && _panel.Opacity == 0f)
        {
            _sweeps = 0f;
            return;
        }

        _sweeps = (_sweeps + (GameClock.RealDelta / SweepSeconds)) % 2f;
        var bar = Owner.Require<Picture>();
        (bar.Fill, bar.FillAmount) = _sweeps < 1f ? (FillKind.FromLeft, _sweeps) : (FillKind.FromRight, 2f - _sweeps);
    }
}
