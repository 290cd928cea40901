/*
 * Follows the dialogue through events and turns them into the day's label and a fill bar. Points
 * from OnDayProgress join a running total, which is divided by the day's maximum and tweened into
 * the bar. A new number from OnDayChange empties the bar, saves the cleared values and makes the
 * label hop, while OnDayStart only empties the bar and writes the label. Completing the day blanks
 * the label, and the language handler takes that blank text as a sign to leave it alone.
 */
using Game.Base.Saves;
using Game.Cutscenes;
using Game.DayPlay.Chat;
using Game.DayPlay.DayEnd;
using Game.Shell;

namespace Game.DayPlay.Stats;

/// <summary>The bar above the stage: which day it is, and how much of it has been read.</summary>
public sealed class DayProgressUIE : Component
{
    /// <summary>
    /// Saved through PlayerPrefsTracked, not RuravPlayerPrefs, so the stories share one set of
    /// these values.
    /// </summary>
    private const string CURRENT_DAY_KEY = "CURRENT_DAY";
    private const string CURRENT_PROGRESS_KEY = "CURRENT_PROGRESS";
    private const string PROGRESS_MAX_KEY = "PROGRESS_MAX";
    private const string PROGRESS_KEY = "PROGRESS";
    private const string NewDayAnimation = "dayGraphicAnimation";
    private const float StepSeconds = 0.2f;

    public required Label dayText;
    public required Picture fillImage;

    /// <summary>Takes the day's number.</summary>
    public required LocalisedText caption;

    /// <summary>From 0 to 1.</summary>
    public float progress { get; private set; }

    /// <summary>The progress points of the lines shown so far.</summary>
    public float currentProgress { get; private set; }

    public float progressMax { get; private set; }

    public int currentDay { get; private set; } = 1;

    public void UpdateProgress(int points)
    {
        // Points that arrive before the dialogue is ready are dropped, not kept for later.
        if (!Dialogue.IsReady)
        {
            return;
        }

        currentProgress += points;
        WriteDay();
        progressMax = PointsOfTheDay();
        // With 12 points read and 3 more of 60, the bar goes to 15 / 60 = 0.25. A maximum of 0
        // gives an empty bar instead of a division by zero.
        progress = progressMax > 0f ? currentProgress / progressMax : 0f;
        FillTo(progress, StepSeconds);
    }

    public void TextGameUIController_OnDayChange(int day)
    {
        // The same number again only rewrites the label, so points already read stay counted.
        if (day == currentDay)
        {
            WriteDay();
            return;
        }

        ResetProgress();
        currentDay = day;
        WriteDay();
        PlayAnim();
    }

    public void DayCompleteHandler_OnDayComplete() => dayText.Text = "";

    public void ResetProgress()
    {
        Empty();
        progressMax = PointsOfTheDay();
        SaveProgressData();
    }

    public void SaveProgressData()
    {
        PlayerPrefsTracked.SetInt(CURRENT_DAY_KEY, currentDay);
        PlayerPrefsTracked.SetFloat(CURRENT_PROGRESS_KEY, currentProgress);
        PlayerPrefsTracked.SetFloat(PROGRESS_MAX_KEY, progressMax);
        PlayerPrefsTracked.SetFloat(PROGRESS_KEY, progress);
        PlayerPrefsTracked.Save();
    }

    public void LoadProgressData()
    {
        if (PlayerPrefsTracked.HasKey(CURRENT_DAY_KEY))
        {
            currentDay = PlayerPrefsTracked.GetInt(CURRENT_DAY_KEY);
            WriteDay();
        }

        // The day's points are asked for only if the last conversation exists. They stand in for a
        // missing key; without a conversation the maximum in memory does.
        var hasConversation = Dialogue.Master.GetConversation(Dialogue.LastConversationTitle) is not null;
        currentProgress = PlayerPrefsTracked.GetFloat(CURRENT_PROGRESS_KEY, currentProgress);
        progressMax = PlayerPrefsTracked.GetFloat(PROGRESS_MAX_KEY, hasConversation ? PointsOfTheDay() : progressMax);
        if (PlayerPrefsTracked.HasKey(PROGRESS_KEY))
        {
            progress = PlayerPrefsTracked.GetFloat(PROGRESS_KEY);
            FillAtOnce();
        }
    }

    public void FillProgressx()
    {
        currentProgress = 1f;
        FillTo(1f, seconds: 1f);
    }

    public void PlayAnim()
    {
        // A hop still running is stopped first, or both would set the label's scale.
        Tweens.Kill(NewDayAnimation);
        dayText.Placement.LocalScale = new Vector3(1.4f);
        dayText.Placement.TweenScale(1f, 0.5f).Ease(Ease.OutBack).Id(NewDayAnimation);
    }

    protected override void OnEnabled()
    {
        TextGameUIController.OnDayProgress += UpdateProgress;
        TextGameUIController.OnDayChange += TextGameUIController_OnDayChange;
        DayCompleteHandler.OnDayComplete += DayCompleteHandler_OnDayComplete;
        Locales.SelectedChanged += OnLocaleChanged;
        CutSceneEventHandler.OnDayStart += StartOver;
    }

    protected override void OnDisabled()
    {
        // Mirrors OnEnabled one for one; a handler left behind would still run while the component
        // is disabled, and be added twice on the next enabling.
        TextGameUIController.OnDayProgress -= UpdateProgress;
        TextGameUIController.OnDayChange -= TextGameUIController_OnDayChange;
        DayCompleteHandler.OnDayComplete -= DayCompleteHandler_OnDayComplete;
        Locales.SelectedChanged -= OnLocaleChanged;
        CutSceneEventHandler.OnDayStart -= StartOver;
    }

    private static int PointsOfTheDay() => ScriptRegistry.Current.textGameController.GetDayMaxProgression();

    private void WriteDay() => dayText.Text = caption.Get(currentDay);

    private void OnLocaleChanged(Locale locale)
    {
        if (dayText.Text is not "")
        {
            WriteDay();
        }
    }

    // Day 1, and a day that is played again, announce no new number; their bar begins empty and labelled all the same.
    private void StartOver()
    {
        Empty();
        // Reads the saved day and leaves currentDay alone, so a later OnDayChange is still
        // compared with the last announced number.
        dayText.Text = caption.Get(RuravPlayerPrefs.SelectedRurav.SavedDay());
    }

    private void Empty()
    {
        progress = 0f;
        currentProgress = 0f;
        FillAtOnce();
    }

    private void FillAtOnce()
    {
        // A tween still running would overwrite the amount set here.
        Tweens.Kill(fillImage);
        fillImage.FillAmount = progress;
    }

    private void FillTo(float amount, float seconds)
    {
        Tweens.Kill(fillImage);
        fillImage.TweenFill(amount, seconds);
    }
}
