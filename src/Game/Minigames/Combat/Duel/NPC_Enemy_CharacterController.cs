using Game.Minigames.Combat.Crew;

namespace Game.Minigames.Combat.Duel;

/// <summary>A set of bodies, of which one is the enemy of a drawing fight.</summary>
public sealed class NPC_Enemy_CharacterController : Component
{
    private const float TauntSeconds = 0.7f;

    public CrewMember[] characterBodies = [];

    [NotAuthored]
    public CrewMember? c_crewMember { get; private set; }

    [NotAuthored]
    public Animator? npcAnimator { get; private set; }

    /// <summary>Power and health have no effect: the fight keeps its own count.</summary>
    public void Initialize(int power, int health, string characterName)
    {
        if (GetCrewMember(characterName) is { } body)
        {
            c_crewMember = body;
            body.Owner.SetActive(true);
            npcAnimator = body.animator;
        }
    }

    public CrewMember GetRandomMember() => Chance.Pick(characterBodies);

    public CrewMember? GetCrewMember(string characterName) => Array.Find(characterBodies, body => body.characterName == characterName);

    public void Reset()
    {
        if (c_crewMember != null)
        {
            npcAnimator.Alive()?.Play("root|M_Idle standing");
            c_crewMember.Owner.SetActive(false);
            c_crewMember.Placement.LocalPosition = c_crewMember.bodyPos;
        }
    }

    /// <summary>Moves nothing; callers time their own steps by it.</summary>
    public Tween Taunt() => Tweens.Between(0f, 1f, TauntSeconds, static _ => { }, this);

    // Scenes may bind these three. The health marker does their work.
    public void ShowPower() { }

    public void UpdateHealth(float value) { }

    public void HideHelth() { }
}
