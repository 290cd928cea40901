/*
 * Shows the key count beside the chat: a fill, a text, a chest picture and a badge when full. The
 * manager hands itself over through SetManager, then slides the widget in, and once the gain has
 * landed calls UpdateUI, PumpEffect and HideSideUI in that order. The widget keeps no count of its
 * own, so it shows a change only at the next UpdateUI. A stored flag limits the automatic hint to
 * the first showing.
 */
using Engine.Particles;
using Game.Base.Saves;
using Game.DayPlay.Runner;
using Game.Localisation;

namespace Game.Economy.Treasure;

/// <summary>The meter's widget, at the right edge above the chat. It moves in game time.</summary>
public sealed class TreasureSideUI : Component
{
    public const string TREASURE_FTUE_KEY = "treasureFTUE";

    private const float InX = -25f;
    private const float OutX = 220f;
    private const float SlideSeconds = 0.5f;
    private const float QuickSeconds = 0.1f;
    private const float StaySeconds = 3f;
    private const float HintSeconds = 2.9f;
    private const float PumpScale = 2f;

    /// <summary>
    /// English has no entry; SetFullLabel passes "FULL" for languages missing here.
    /// </summary>
    private static readonly IReadOnlyDictionary<string, string> FullLabel = new Dictionary<string, string>
    {
        ["ar"] = "ممتلئ",
        ["de"] = "VOLL",
        ["es"] = "LLENO",
        ["fil"] = "PUNO",
        ["fr"] = "PLEIN",
        ["hi"] = "भरा",
        ["id"] = "PENUH",
        ["it"] = "PIENO",
        ["ja"] = "満タン",
        ["ko"] = "가득",
        ["nl"] = "VOL",
        ["pl"] = "PEŁNY",
        ["pt"] = "CHEIO",
        ["ru"] = "ПОЛНО",
        ["th"] = "เต็ม",
        ["tr"] = "DOLU",
        ["vi"] = "ĐẦY",
        ["zh"] = "已满",
        ["zh-Hant"] = "已滿",
    };

    public required Picture treasureImage;
    public required Picture fillImage;
    public required Label amountText;
    public required UiRect rectTransform;
    public required ParticleEmitter uIParticle;
    public required Sprite treasureCloseSprite;
    public required Sprite treasureOpenSprite;

    /// <summary>The badge of a full meter.</summary>
    public required SceneObject notificationIcon;

    /// <summary>Says what the keys are.</summary>
    public required SceneObject treasureFTUE;

    private TreasureManager? treasureManager;

    /// <summary>The pending slide-out. A new choice does not call it off.</summary>
    public Tween? hideUITween { get; private set; }

    public void SetManager(TreasureManager manager) => treasureManager = manager;

    public void ShowSideUI()
    {
        rectTransform.TweenAnchoredX(InX, SlideSeconds);
        ShowFTUE();
    }

    /// <summary>
    /// The slide starts 3 seconds after the call and takes half a second more.
    /// </summary>
    public void HideSideUI() =>
        hideUITween = Tweens.After(StaySeconds, () => rectTransform.TweenAnchoredX(OutX, SlideSeconds)).LiveWith(this);

    public void HideSideUIDebug()
    {
        // Ends a slide still running on the widget, so it can't pull against this one.
        Tweens.Kill(rectTransform);
        rectTransform.TweenAnchoredX(OutX, QuickSeconds);
    }

    public void ShowFTUE()
    {
        if (PlayerPrefsTracked.GetInt(TREASURE_FTUE_KEY) == 0)
        {
            PlayerPrefsTracked.SetInt(TREASURE_FTUE_KEY, 1);
            ShowHint();
        }
    }

    /// <summary>A tap on the widget: the stage holds still while the hint is shown again.</summary>
    public void Explain()
    {
        // While the hint is visible a further tap does nothing, so pauses and resumes don't stack
        // up. Without a live day there is nothing to pause.
        if (treasureFTUE.ActiveSelf || LevelManager.Instance?.currentDay.Alive() is not { } day)
        {
            return;
        }

        day.PauseByTreasureBtn();
        ShowHint();
        Tweens.After(HintSeconds, Resume).LiveWith(day);

        void Resume()
        {
            // If the day reads as paused or is switched off when the hint ends, it isn't started
            // again.
            if (!day.isPaused && day.Owner.ActiveInTree)
            {
                day.ResumeDirector();
            }
        }
    }

    public void UpdateUI()
    {
        // Nothing is drawn until SetManager has given the widget its data.
        if (treasureManager.Alive()?.treasureData is not { } keys)
        {
            return;
        }

        fillImage.FillAmount = keys.GetProgress();
        amountText.Text = keys.GetText();
        treasureImage.Sprite = keys.IsFull ? treasureOpenSprite : treasureCloseSprite;
        notificationIcon.SetActive(keys.IsFull);
        if (keys.IsFull)
        {
            SetFullLabel();
        }
    }

    public void PumpEffect()
    {
        var chest = treasureImage.Placement;
        Tweens.Kill(chest);
        // A pump cut short leaves the chest enlarged, so each starts from scale 1: up to 2 in 0.1
        // seconds and back in another 0.1.
        chest.LocalScale = Vector3.One;
        chest.TweenScale(PumpScale, QuickSeconds).Ease(Ease.InOutQuad).Loops(2, Loop.BackAndForth);
        uIParticle.Play();
    }

    /// <summary>
    /// The label sits under the badge, which is inactive unless the meter is full, so the search
    /// includes inactive objects.
    /// </summary>
    public void SetFullLabel() =>
        InlineLocalizer.Write(notificationIcon.InChildren<Label>(inactive: true), InlineLocalizer.Pick(FullLabel, "FULL"));

    protected override void OnEnabled() => Locales.SelectedChanged += OnLocaleChanged;

    protected override void OnDisabled() => Locales.SelectedChanged -= OnLocaleChanged;

    private void OnLocaleChanged(Locale locale) => SetFullLabel();

    private void ShowHint()
    {
        treasureFTUE.SetActive(true);
        Tweens.After(HintSeconds, () => treasureFTUE.SetActive(false)).LiveWith(this);
    }
}
