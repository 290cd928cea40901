using Game.Base.Panels;
using Game.DayPlay.Stats;

namespace Game.Economy.Waits;

/// <summary>What the wait screen shows: the countdown in a ring, a sun that sinks with it, and the ways to shorten it.</summary>
public sealed class WaitView : Component
{
    private const string RushId = "PremiumTimerTween";
    private const float RushSeconds = 1f;

    private static readonly LocalisedText Minutes = new("Waits", "minus_minutes");

    public required Label titleText;
    public required Label timertext;
    public required Label rvBtnText;
    public required Label diamondCostBtnText;
    public required Label rvReduceTimeText;
    public required Label diamondReduceTimeText;
    public required NotifyMeOffer notifyOffer;
    public required Button skipButton;
    public required Picture ring;
    public required UiRect sun;

    /// <summary>The sun's y at the wait's start, and at its end.</summary>
    public Vector2 sunPath;

    /// <summary>Shows while the count stands at zero for want of the server's time.</summary>
    public required SceneObject offlineNote;

    /// <summary>For a row of the table that names no title, or one that no text has.</summary>
    public LocalisedText usualTitle = LocalisedText.Empty;

    private SubscriptionData? _wait;
    private VariableUIElement? _tokens;
    private Tween? _rush;
    private long? _shownSeconds;

    public void Describe(SubscriptionData wait)
    {
        _wait = wait;
        titleText.Text = wait.titleText_localized.TryGet(out var title) ? title : usualTitle.Get();
        diamondCostBtnText.Text = Invariant($"{wait.diamondCost}");
        rvReduceTimeText.Text = Minutes.Get(wait.rvReduceTime);
        diamondReduceTimeText.Text = Minutes.Get(wait.diamondReduceTime);
    }

    public void ShowRemaining(TimeSpan remaining)
    {
        _tokens = _tokens.Alive() ?? Counters.Of(StatId.SkipTokens);
        skipButton.Interactable = _tokens.currentValue > 0;
        offlineNote.SetActive(remaining <= TimeSpan.Zero);
        if (_rush is not { IsAlive: true })
        {
            Draw((float)remaining.TotalSeconds);
        }
    }

    /// <summary>Runs the count down to what a purchase has left.</summary>
    public void Rush(TimeSpan from, TimeSpan to)
    {
        Tweens.Kill(RushId);
        _rush = Tweens.Between((float)from.TotalSeconds, Math.Max(0f, (float)to.TotalSeconds), RushSeconds, Draw, this)
            .Ease(Ease.Linear)
            .Id(RushId);
    }

    public void ShowReady()
    {
        Tweens.Kill(RushId);
        timertext.Text = StringTables.Get("Waits", "ready");
        _shownSeconds = null;
    }

    protected override void OnEnabled() => Locales.SelectedChanged += Redescribe;

    protected override void OnDisabled() => Locales.SelectedChanged -= Redescribe;

    private void Redescribe(Locale locale)
    {
        if (_wait is not null)
        {
            Describe(_wait);
        }
    }

    private void Draw(float seconds)
    {
        var whole = (long)Math.Max(0f, seconds);
        if (whole == _shownSeconds)
        {
            return;
        }

        _shownSeconds = whole;
        var left = TimeSpan.FromSeconds(whole);
        timertext.ShowClock(left - TimeSpan.FromDays(left.Days));

        var share = Maths.Clamp01((float)left.TotalMinutes / Math.Max(1f, _wait?.premium_timer_value ?? 0f));
        ring.FillAmount = share;
        sun.AnchoredPosition = sun.AnchoredPosition with { Y = float.Lerp(sunPath.Y, sunPath.X, share) };
    }
}
