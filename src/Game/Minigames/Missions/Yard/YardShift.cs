/*
 * Runs the yard's round each late frame: it updates the hint, the stall and the clock, refreshes
 * the labels through Show, and then tests for the end. Progress comes from hatch.Received, the
 * advice from the stack's state, and the clock's start from walker.HasMoved. The end switches off
 * both this component and the walker, so one result is announced.
 */
using Game.Base.Sound;

namespace Game.Minigames.Missions.Yard;

/// <summary>The yard's rules: everything into the hatch before the clock runs out. All the coins together buy a bigger tray.</summary>
public sealed class YardShift : Component
{
    private static readonly LocalisedText AnyKind = new("Missions", "yard.any");
    private static readonly LocalisedText OnlyFood = new("Missions", "yard.food");
    private static readonly LocalisedText OnlyTrash = new("Missions", "yard.trash");
    private static readonly LocalisedText Full = new("Missions", "yard.full");
    private static readonly LocalisedText Tray = new("Missions", "yard.tray");

    private int _total;
    private float _left;
    private bool _hasTray;
    /// <summary>
    /// Received and the seconds are not negative at the start, so this pair makes the first Show
    /// write both labels.
    /// </summary>
    private (int Received, int Seconds) _shown = (-1, -1);
    private LocalisedText? _advice;

    public required YardWalker walker;
    public required StackObjects stack;
    public required UnStack hatch;

    /// <summary>Its children are what has to go.</summary>
    public required Placement litter;

    public required Placement coins;

    /// <summary>Shown once the coins are gathered, until the tray is bought.</summary>
    public required SceneObject stall;

    /// <summary>They run from his first step.</summary>
    public float seconds = 50f;

    public required Label count;
    public required Label clock;
    public required LocalisedLabel advice;
    public required SceneObject hint;
    public BoundEvent onWon = new();
    public BoundEvent onLost = new();

    public void BuyTray()
    {
        _hasTray = true;
        // StackObjects is full only above its capacity, hence the minus one: with 6 points the
        // capacity becomes 5, and the sixth item still fits.
        stack.capacityToStack = stack.stackPoints.Count - 1;
        SoundManager.Instance?.PlaySFX("purchase");
    }

    protected override void OnWake()
    {
        // Counted once at the start, because stacking an item moves it out of litter and the
        // number of children falls.
        _total = litter.Children.Count;
        _left = seconds;
    }

    protected override void OnLateFrame()
    {
        hint.SetActive(!walker.HasMoved);
        stall.SetActive(!_hasTray && AreCoinsGathered());
        // Clamping at zero lets the end be tested with an exact comparison.
        _left = MathF.Max(0f, _left - (walker.HasMoved ? GameClock.Delta : 0f));
        Show();
        if (hatch.Received == _total || _left == 0f)
        {
            On = walker.On = false;
            // Delivering the last item in the frame in which time runs out counts as a win.
            var isWon = hatch.Received == _total;
            SoundManager.Instance?.PlaySFX(isWon ? "levelComplete" : "defeat");
            (isWon ? onWon : onLost).Invoke();
        }
    }

    private bool AreCoinsGathered()
    {
        for (var i = 0; i < coins.Children.Count; i++)
        {
            // A coin counts as gathered once its own object is inactive. With no coins at all the
            // answer is true.
            if (coins.Children[i].Owner.ActiveSelf)
            {
                return false;
            }
        }

        return true;
    }

    private void Show()
    {
        // Rounding up shows 1 while 0.3 s remain, so 0 appears only when time is really up.
        var now = (hatch.Received, Seconds: (int)MathF.Ceiling(_left));
        if (now != _shown)
        {
            _shown = now;
            count.Text = Invariant($"{now.Received} / {_total}");
            clock.Text = Invariant($"{now.Seconds}");
        }

        // The first match wins: a full stack outranks the stall, and the stall outranks the kind
        // of item. The stall must therefore be updated before Show runs.
        var due = stack.IsFull ? Full
            : stall.ActiveSelf ? Tray
            : !stack.startedStacking ? AnyKind
            : stack.food ? OnlyFood
            : OnlyTrash;
        if (due != _advice)
        {
            advice.Text = _advice = due;
        }
    }
}
