using Game.Base.Panels;
using Game.DayPlay.Chat;
using Game.DayPlay.Runner;

namespace Game.DayPlay.Stats;

/// <summary>The chapter's number and title, which lie over the stage for a moment when the dialogue announces a new day.</summary>
[Needs(typeof(UIDialogueElement))]
public sealed class DayScreenTransitions : Component
{
    /// <summary>The title waits this far above its window's top edge, and comes to rest as far below it.</summary>
    private const float TitleOffset = 66f;

    private const float DelaySeconds = 1f;
    private const float SlideSeconds = 2f;
    private const float StaySeconds = 1f;

    public required Label DayText;
    public required Label chapterDescriptionText;

    /// <summary>Takes the day's number.</summary>
    public required LocalisedText caption;

    /// <summary>What stands in the card's place the rest of the day.</summary>
    public OpacityGroup? givesWay;

    public int currentDay { get; private set; }

    private UIDialogueElement Panel => Owner.Require<UIDialogueElement>();

    public void TextGameUIController_OnDayChange(int day)
    {
        if (day == currentDay)
        {
            return;
        }

        currentDay = day;
        Panel.Show();
        PlayTween();
    }

    public void PlayTween()
    {
        Tweens.Kill(this);
        chapterDescriptionText.Rect.TweenAnchoredY(-TitleOffset, SlideSeconds).Delay(DelaySeconds).Ease(Ease.OutBack).Id(this)
            .OnComplete(() => Tweens.After(StaySeconds, Hide).Id(this).LiveWith(this));
        WriteTexts(Locales.Selected);
    }

    public void Hide()
    {
        Tweens.Kill(this);
        chapterDescriptionText.Rect.TweenAnchoredY(TitleOffset, Panel.fadeDuration).Ease(Ease.InCubic).Clock(ClockKind.Real);
        Panel.Hide();
    }

    protected override void OnEnabled()
    {
        TextGameUIController.OnDayChange += TextGameUIController_OnDayChange;
        Locales.SelectedChanged += WriteTexts;
    }

    protected override void OnLateFrame() => givesWay.Alive()?.Opacity = 1f - Panel.canvasGroup.Opacity;

    protected override void OnDisabled()
    {
        TextGameUIController.OnDayChange -= TextGameUIController_OnDayChange;
        Locales.SelectedChanged -= WriteTexts;
    }

    // A day file has its description in English only; the day's record has the translations.
    private void WriteTexts(Locale locale)
    {
        DayText.Text = caption.Get(currentDay);
        chapterDescriptionText.Text = locale.Code == Locales.English
            ? Dialogue.Master.GetConversation(Dialogue.LastConversationTitle)?.Description ?? ""
            : LevelManager.Current.GetCurrentTitle();
    }
}
