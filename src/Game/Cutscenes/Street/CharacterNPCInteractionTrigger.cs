/*
 * Stages one meeting at a time, in three steps joined by the stored id. PlaceInteractionTrigger
 * keeps the id and, after a delay, has this object moved ahead of the hero with only the chosen
 * person shown. The hero's contact then stops him and his crew and starts the person's animation.
 * CompleteInteraction sets them moving again and hides the person a little later.
 */
using Engine.Collisions;
using Game.Character;
using Game.Cutscenes;
using Game.DayPlay.Chat;
using Game.Minigames.Combat;
using Game.Minigames.Combat.Crew;
using Game.Shell;

namespace Buildings;

/// <summary>A meeting in the walking street: it is put ahead of the hero, who runs there, stops, and is talked to.</summary>
[Needs(typeof(BoxCollider))]
public sealed class CharacterNPCInteractionTrigger : Component, IContactHandler
{
    private const string Standing = "root|M_Idle standing";
    private const float PlacingDelay = 0.3f;
    private const float Ahead = 10f;
    private const float FadeSeconds = 0.1f;
    private const float LingerSeconds = 2f;

    [Authored]
    private AdvanceButton? advanceButton;

    private string npc_Id = "";
    private string InteractionAnimation = "isTalking";

    /// <summary>Left out, the street's hero.</summary>
    public SceneObject? playerCharacter;

    /// <summary>Each has a <see cref="CrewMember"/>, whose name is its id.</summary>
    public List<SceneObject> NPC = [];

    public PlayerCharacterController Hero => playerCharacter.Alive()?.Require<PlayerCharacterController>() ?? ScriptRegistry.Current.player;

    public void PlaceInteractionTrigger(string npc_id)
    {
        npc_Id = npc_id;
        // The id is read again when the delay ends, so a second call before then changes who
        // appears.
        CallAfter(PlacingDelay, PositionTrigger);
    }

    /// <summary>
    /// Read at the moment of contact, and kept for later meetings until it is set again.
    /// </summary>
    public void SetInteractionAnimation(string animationState) => InteractionAnimation = animationState;

    public void CompleteInteraction()
    {
        var character = GetCharacter(npc_Id);
        Animate(character, Standing);
        Hero.Move();
        CrewManager.instance?.CrewMembersMove();
        // Holds on to the person rather than the id, which the next placing may have changed by
        // then.
        CallAfter(LingerSeconds, () => character.Alive()?.SetActive(false));
    }

    public SceneObject? GetCharacter(string id) => NPC.Find(character => character.Get<CrewMember>()?.characterName == id);

    public SceneObject? GetActiveCharacetr() => NPC.Find(character => character.ActiveInTree);

    public void OnEnter(Collider other)
    {
        if (other.Tag != "Player")
        {
            return;
        }

        // One meeting starts once; the next placing turns the collider on again.
        Owner.Require<Collider>().On = false;
        Hero.StopMoving(faceCamera: false);
        CrewManager.instance?.CrewMembersStop();
        advanceButton.Alive()?.ToggleShowElipsis(false);
        Animate(GetCharacter(npc_Id), InteractionAnimation);
    }

    internal static void Animate(SceneObject? character, string state) =>
        character.Alive()?.InChildren<Animator>()?.FadeTo(state, FadeSeconds);

    private void PositionTrigger()
    {
        advanceButton = advanceButton.Alive() ?? PlayScreen.Chat.advanceButton;
        advanceButton.ToggleShowElipsis(true);
        CrewManager.instance?.CrewMembersRun();
        // Only X changes: a hero at X 40 who faces straight along +X puts the meeting at 50, while
        // Y and Z stay as they were.
        Placement.Position = Placement.Position with { X = Hero.Placement.Position.X + (Hero.Placement.Forward.X * Ahead) };
        Owner.SetActive(true);

        // Whoever was met last stands on this object too, and would come along.
        NPC.ForEach(character => character.SetActive(character == GetCharacter(npc_Id)));
        // Comes after the move, so that the hero can't set off the meeting at its old place.
        Owner.Require<Collider>().On = true;
    }
}
