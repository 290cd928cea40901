/*
 * Shows one story's texts, picture and progress in a panel, and offers the one step that fits the
 * player's position. SetupScreen evaluates the story, picks one of five offers and wires the
 * buttons; pressing one closes the panel and then hands the story back to the RuravSelection that
 * was passed in. The length of the story comes from its loaded levels or, failing that, from the
 * length remembered in the preferences.
 */
using Game.Base.Saves;
using Game.Base.Sound;
using Game.Content.Stories;
using Game.DayPlay.Days;

namespace Game.Content.Hub;

/// <summary>What one story is about, and how far the player has come in it. A panel is set up once, and destroyed when it closes.</summary>
public sealed class RuravDetailV2 : Component
{
    public required Picture ruravImage;
    public required Label ruravTitle;
    public required Label description;
    public required Label subTitle;
    public required Button playButton;
    public required Button resumeButton;
    public required Button playAgainButton;
    public required SceneObject playButtonObj;
    public required SceneObject resumeButtonObj;
    public required SceneObject playAgainButtonObj;
    public required SceneObject comingSoonObj;
    public required Picture progressImage;
    public required SceneObject fillBarObj;

    /// <summary>Says that more days will come.</summary>
    public required SceneObject comingSoonContentPropnodeBtn;

    public required SceneObject newTagObject;

    private RuravSelection? ruravSelection;

    public RuravDetails? GetRuravDetails { get; private set; }

    /// <summary>
    /// None until SetupScreen has run, so the members that use it need no null check.
    /// </summary>
    private Rurav Story => GetRuravDetails?.rurav ?? Rurav.None;

    public static int GetCurrentDay(Rurav rurav) => LifeChapterAccess.CurrentDay(rurav);

    public void SetupScreen(RuravSelection selection, RuravDetails story)
    {
        ruravSelection = selection;
        GetRuravDetails = story;
        ruravImage.Sprite = story.ruravSprite ?? ruravImage.Sprite;
        ruravTitle.Text = story.ruravTitle_localized.Get();
        description.Text = story.ruravDescription_localized.Get();
        subTitle.Text = story.ruravSubTitle_localized.Get();

        var (state, day, completed) = LifeChapterAccess.Evaluate(story);
        var isPlayable = state == LifeChapterAccess.State.Playable;
        var offered = isPlayable ? OfferAt(day, completed) : comingSoonObj;
        SceneObject[] offers = [playButtonObj, resumeButtonObj, playAgainButtonObj, comingSoonObj, comingSoonContentPropnodeBtn];
        foreach (var offer in offers)
        {
            offer.SetActive(offer == offered);
        }

        // An unfinished story on its first day has no progress to show.
        SetActiveFillBar(isPlayable && (completed || day >= 2));
        if (isPlayable)
        {
            // Handlers are only added here, never removed, so a second setup of the same panel
            // would run each choice twice.
            playButton.Click.Add(Select);
            resumeButton.Click.Add(Select);
            playAgainButton.Click.Add(() => LeaveFor(selection.ReplayRurav));
        }

        if (isPlayable && !completed)
        {
            SetRuravTag();
        }
    }

    public void Select() => LeaveFor(story => ruravSelection.Alive()?.SelectRurav(story));

    public void Close()
    {
        Owner.SetActive(false);
        Things.Destroy(Owner);
    }

    public void SetActiveFillBar(bool on)
    {
        // A total of 0 means that the length is unknown; the bar is then hidden, which also avoids
        // dividing by zero. Day 3 of 12 fills a quarter.
        var total = on ? TotalLevels() : 0;
        fillBarObj.SetActive(total > 0);
        if (total > 0)
        {
            progressImage.FillAmount = (float)GetCurrentDay(Story) / total;
        }
    }

    public Levels_SO? LoadedLevels() => ruravSelection.Alive()?.LoadedStory(Story)?.LevelsData;

    /// <summary>
    /// Also stores the length in the preferences when the levels are loaded.
    /// </summary>
    public int TotalLevels() => LifeChapterAccess.TotalLevels(Story, LoadedLevels());

    public void SetRuravTag() => newTagObject.SetActive(GetRuravDetails is { isRuravNew: true });

    /// <summary>
    /// The first match wins. With 10 days, a finished story on day 10 offers a replay and on day 4
    /// a resume; an unfinished one offers play on day 1, even where its length is still unknown.
    /// </summary>
    private SceneObject OfferAt(int day, bool completed)
    {
        var total = TotalLevels();
        return completed ? (total >= 1 && day == total ? playAgainButtonObj : resumeButtonObj)
            : day < 2 ? playButtonObj
            : LifeChapterAccess.AtRuravEnd(LoadedLevels(), day, total) ? comingSoonContentPropnodeBtn
            : resumeButtonObj;
    }

    private void LeaveFor(Action<RuravDetails> next)
    {
        SoundManager.Instance?.PlayButtonSfx();
        // The panel closes before the next step starts; the story is still readable afterwards
        // because it is held in a property of this object.
        Close();
        if (GetRuravDetails is { } story)
        {
            next(story);
        }
    }
}
