/*
 * Shows a list of rewards, plays an entrance and hands control back to the caller through a
 * callback. Show lays out the items and starts PlayIntro, which calls Burst on its way and unlocks
 * the button at its end; Collect then closes the page and runs the callback. The item scale chosen
 * in Show is shared by the layout, the entrance and the reach of the sparkles.
 */
using Game.Base.Sound;

namespace Game.Economy.DailyRewards;

/// <summary>Celebrates what a claim or a spin has given; all of it is granted before this opens. It moves in real time.</summary>
public sealed class DailyRewardsClaimPopup : Component
{
    /// <summary>Seconds between the entrances of two items.</summary>
    private const float ItemStagger = 0.15f;

    public required SceneObject page;
    public required OpacityGroup group;
    public required Placement rays;
    public required Placement glow;
    public required Placement title;

    /// <summary>From the left. Items beyond these are not shown.</summary>
    public DailyRewardClaimItemView[] items = [];

    public float itemSpacing = 320f;

    /// <summary>The scale of one item, of two, of three.</summary>
    public float[] sizeByCount = [1.6f, 1.25f, 1f];

    public Picture[] sparkles = [];
    public required Button collectButton;
    public required Label collectText;
    public LocalisedText collectLabel = LocalisedText.Empty;
    public float raysDegreesPerSecond = 18f;

    private Action? onClosed;
    private Tween? intro;
    /// <summary>
    /// Set by Show from the number of items; PlayIntro and Burst rely on it.
    /// </summary>
    private float itemScale = 1f;
    private float _raysAngle;

    public bool IsOpen => page.ActiveSelf;

    /// <param name="closed">Runs once, when the player collects.</param>
    public void Show(DailyRewardsUI? owner, IEnumerable<DailyRewardItem>? rewards, Action? closed)
    {
        onClosed = closed;
        // An entrance still running from an earlier Show would unlock the button too soon when it
        // completes.
        intro?.Kill();
        // Wheel spins are dropped before the cut to the number of views, so they don't use up a
        // place.
        var shown = (rewards ?? []).Where(item => item.type != DailyRewardType.SpinWheel).Take(items.Length).ToList();
        var count = shown.Count;
        // No items, or more than the table has entries for, leave the scale at 1.
        itemScale = count >= 1 && count <= sizeByCount.Length ? sizeByCount[count - 1] : 1f;
        foreach (var (index, view) in items.Index())
        {
            view.Owner.SetActive(index < count);
            if (index < count)
            {
                var item = shown[index];
                // Centres the row on 0. Two items at scale 1.25 and spacing 320 stand at -200 and
                // 200; three at scale 1 stand at -320, 0 and 320.
                view.Draw(item, owner?.Label(item) ?? item.type.ToString(), itemScale * itemSpacing * (index + ((1 - count) / 2f)));
            }
        }

        collectText.Text = DailyRewardsUI.Text(collectLabel, "COLLECT");
        // Locked until the entrance has completed.
        collectButton.Interactable = false;
        page.SetActive(true);
        SoundManager.Instance?.PlaySFX("dialoguePopupSfx");
        PlayIntro(count);
    }

    /// <summary>The button, and the back key.</summary>
    public void Collect()
    {
        SoundManager.Instance?.PlayButtonSfx();
        intro?.Kill();
        page.SetActive(false);
        // Taken out of the field before it runs, so the callback may call Show again without its
        // new callback being wiped, and a second Collect finds nothing to run.
        var closed = onClosed;
        onClosed = null;
        closed?.Invoke();
    }

    public void PlayIntro(int count)
    {
        // The starting values have to be in place before the tweens, which give only where each
        // movement ends.
        group.Opacity = 0f;
        rays.LocalScale = new Vector3(0.3f);
        glow.LocalScale = new Vector3(0.5f);
        title.LocalScale = collectButton.Placement.LocalScale = Vector3.Zero;
        Array.ForEach(sparkles, static sparkle => sparkle.Owner.SetActive(false));

        // The button waits for the items: with three of them it starts to grow at 0.55 + 0.45 = 1
        // second.
        var chain = Tweens.Chain()
            .At(0f, group.TweenOpacity(1f, 0.2f))
            .At(0f, rays.TweenScale(1f, 0.6f).Ease(Ease.OutBack))
            .At(0f, glow.TweenScale(1f, 0.5f))
            .At(0.1f, title.TweenScale(1f, 0.45f).Ease(Ease.OutBack))
            .At(0.35f, Burst)
            .At(0.55f + (ItemStagger * count), collectButton.Placement.TweenScale(1f, 0.35f).Ease(Ease.OutBack));
        foreach (var (index, view) in items.Take(count).Index())
        {
            view.Placement.LocalScale = Vector3.Zero;
            // Growing takes 0.45 seconds from 0.3, so the punch below, at 0.75, starts just as its
            // item reaches full size.
            chain.At(0.3f + (ItemStagger * index), view.Placement.TweenScale(itemScale, 0.45f).Ease(Ease.OutBack, 2.2f));
            chain.At(0.75f + (ItemStagger * index), view.Placement.PunchScale(new Vector3(0.08f), 0.3f, vibrato: 6, elasticity: 0.6f));
        }

        intro = chain.Clock(ClockKind.Real).LiveWith(this).OnComplete(() => collectButton.Interactable = true);
    }

    /// <summary>Throws the sparkles from the items' row, evenly all round but for some chance.</summary>
    public void Burst()
    {
        var start = new Vector2(0f, items is [var first, ..] ? first.root.AnchoredPosition.Y : 0f);
        foreach (var (index, sparkle) in sparkles.Index())
        {
            // Twelve sparkles would stand 30 degrees apart, each up to 12 degrees off its place.
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians((360f / sparkles.Length * index) + Chance.Range(-12f, 12f)));
            // Larger items push the sparkles further out: one item at scale 1.6 multiplies the
            // distance by 1.44, while three at scale 1 leave it as drawn.
            var distance = Chance.Range(300f, 560f) * Math.Max(1f, itemScale * 0.9f);
            var seconds = Chance.Range(0.7f, 1.1f);
            sparkle.Owner.SetActive(true);
            sparkle.Colour = Colour.White;
            sparkle.Rect.AnchoredPosition = start;
            sparkle.Placement.LocalScale = new Vector3(Chance.Range(0.5f, 1.2f));
            // Angle 0 points straight up and growing angles turn anticlockwise, because of the
            // negative sine.
            Tweens.Chain()
                .Then(sparkle.Rect.TweenAnchoredPosition(start + (new Vector2(-sin, cos) * distance), seconds).Ease(Ease.OutCubic))
                .Beside(sparkle.Placement.TweenLocalRotation(new Vector3(0f, 0f, Chance.Range(-180f, 180f)), seconds))
                .Beside(sparkle.TweenOpacity(0f, seconds).Ease(Ease.InQuad))
                .Clock(ClockKind.Real);
        }
    }

    protected override void OnWake() => collectButton.Click.Add(Collect);

    protected override void OnFrame()
    {
        if (IsOpen)
        {
            // The remainder keeps the angle small however long the page stays open. At 18 degrees
            // per second a full turn takes 20 seconds.
            _raysAngle = (_raysAngle - (raysDegreesPerSecond * GameClock.RealDelta)) % 360f;
            rays.LocalEuler = new Vector3(0f, 0f, _raysAngle);
        }
    }
}
