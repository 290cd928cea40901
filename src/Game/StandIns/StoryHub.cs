/*
 * Lists the playable stories as cards and passes the player's pick to the shared story selection.
 * Showing the hub draws the cards with the progress known so far, waits until each story is
 * loaded, then draws them again. A tap reads the story's status, switches to that story where
 * needed, and opens the dialog for a story that has run out of days. Card and dialog take their
 * words from the same "Stories" texts, and closing the dialog goes back through the story
 * selection.
 */
namespace Game.StandIns;

public sealed class ChapterScreen : Component;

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
        // Taken off first, so that showing the hub twice without disabling it between does not
        // register the handler twice. Opened from elsewhere than home, the hub leaves the back key
        // alone.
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
    /// Any missing link on the way to the level data, such as a story not loaded yet, reads as
    /// NotStarted. That is why the cards are drawn again after loading.
    /// </summary>
    private static RuravStatus StatusOf(Rurav rurav) =>
        Stories.ruravSelection_SO?.GetGameSO(rurav).ruravSo?.LevelsData?.IsRuravComplete(LevelManager.SavedDay(rurav))
        ?? RuravStatus.NotStarted;

    private async Task FillAsync()
    {
        // Cards are made once and reused at later shows. Stories marked as coming soon get none.
        if (_cards is [])
        {
            _cards.AddRange(Stories.ruravDetails.Where(story => !story.isComingSoon).Select(AddCard));
        }

        Refresh();
        await Task.WhenAll(_cards.Select(card => Stories.EnsureRuravLoadedAsync(card.Rurav)));
        // The wait may outlast the hub; a cancelled token then ends the method here, before the
        // cards are touched again.
        LifeToken.ThrowIfCancellationRequested();
        Refresh();
    }

    /// <summary>
    /// The clone is filled and its click bound while it is still inactive like its template, and
    /// only then shown.
    /// </summary>
    private StoryCard AddCard(RuravDetails story)
    {
        var card = Things.Clone(cardTemplate, cardTemplate.Placement.Parent);
        card.Present(story);
        card.button.Click.Add(() => PickAsync(card).Forget());
        card.Owner.SetActive(true);
        return card;
    }

    private void Refresh() => _cards.ForEach(card => card.ShowProgress(StatusOf(card.Rurav), LevelManager.SavedDay(card.Rurav)));

    /// <summary>
    /// Ignores a tap while a story is being switched or a day is being built. The status is read
    /// before the switch and decides both steps: a Started story is only selected, a Completed one
    /// that is not selected is selected and then gets the dialog, and a Completed one already
    /// selected goes straight to the dialog.
    /// </summary>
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
            if (!hasRunOut || card.Rurav != Stories.selectedRurav)
            {
                card.ShowOpening();
                await Stories.SelectRuravAsync(card.Rurav);
            }
        }
        finally
        {
            // Runs after a failed switch too, so that the card does not keep its "opening"
            // caption. The hub itself may be gone by then.
            this.Alive()?.Refresh();
        }

        // A story without a next day has no home screen to go to.
        if (hasRunOut)
        {
            Stories.EnableRuravSelectionUI(status);
        }
    }
}

/// <summary>One story of the <see cref="StoryHub"/>. Its button says where the player stands in it.</summary>
public sealed class StoryCard : Component
{
    public required Picture cover;
    public required LocalisedLabel role;
    public required LocalisedLabel title;
    public required LocalisedLabel line;
    public required Button button;
    public required LocalisedLabel caption;

    /// <summary>The button of a story not yet begun, of one under way, and of one that has run out of days.</summary>
    public required Look fresh;

    public required Look underWay;
    public required Look runOut;

    /// <summary>
    /// Set by Present; the hub looks up the card's status and saved day by it.
    /// </summary>
    public Rurav Rurav { get; private set; }

    public void Present(RuravDetails story)
    {
        (Rurav, Owner.Name) = (story.rurav, $"Card {story.rurav}");
        cover.Sprite = story.lifeChapterCardSprite;
        role.Text = Text(story.lifeChapterRole == LifeChapterRole.SideRurav ? "side_story" : "main_story");
        (title.Text, line.Text) = (story.ruravTitle_localized, story.ruravSubTitle_localized);
    }

    /// <summary>
    /// Chooses colours and caption from the status; any status not named here counts as finished.
    /// The tuple assigns from left to right, so the day is in place as an argument before the
    /// caption's text changes.
    /// </summary>
    public void ShowProgress(RuravStatus status, int day)
    {
        var (look, key) = status switch
        {
            RuravStatus.NotStarted => (fresh, "play"),
            RuravStatus.Started => (underWay, "continue"),
            RuravStatus.ComingSoon => (runOut, "more_days"),
            _ => (runOut, "finished"),
        };
        (caption.Arguments, caption.Text) = ([day], Text(key));
        var face = button.Owner.Require<Picture>();
        (face.Face, face.Lip) = (look.face, look.lip);
        // The button's own picture is left out, or it would lose the face colour just given to it.
        button.Owner.AllInChildren<Graphic>().Where(graphic => graphic != face).ToList().ForEach(graphic => graphic.Colour = look.ink);
    }

    /// <summary>
    /// Holds only until the next ShowProgress, which writes the caption anew.
    /// </summary>
    public void ShowOpening() => caption.Text = Text("opening");

    private static LocalisedText Text(string key) => new("Stories", key);

    /// <summary>The colours of the button.</summary>
    public sealed class Look
    {
        public Colour face;
        public Band lip;
        public Colour ink;
    }
}

/// <summary>Stands over the list of stories when the selected one has run out of days, and offers to start it over.</summary>
public sealed class ComingSoonScreen : Component
{
    public required SceneObject dialog;
    public required LocalisedLabel title;
    public required LocalisedLabel about;

    /// <summary>The dialog's two pages: the news, and the question before starting over.</summary>
    public required SceneObject news;

    public required SceneObject question;

    public void Show(RuravStatus status)
    {
        var key = status == RuravStatus.Completed ? "finished" : "more_days";
        (title.Text, about.Text) = (new("Stories", key), new("Stories", key + "_about"));
        ShowDailogueElement(true);
    }

    /// <summary>
    /// Goes back to the news page whether opening or closing, so the dialog never reopens on the
    /// question.
    /// </summary>
    public void ShowDailogueElement(bool show)
    {
        AskToStartOver(false);
        dialog.SetActive(show);
        BackButtonManager.Instance?.UnRegister(Close);
        if (show)
        {
            BackButtonManager.Instance?.Register(Close);
        }
    }

    /// <summary>
    /// Keeps exactly one of the two pages active.
    /// </summary>
    public void AskToStartOver(bool ask)
    {
        news.SetActive(!ask);
        question.SetActive(ask);
    }

    public void Close()
    {
        ShowDailogueElement(false);
        ScriptRegistry.Current.ruravSelection.EnableRuravSelectionUI();
    }
}
