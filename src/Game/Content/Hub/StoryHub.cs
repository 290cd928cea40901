/*
 * Makes one card for each story that is not marked as coming soon, and starts the story whose card
 * is pressed. `Show` runs `FillAsync`, which makes the cards once and draws their progress both
 * before and after the stories are loaded. A press goes through `PickAsync`, which switches story
 * and, for one without a next day, opens the selection UI. Progress is read anew at every
 * `Refresh`; only the cards are kept.
 */
using Game.Base.Back;
using Game.Base.Saves;
using Game.Content.Stories;
using Game.DayPlay.Days;
using Game.DayPlay.Runner;
using Game.Shell;

namespace Game.Content.Hub;

// Stand-in
/// <summary>The list of stories, with nothing but a card for each that can be played.</summary>
public sealed class StoryHub : Component
{
    public required SceneObject backButton;

    /// <summary>Inactive; the cards become its siblings.</summary>
    public required StoryCard cardTemplate;

    private readonly List<StoryCard> _cards = [];

    private static RuravSelection Stories => ScriptRegistry.Current.ruravSelection;

    public void Show()
    {
        backButton.SetActive(Stories.OpenedFromHome);
        BackButtonManager.Instance?.UnRegister(GoBack);
        if (Stories.OpenedFromHome)
        {
            BackButtonManager.Instance?.Register(GoBack);
        }

        FillAsync().Forget();
    }

    public void GoBack() => Stories.CloseToHome();

    protected override void OnDisabled() => BackButtonManager.Instance?.UnRegister(GoBack);

    /// <summary>
    /// A story whose levels are not loaded counts as not started, which is why `FillAsync`
    /// refreshes again after loading.
    /// </summary>
    private static RuravStatus StatusOf(Rurav rurav) =>
        Stories.ruravSelection_SO?.GetGameSO(rurav).ruravSo?.LevelsData?.IsRuravComplete(LevelManager.SavedDay(rurav))
        ?? RuravStatus.NotStarted;

    private async Task FillAsync()
    {
        if (_cards is [])
        {
            _cards.AddRange(Stories.ruravDetails.Where(story => !story.isComingSoon).Select(AddCard));
        }

        Refresh();
        await Task.WhenAll(_cards.Select(card => Stories.EnsureRuravLoadedAsync(card.Rurav)));
        // The hub may have been destroyed during the wait, and its cards must not be touched then.
        LifeToken.ThrowIfCancellationRequested();
        Refresh();
    }

    private StoryCard AddCard(RuravDetails story)
    {
        var card = Things.Clone(cardTemplate, cardTemplate.Placement.Parent);
        card.Present(story);
        card.button.Click.Add(() => PickAsync(card).Forget());
        card.Owner.SetActive(true);
        return card;
    }

    private void Refresh() => _cards.ForEach(card => card.ShowProgress(StatusOf(card.Rurav), LevelManager.SavedDay(card.Rurav)));

    private async Task PickAsync(StoryCard card)
    {
        if (Stories.IsSwitchingRurav || LevelManager.Current.IsBuilding)
        {
            return;
        }

        var status = StatusOf(card.Rurav);
        var hasRunOut = status is RuravStatus.ComingSoon or RuravStatus.Completed;
        try
        {
            // A story that has run out and is already selected needs no switch; only the selection
            // UI below is opened.
            if (!hasRunOut || card.Rurav != Stories.selectedRurav)
            {
                card.ShowOpening();
                RuravSelection.ReportPlay(card.Rurav);
                await Stories.SelectRuravAsync(card.Rurav);
            }
        }
        finally
        {
            // Replaces the opening caption even when the switch fails, unless the hub is gone by
            // then.
            this.Alive()?.Refresh();
        }

        // A story without a next day has no home screen to go to.
        if (hasRunOut)
        {
            Stories.EnableRuravSelectionUI(status);
        }
    }
}
