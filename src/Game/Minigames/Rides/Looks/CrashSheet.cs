/*
 * Fills in the title and remark of a failed ride when enabled, then fades the sheet in, counting
 * real rather than game time.
 */
namespace Game.Minigames.Rides.Looks;

/// <summary>Lets the crash be seen before its screen comes up, with a remark that changes from one to the next.</summary>
public sealed class CrashSheet : Component
{
    private const float Delay = 0.7f;
    private const float FadeSeconds = 0.3f;

    public required OpacityGroup group;
    public required DelivaryMinigameController rides;
    public required LocalisedLabel title;
    public required LocalisedText crashTitle;
    public required LocalisedLabel remark;
    public List<LocalisedText> remarks = [];

    private float _shown;
    private int _crashes;

    protected override void OnEnabled()
    {
        _shown = 0f;
        group.Opacity = 0f;
        group.Interactable = false;
        var cause = rides.Hazard.Alive() is { HasStruck: true } hazard ? hazard : null;
        title.Text = cause?.failure ?? crashTitle;
        // A struck hazard brings its own remark and doesn't advance the counter. Otherwise the
        // list is gone through in turn, so it needs at least one entry.
        remark.Text = cause?.remark ?? remarks[_crashes++ % remarks.Count];
    }

    protected override void OnFrame()
    {
        _shown += GameClock.RealDelta;
        group.Opacity = Maths.Clamp01((_shown - Delay) / FadeSeconds);
        // Input is accepted from 0.7 s, while the fade runs on until 1 s.
        group.Interactable = _shown > Delay;
    }
}
