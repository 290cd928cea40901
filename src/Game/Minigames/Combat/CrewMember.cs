namespace Game.Minigames.Combat;

// Stand-in
/// <summary>Only a name, by which a meeting in the street finds its character.</summary>
public sealed class CrewMember : Component
{
    public string characterName = "";
}
