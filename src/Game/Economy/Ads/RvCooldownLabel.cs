/*
 * Keeps one label in step with RVCountManager through an RvButtonLook. It redraws when enabled,
 * when the manager raises OnRVStateChanged, and from OnFrame about once a second, the last for the
 * countdown and for changes that raise no event. AttachToButtons adds the component to buttons,
 * found by the method that they call.
 */
namespace Game.Economy.Ads;

/// <summary>On the "free" label of a video button: shows "2/5" during a session, and the countdown on a grey button at its limit.</summary>
public sealed class RvCooldownLabel : Component
{
    private const double RefreshSeconds = 1;

    private RvButtonLook? _look;
    private double _nextRefresh;
    private (int Watched, int Allowed) _shown;

    private static (int Watched, int Allowed) Tally => (RVCountManager.ShownCount, RVCountManager.MaxCount);

    /// <summary>Adds one to the first label of every button whose document binds a call of this method.</summary>
    public static void AttachToButtons(string methodName)
    {
        var added = 0;
        foreach (var button in Finder.All<Button>(inactive: true))
        {
            // A label that has the component already is skipped, so calling this again adds no
            // second one.
            if (button.Click.Bound.Any(call => call.Method == methodName)
                && button.Owner.InChildren<Label>(inactive: true) is { } label && label.Owner.Get<RvCooldownLabel>() is null)
            {
                label.Owner.Add<RvCooldownLabel>();
                added++;
            }
        }

        EngineLog.Info(Invariant($"[RvCooldown] Count label added to {added} '{methodName}' button(s)."));
    }

    public void Refresh()
    {
        _nextRefresh = GameClock.RealNow + RefreshSeconds;
        if (RVCountManager.IsCoolingDown)
        {
            _look?.ShowCountdown(RVCountManager.SessionRemaining);
        }
        else
        {
            var text = RVCountManager.ButtonLabel;
            _look?.Show(text is null ? RvButtonState.Free : RvButtonState.Count, text);
        }

        _shown = Tally;
    }

    /// <summary>
    /// Without a label there is no look, and Refresh then draws nothing.
    /// </summary>
    protected override void OnWake() => _look = Owner.Get<Label>() is { } label ? new(label) : null;

    protected override void OnEnabled()
    {
        RVCountManager.OnRVStateChanged += Refresh;
        // Catches up on what changed while the component was off and not listening.
        Refresh();
    }

    protected override void OnDisabled() => RVCountManager.OnRVStateChanged -= Refresh;

    protected override void OnFrame()
    {
        if (!GameClock.HasReached(ClockKind.Real, _nextRefresh))
        {
            return;
        }

        _nextRefresh = GameClock.RealNow + RefreshSeconds;
        // A new MaxCount from the remote config raises no event, so the tally is compared here.
        if (RVCountManager.IsCoolingDown || _shown != Tally)
        {
            Refresh();
        }
    }
}
