/*
 * Moves the input row up by the measured height of the soft keyboard, and back down. Each frame
 * OnFrame works out the wanted height, lets NoteLift decide whether the field's edit must end,
 * then snaps the row the first time and glides on later changes. _baseY is the resting height that
 * lifts are added to, and _appliedTarget the height last aimed at, null until the first frame
 * after enabling.
 */
using Game.Companion.Panel;

namespace Game.Companion.Typing;

/// <summary>Glides the input row above the soft keyboard, and keeps the message list at its end meanwhile.</summary>
public sealed class AumiKeyboardLift : UiComponent
{
    private const double SettledSeconds = 0.5;

    /// <summary>None: this rectangle.</summary>
    public UiRect? target;

    public float duration = 0.22f;
    public float extraGap;
    public bool logMeasurements;
    public List<SceneObject> hideWhileLifted = [];

    private ScrollView? _scroll;
    private TextInput? _field;
    private Tween? _tween;
    private float _baseY;
    private bool _hidden;
    private bool _osSaysClosed;
    private double? _liftedSince;
    private float? _appliedTarget;
    private float _loggedPx = -1f;

    private UiRect Row => target.Alive() ?? Rect;

    /// <summary>
    /// Turns pixels into canvas units: 900 pixels at a scale of 3 give 300, plus extraGap. With no
    /// keyboard the gap is dropped too, so the row returns exactly to _baseY.
    /// </summary>
    public float KeyboardHeightCanvas() =>
        KeyboardHeightPx() is > 0f and var pixels ? (pixels / (Rect.RootCanvas.Alive()?.ScaleFactor ?? 1f)) + extraGap : 0f;

    public float KeyboardHeightPx()
    {
        if (!SoftKeyboard.IsVisible)
        {
            _loggedPx = -1f;
            return 0f;
        }

        var measured = Session.State<KeyboardGauge>().Measure();
        _osSaysClosed = measured is null;
        var pixels = measured?.Pixels ?? 0f;
        if (logMeasurements && measured is not null && pixels != _loggedPx)
        {
            EngineLog.Info(
                Invariant($"[AumiKeyboardLift] keyboard {pixels:0}px via {measured.Value.Source} | screen {Screen.Width}x{Screen.Height} ")
                + Invariant($"dpi {Screen.Dpi:0} | canvasScale {Rect.RootCanvas.Alive()?.ScaleFactor ?? 1f:0.###}")
                + Invariant($" | api {Session.State<KeyboardGauge>().AndroidSdkInt()}"));
        }

        _loggedPx = measured?.Pixels ?? -1f;
        return pixels;
    }

    protected override void OnWake()
    {
        var panel = Owner.InParents<AumiChatPanel>(inactive: true);
        _scroll = panel?.pScroll ?? Owner.InChildren<ScrollView>(inactive: true);
        _field = panel?.pInput ?? Owner.InChildren<TextInput>(inactive: true);
        // Read once, so the row must be at rest now and target already set.
        _baseY = Row.AnchoredPosition.Y;
    }

    protected override void OnDisabled()
    {
        // The glide goes first, or it would move the row again after the snap.
        _tween?.Kill();
        _appliedTarget = null;
        SnapTo(_baseY);
        SetHidden(false);
    }

    protected override void OnFrame()
    {
        var y = _baseY + KeyboardHeightCanvas();
        var isLifted = y > _baseY + 1f;
        NoteLift(isLifted);
        if (_appliedTarget is not { } applied)
        {
            _appliedTarget = y;
            SetHidden(isLifted);
            SnapTo(y);
            PinScrollWhileLifted();
        }
        else if (MathF.Abs(y - applied) >= 1f)
        {
            // Measured against the last target, not the row's place on its way there, so a running
            // glide is not restarted every frame.
            GlideTo(y, isLifted);
        }
    }

    /// <summary>The system can close its keyboard without telling the field.</summary>
    private void NoteLift(bool isLifted)
    {
        // Runs before _liftedSince is cleared, so it can pass only in the first frame after a
        // lift. A keyboard up for 0.3 seconds leaves the edit alone; one up for 2 seconds ends it.
        if (!isLifted && _osSaysClosed && GameClock.RealNow - _liftedSince > SettledSeconds)
        {
            _field.Alive()?.EndEdit();
        }

        _liftedSince = isLifted ? _liftedSince ?? GameClock.RealNow : null;
    }

    private void GlideTo(float y, bool isLifted)
    {
        _appliedTarget = y;
        // On the way up the objects vanish at once; on the way down they stay hidden until the
        // glide is complete.
        SetHidden(_hidden || isLifted);
        _tween?.Kill();
        _tween = Row.TweenAnchoredY(y, duration)
            .Ease(Ease.Linear)
            .Clock(ClockKind.Real)
            .LiveWith(this)
            .OnUpdate(PinScrollWhileLifted)
            .OnComplete(() => SetHidden(isLifted));
        PinScrollWhileLifted();
    }

    private void SnapTo(float y) => Row.AnchoredPosition = Row.AnchoredPosition with { Y = y };

    private void PinScrollWhileLifted()
    {
        // The target counts, not the row's position: once the row is heading back to rest, the
        // list is free to scroll.
        if (_appliedTarget > _baseY + 1f)
        {
            _scroll.Alive()?.VerticalPosition = 0f;
        }
    }

    private void SetHidden(bool hide)
    {
        // Also keeps OnDisabled from adding opacity groups to objects that were never hidden.
        if (hide == _hidden)
        {
            return;
        }

        _hidden = hide;
        foreach (var group in hideWhileLifted.Where(item => item != null).Select(item => item.GetOrAdd<OpacityGroup>()))
        {
            group.Opacity = hide ? 0f : 1f;
            group.BlocksInput = !hide;
        }
    }
}
