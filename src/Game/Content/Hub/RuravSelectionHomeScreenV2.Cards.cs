/*
 * Builds the cards of the story list and decides what each button does. SetUpScreen removes the
 * old cards, groups the stories by role and adds new ones from top to bottom: the unfinished main
 * story, part two, the side stories in rows of two, and last the main story once it is finished.
 * AddCard and AddCompletedRow both clone a template through NewCard, then fill it and set its
 * button from the player's saved day and the story's length. A missing template leaves out its
 * cards, except that part two can borrow the hero template.
 */
using Game.Content.Stories;
using static Game.Content.Hub.LifeChapterCard;
using static Game.Content.Hub.LifeChapterText;

namespace Game.Content.Hub;

// Which cards the list holds, and what each one's button does.
public sealed partial class RuravSelectionHomeScreenV2
{
    /// <summary>
    /// Used when the size that was found has no height. The template's size is consulted only if
    /// the story has no card picture.
    /// </summary>
    private const float DefaultCardAspect = 0.68f;

    /// <summary>A column as high as its content.</summary>
    public required UiRect contentHolder;

    public LifeChapterCard? heroCardPrefab;
    public LifeChapterCard? part2CardPrefab;

    /// <summary>A side card with the proportions of its picture. Without it there are no side cards of either kind.</summary>
    public LifeChapterCard? sideCardPrefab;

    /// <summary>A side card of <see cref="sideCardOpenAspect"/>. When it is set, all are of this kind.</summary>
    public LifeChapterCard? sideCardOpenPrefab;

    public LifeChapterCard? completedRowPrefab;
    public SceneObject? sectionHeaderPrefab;
    public float sideCardOpenAspect = 0.62f;
    public float sideRowSpacing = 28f;

    /// <summary>Shortens the rows of <see cref="sideCardPrefab"/>.</summary>
    public float compactRowHeight = 0.845f;

    public void SetUpScreen(RuravSelection selection)
    {
        ruravSelection = selection;
        isRebuilding = true;
        try
        {
            // Runs from the last child to the first, so removing one does not shift those still to
            // come.
            foreach (var old in contentHolder.Placement.Children.Reverse())
            {
                // Switched off first, so that an old card can't show beside the new ones even if
                // its destruction takes effect later.
                old.Owner.SetActive(false);
                Things.Destroy(old.Owner);
            }

            // The lookup keeps the stories' order within a role, and yields an empty sequence for
            // a role that no story has.
            AddCards(selection.ruravDetails.ToLookup(story => story.lifeChapterRole));
        }
        finally
        {
            // In a finally block, so that an exception while building can't leave the flag set.
            isRebuilding = false;
        }
    }

    /// <summary>Width over height of a story's card of <see cref="sideCardPrefab"/>.</summary>
    public float CardAspect(RuravDetails story) =>
        (story.lifeChapterCardSprite?.Size ?? sideCardPrefab.Alive()?.Owner.Require<UiRect>().SizeDelta) is { Y: > 0f } size
            ? size.X / size.Y
            : DefaultCardAspect;

    private void AddCards(ILookup<LifeChapterRole, RuravDetails> stories)
    {
        var main = stories[LifeChapterRole.MainRurav].FirstOrDefault();
        var isMainDone = main != null && LifeChapterAccess.IsCompleted(main.rurav);
        // The label's own localisation is turned off before the text is set from code, so that the
        // two don't compete.
        screenTitle.Alive()?.Owner.Get<LocalisedLabel>()?.On = false;
        Set(screenTitle, Get("lc_title"));
        Set(stateCaption, Get(isMainDone ? "lc_caption_complete" : "lc_caption_early"));
        if (main != null && !isMainDone && heroCardPrefab != null)
        {
            AddCard(main, heroCardPrefab, contentHolder.Placement);
        }

        // Alive turns a destroyed template into null, which lets the fallback to the hero template
        // work.
        if (stories[LifeChapterRole.MainRuravPart2].FirstOrDefault() is { } part2
            && (part2CardPrefab.Alive() ?? heroCardPrefab) is { } template)
        {
            AddCard(part2, template, contentHolder.Placement);
        }

        if (stories.Contains(LifeChapterRole.SideRurav))
        {
            AddSideSection(stories[LifeChapterRole.SideRurav]);
        }

        if (main != null && isMainDone && completedRowPrefab != null)
        {
            AddCompletedRow(main, completedRowPrefab);
        }
    }

    private void AddSideSection(IEnumerable<RuravDetails> stories)
    {
        if (sectionHeaderPrefab != null)
        {
            Set(FindText(Things.Clone(sectionHeaderPrefab, contentHolder.Placement), "Title"), Get("lc_explore_title"));
        }

        if (sideCardPrefab == null)
        {
            return;
        }

        // Five stories make rows of two, two and one.
        foreach (var pair in stories.Chunk(2))
        {
            // In a row with one story, the last entry is that same story, so the empty half gets
            // the same aspect as the card.
            float[] aspects = sideCardOpenPrefab != null
                ? [sideCardOpenAspect, sideCardOpenAspect]
                : [CardAspect(pair[0]), CardAspect(pair[^1])];
            var row = AddRow(aspects, sideCardOpenPrefab != null ? 1f : compactRowHeight);
            foreach (var (story, aspect) in pair.Zip(aspects))
            {
                var card = AddCard(story, sideCardOpenPrefab.Alive() ?? sideCardPrefab, row);
                // The row sets the height here, so the card must not ask for one of its own.
                card.Owner.Get<LifeChapterAspect>()?.On = false;
                card.SetCompact(true);
                var element = card.Owner.GetOrAdd<LayoutHint>();
                // Sharing the width in proportion to the aspects gives cards of different shapes
                // the same height. Two open cards of 0.62 in a row 1000 wide, with 28 between
                // them, share 972, which makes the row 972 / 1.24, or about 784 high.
                element.Share = aspect;
                // Has to follow AddCard, because filling the card can make its LifeChapterAspect
                // write a height into this same hint.
                element.MinHeight = element.PreferredHeight = -1f;
            }

            if (pair.Length == 1)
            {
                // Takes up the other half, so that a single card does not stretch across the row.
                new SceneObject("Spacer", row).Add<LayoutHint>().Share = aspects[1];
            }
        }
    }

    private Placement AddRow(float[] aspects, float heightFactor)
    {
        var row = new SceneObject("Side Stories Row", contentHolder.Placement) { Layer = Owner.Layer };
        var group = row.Add<RowGroup>();
        group.Spacing = sideRowSpacing;
        group.StretchHeight = true;
        var height = row.Add<LifeChapterAspect>();
        height.rowAspects = aspects;
        height.rowSpacing = sideRowSpacing;
        height.rowHeightFactor = heightFactor;

        // It fitted itself when it was added, before it knew these, and does so again only when it is given an aspect.
        height.SetAspect(height.aspect);
        return row.Placement;
    }

    private LifeChapterCard AddCard(RuravDetails story, LifeChapterCard template, Placement parent)
    {
        var info = LifeChapterAccess.Evaluate(story);
        var isPlayable = info.state == LifeChapterAccess.State.Playable;
        var isPart2 = story.lifeChapterRole == LifeChapterRole.MainRuravPart2;
        var card = NewCard(story, template, parent);
        // While part two is locked, its text is replaced by a neutral one. In other cases null may
        // be passed, and the card then uses the story's own description.
        card.SetRurav(story, isPart2, isPart2 && !isPlayable ? Get("lc_desc_part2_locked") : CardDescription(story.rurav, isPlayable));
        var (label, style, action) = ButtonOf(story, info);
        card.SetButton(label, style, action, arrow: action is not null);
        return card;
    }

    /// <summary>
    /// The cases are tried in order, and the end of an unfinished story must be tested before the
    /// general continue case, which its day would also match. With 10 days, a finished story on day
    /// 10 gets replay, an unfinished one on day 4 continue and on day 1 start. A null action makes
    /// the button unpressable and drops its arrow.
    /// </summary>
    private (string Label, ButtonStyle Style, Action? Action) ButtonOf(RuravDetails story, LifeChapterAccess.Info info)
    {
        var total = TotalLevels(story);
        var day = info.currentDay;
        var isSide = story.lifeChapterRole == LifeChapterRole.SideRurav;
        var inviting = isSide ? ButtonStyle.Gold : ButtonStyle.Green;
        return info switch
        {
            { state: LifeChapterAccess.State.ComingSoon } => (Get("lc_coming_soon"), ButtonStyle.Grey, null),
            { completed: true } when total >= 1 && day >= total => (Get("lc_replay"), inviting, () => Replay(story)),
            { completed: false } when AtRuravEnd(story, day, total) => (Get("lc_new_content_soon"), ButtonStyle.Grey, null),
            { currentDay: >= 2 } => (ContinueAt(SeasonsOf(story.rurav), day), ButtonStyle.Green, () => Select(story)),
            _ => (Get(isSide ? "lc_play" : "lc_start_rurav"), inviting, () => Select(story)),
        };
    }

    private void AddCompletedRow(RuravDetails story, LifeChapterCard template)
    {
        var card = NewCard(story, template, contentHolder.Placement);
        card.SetRurav(story, showKicker: false, descriptionOverride: null);
        card.ShowCompleted();
        var day = LifeChapterAccess.CurrentDay(story.rurav);
        // A finished story is replayed if its saved day is back at the start or has reached the
        // known length. If the length is unknown, a day from 2 on leads to continue.
        if (day < 2 || (TotalLevels(story) is >= 1 and var total && day >= total))
        {
            card.SetButton(Get("lc_replay"), ButtonStyle.DarkGold, () => Replay(story), arrow: true);
        }
        else
        {
            card.SetButton(ContinueAt(SeasonsOf(story.rurav), day), ButtonStyle.DarkGold, () => Select(story), arrow: true);
        }
    }

    private LifeChapterCard NewCard(RuravDetails story, LifeChapterCard template, Placement parent)
    {
        var card = Things.Clone(template, parent);
        card.Owner.Name = $"Card {story.rurav}";
        // The clone is new, so this handler is added once per card. It captures the story and
        // works apart from the main button, whose handlers SetButton clears.
        card.detailButton.Alive()?.Click.Add(() => ShowDetail(story));
        return card;
    }
}
