/*
 * Keeps one team's members and their stands. InitializeTeam pairs the two arrays by index and
 * records each position, and ResetPositions puts members back there, so it does nothing before the
 * first InitializeTeam. Turns and outcomes read the team through Living.
 */
using Game.Minigames.Combat.Crew;

namespace Game.Minigames.Combat.Battle;

/// <summary>One side of a battle: its members in the order of their turns, and where they stand.</summary>
public sealed class TeamManager : Component
{
    public string teamName = "";
    public Placement[] memberPositions = [];

    /// <summary>Empty entries are passed over.</summary>
    public CrewMember?[] teamMembers = [];

    private readonly Dictionary<CrewMember, Vector3> originalPositions = [];

    public string GetTeamName() => teamName;

    public List<CrewMember> GetTeamMembers() => [.. teamMembers.Select(member => member.Alive()).OfType<CrewMember>()];

    public List<CrewMember> Living() => GetTeamMembers().FindAll(member => member.IsAlive());

    public void InitializeTeam()
    {
        // Only a warning: Zip stops at the shorter array. With three members and two stands the
        // third is neither placed nor initialized, yet GetTeamMembers still counts him.
        if (memberPositions.Length < teamMembers.Length)
        {
            EngineLog.Warning($"Team {teamName} has more members than positions!");
        }

        foreach (var (member, stand) in teamMembers.Zip(memberPositions))
        {
            if (member != null)
            {
                member.Placement.SetPose(stand.Position, stand.Rotation);
                originalPositions[member] = stand.Position;
                member.Initialize();
            }
        }
    }

    public void ResetPositions()
    {
        foreach (var (member, position) in originalPositions)
        {
            member.Alive()?.Placement.Position = position;
        }
    }
}
