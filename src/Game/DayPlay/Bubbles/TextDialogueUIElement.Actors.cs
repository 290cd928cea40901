/*
 * Moves a chat bubble from the narrator's layout to a speaker's, one for the hero and one for
 * everybody else. A line with the actor background arrives from UpdateFields through
 * DisplayActorDialogue, while rebuilt history comes through SetupActor; both end in SwitchTo,
 * which records the layout that Relocalize later writes to. The badge row and the picture's frame
 * are single objects that SwitchTo re-parents into the chosen layout. The hero's portrait is
 * picked from sprites that are reloaded for the current day on enabling.
 */
using Game.Base.Saves;
using Game.Character;
using Game.DayPlay.Days;
using Game.DayPlay.Import;
using Game.DayPlay.Runner;
using Game.Shell;

namespace Game.DayPlay.Bubbles;

public sealed partial class TextDialogueUIElement
{
    /// <summary>The hero's layout.</summary>
    public required ActorDialogueUIElement actorDialogue;

    /// <summary>Everybody else's.</summary>
    public required ActorDialogueUIElement npcActorDialogue;

    /// <summary>The hero's portraits, replaced by those of the day whenever the bubble is enabled.</summary>
    public Sprite? whiteMan, blackMan, whiteMan_phone, BlackMan_phone;

    /// <summary>
    /// The row found by the last lookup. It turns null on a day without a row, although the four
    /// sprites then keep their earlier values.
    /// </summary>
    public PlayerActorImages? playerActorImages { get; private set; }

    public bool isActor { get; private set; }

    /// <summary>None while the narrator's layout is in use.</summary>
    public ActorDialogueUIElement? activeActorDialogue { get; private set; }

    public void SetActorText(string textVal, ActorDialogueUIElement layout) => layout.text.Text = ChatTokens.ForActor(textVal);

    public void DisplayActorDialogue(DialogueLine _sub, Actor? speaker, ActorDialogueUIElement layout)
    {
        SwitchTo(layout, speaker);
        SetActorText(_sub.Entry.SubtitleText, layout);
        if (!_sub.Entry.Fields.Has(EntryFields.Phone))
        {
            return;
        }

        layout.ShowAsPhoneMessage();
        // This has to come after SwitchTo, which has just given the hero the ordinary portrait.
        // Other speakers keep theirs and get only the phone colours and mark.
        if (layout == actorDialogue)
        {
            SetPlayerPhoneIcon();
        }
    }

    /// <summary>
    /// Gives the text that the bubble shows to a speaker. For the rebuilt history, whose lines may be gone from the database.
    /// </summary>
    public void SetupActor(Actor? actor, string backgroundType)
    {
        // A bubble that already has a speaker's layout keeps it, so a second call changes nothing.
        if (actor is null || activeActorDialogue != null)
        {
            return;
        }

        isActor = true;
        var layout = LayoutOf(actor);
        SwitchTo(layout, actor);
        // Copied as it stands, without another pass through ChatTokens, so dialogueText must be
        // filled beforehand and names already coloured for the narrator stay so.
        layout.text.Text = dialogueText.Text;
    }

    public void MoveVariablesToActorDialogue()
    {
        Adopt(actorDialogue.Stack, parametersContentHolder.Placement);
        parametersContentHolder.Require<RowGroup>().Padding = default;
        parametersContentHolder.SetActive(true);
    }

    public void AssignRuravMainActorImages()
    {
        // Without a registry or a table the earlier sprites stay, and the portrait is still
        // refreshed from them below.
        if (ScriptRegistry.Instance?.initializationManager.playerActorImages_SO.Alive() is { } table)
        {
            var today = RuravPlayerPrefs.CurrentDay;
            playerActorImages = table.GetActorImages(today);
            if (playerActorImages is { } row)
            {
                whiteMan = row.whiteMan;
                blackMan = row.blackMan;
                whiteMan_phone = row.whiteMan_phone;
                BlackMan_phone = row.BlackMan_phone;
            }
            else
            {
                EngineLog.Error(Invariant($"Actor images found null for day {today} -- keeping the current portrait sprites."));
            }
        }

        UpdatePlayerIcon();
    }

    public void UpdatePlayerIcon() => SetPlayerIcon(ByBodyType(blackMan, whiteMan));

    public void SetPlayerPhoneIcon() => SetPlayerIcon(ByBodyType(BlackMan_phone, whiteMan_phone));

    public void SetPlayerIcon(Sprite? portrait)
    {
        // Null comes from an unset sprite or a body type that ByBodyType doesn't list; the
        // portrait already on show then remains.
        if (portrait != null)
        {
            actorDialogue.portraitImg.Sprite = portrait;
        }
    }

    /// <summary>Documents may bind it; a bubble picks its own icons.</summary>
    public void SetIcon() { }

    private static Sprite? ByBodyType(Sprite? dark, Sprite? pale) => HeroBodies.Stored switch
    {
        BodyType.AFRICAN => dark,
        BodyType.CAUCASIAN => pale,
        _ => null,
    };

    private static Actor? SpeakerOf(DialogueLine line) => Dialogue.Master.GetActor(line.Entry.ActorId);

    /// <summary>
    /// A missing speaker gets the layout for everybody else, where SwitchTo leaves the name empty
    /// and the portrait without a sprite.
    /// </summary>
    private ActorDialogueUIElement LayoutOf(Actor? speaker) => speaker?.Name == Actor.You ? actorDialogue : npcActorDialogue;

    private void SwitchTo(ActorDialogueUIElement layout, Actor? speaker)
    {
        activeActorDialogue = layout;
        defaultDialogue.SetActive(false);
        layout.dialogueObject.SetActive(true);
        layout.actorNameText.Text = speaker?.DisplayName ?? "";
        Adopt(layout.Stack, parametersContentHolder.Placement);
        if (imageGraphic.Alive()?.Placement.Parent is { } frame)
        {
            Adopt(layout.backgroundImage.Placement, frame);
            // First in the shape, so that the picture stands above the words.
            frame.ChildIndex = 0;
        }

        // The bubble grows out of its speaker's portrait.
        textDialogueTransform.Pivot = new Vector2(layout == actorDialogue ? 1f : 0f, 1f);
        if (layout == actorDialogue)
        {
            UpdatePlayerIcon();
        }
        else
        {
            layout.portraitImg.Sprite = speaker?.Portrait(speaker.PortraitNumber(LevelManager.seasonKey));
        }
    }
}
