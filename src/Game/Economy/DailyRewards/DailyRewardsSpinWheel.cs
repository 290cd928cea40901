/*
 * Runs one spin from opening to claim. Open takes the board, the day and the slice already chosen;
 * pressing the button starts Spin, which turns the wheel frame by frame to that slice and calls
 * Land. Land asks the board to complete the claim and, if it agrees, shows the result and then the
 * pop-up, whose end calls Close. The flags spinning, landed and _isClosing decide what a press or
 * a close may do, and Open resets them all.
 */
using System.Collections;
using Game.Base.Sound;

namespace Game.Economy.DailyRewards;

/// <summary>
/// The wheel of the board's spin days. The day's data says where it lands; the claim is made as it does, so that closing or a kill
/// before then leaves the day on offer. It moves in real time.
/// </summary>
public sealed partial class DailyRewardsSpinWheel : Component
{
    private const float PopupDelaySeconds = 0.6f;
    private const float CloseSeconds = 0.2f;

    public required SceneObject page;
    public required Placement wheel;

    /// <summary>Clockwise from the pointer.</summary>
    public SpinWheelSlice[] slices = [];

    public SpinWheelSliceView[] sliceViews = [];
    public required Label availableText;
    public required Label dayInfoText;
    public required Label resultText;
    public required Button spinButton;
    public required Label spinButtonText;
    public required Button closeButton;
    public LocalisedText spinAvailableText = LocalisedText.Empty;
    public LocalisedText spinUsedText = LocalisedText.Empty;
    public LocalisedText spinButtonLabel = LocalisedText.Empty;
    public LocalisedText wonFormat = LocalisedText.Empty;
    public LocalisedText dayInfoFormat = LocalisedText.Empty;
    public float spinSeconds = 4.5f;
    public int fullTurns = 6;

    /// <summary>Degrees to either side of the slice's centre.</summary>
    public float landingJitter = 12f;

    private DailyRewardsUI? owner;
    /// <summary>
    /// Kept from opening until landing, where the board compares it with the day then on offer.
    /// </summary>
    private int claimDay;
    private int targetSlice;
    private bool spinning;
    private bool landed;
    private bool _isClosing;

    public bool IsOpen => page.ActiveSelf;

    private string SpinLabel => DailyRewardsUI.Text(spinButtonLabel, "SPIN");

    public void Open(DailyRewardsUI? board, int day, int slice)
    {
        owner = board;
        claimDay = day;
        spinning = landed = _isClosing = false;
        // Without slices the inner Max keeps the upper bound at 0, as Clamp throws when it lies
        // below the lower one.
        targetSlice = Math.Clamp(slice, 0, Math.Max(0, slices.Length - 1));
        page.SetActive(true);
        DrawSlices();
        availableText.Text = DailyRewardsUI.Text(spinAvailableText, "1 SPIN AVAILABLE");
        dayInfoText.Text = DayInfo();
        ShowResult(false);
        SetButton(SpinLabel, interactable: true);
        closeButton.Interactable = true;
        // Comes last because it turns the button off again until the entrance is over; Spin counts
        // its angles from a wheel at 0°.
        PlayIntro();
    }

    public void OnSpinPressed()
    {
        if (landed)
        {
            Close();
        }
        else if (!spinning)
        {
            SoundManager.Instance?.PlayButtonSfx();
            StartRoutine(Spin());
        }
    }

    /// <summary>The close button, the back key, and the end of the pop-up.</summary>
    public void Close()
    {
        // A close is refused during a spin, so the page stays up until the claim has been tried.
        // IsOpen holds through the fade, so _isClosing is what stops a second close from starting
        // another.
        if (spinning || !IsOpen || _isClosing)
        {
            return;
        }

        _isClosing = true;
        SoundManager.Instance?.PlayButtonSfx();
        KillTweens();
        spinButton.Interactable = closeButton.Interactable = false;
        pageGroup.TweenOpacity(0f, CloseSeconds).Clock(ClockKind.Real).OnComplete(() =>
        {
            page.SetActive(false);
            // Closed before a spin, the page just gives way to the board, with the day still on
            // offer.
            if (landed)
            {
                owner.Alive()?.AfterClaimPopup();
            }
        });
    }

    public void DrawSlices()
    {
        if (owner == null)
        {
            return;
        }

        // Pairs by position and stops at the shorter list, so views and slices must be in the same
        // order.
        foreach (var (view, slice) in sliceViews.Zip(slices))
        {
            view.Draw(owner, slice.items);
        }
    }

    public string DayInfo() => DailyRewardsUI.Format(dayInfoFormat, "Day {0} Reward", claimDay);

    public void SetButton(string label, bool interactable)
    {
        spinButtonText.Text = label;
        spinButton.Interactable = interactable;
    }

    protected override void OnWake()
    {
        spinButton.Click.Add(OnSpinPressed);
        closeButton.Click.Add(Close);
    }

    // What is written on the slices stays upright, like the cabins of a big wheel.
    protected override void OnLateFrame()
    {
        if (!IsOpen)
        {
            return;
        }

        // The conjugate of a unit rotation is its inverse: a wheel at 30° gives the views -30°.
        // Done late in the frame, after the wheel has been turned.
        var upright = Quaternion.Conjugate(wheel.LocalRotation);
        foreach (var view in sliceViews)
        {
            view.Placement.LocalRotation = upright;
        }
    }

    private IEnumerator Spin()
    {
        spinning = true;
        StopButtonPulse();
        SetButton(SpinLabel, interactable: false);
        closeButton.Interactable = false;
        availableText.Text = DailyRewardsUI.Text(spinUsedText, "NO SPINS LEFT");

        // The entrance has left the wheel at 0°.
        var sliceAngle = 360f / Math.Max(1, slices.Length);
        // The half brings the slice's centre, not its edge, under the pointer. With eight slices,
        // target 2 and no jitter this is 45 * 2.5 - 2160 = -2047.5, which rests at 112.5° after
        // the whole turns. Jitter must stay below half a slice, here 22.5°, or the wheel would
        // stop on a neighbour of the slice that is paid out.
        var end = Chance.Range(-landingJitter, landingJitter) + (sliceAngle * (targetSlice + 0.5f)) - (360f * fullTurns);
        var underPointer = 0f;
        for (var elapsed = 0f; elapsed < spinSeconds;)
        {
            yield return null;
            elapsed += GameClock.RealDelta;
            // Slows down by the fourth power: at half the time 1 - 0.0625, or 93.75% of the way,
            // is done. The clamp keeps a late last frame from turning the wheel back.
            var angle = end * (1f - MathF.Pow(1f - Maths.Clamp01(elapsed / spinSeconds), 4f));
            wheel.LocalEuler = new Vector3(0f, 0f, angle);
            // Floor gives each slice width its own number, also below zero: -50° of 45° slices is
            // -2. Several slices passed in one frame make one tick.
            if (MathF.Floor(angle / sliceAngle) != underPointer)
            {
                underPointer = MathF.Floor(angle / sliceAngle);
                TickPointer();
                PlayTick();
            }
        }

        // The loop's last pass already arrives here; this line matters when spinSeconds is zero
        // and the loop never runs.
        wheel.LocalEuler = new Vector3(0f, 0f, end);
        Land();
    }

    private void Land()
    {
        PlayLanded();
        spinning = false;
        landed = true;
        closeButton.Interactable = true;
        var won = slices.ElementAtOrDefault(targetSlice)?.items ?? [];
        // The board may be gone or the day no longer on offer. Then nothing is granted or
        // announced, and the player can still close the page.
        if (owner.Alive() is not { } board || !board.CompleteSpinClaim(claimDay, won))
        {
            return;
        }

        resultText.Text = DailyRewardsUI.Format(wonFormat, "You won {0}!", board.Summary(won));
        ShowResult(true);
        // The wait outlasts the longest landing punch, 0.5 seconds.
        Tweens.After(PopupDelaySeconds, () => board.claimPopup.Show(board, won, Close), ClockKind.Real).LiveWith(this);
    }

    private void ShowResult(bool shown)
    {
        resultText.Owner.SetActive(shown);
        dayInfoText.Owner.SetActive(!shown);
    }
}
