using Game.Minigames.Combat.Crew;

namespace Game.Minigames.Combat.Battle;

/// <summary>The root of a battle's template: its screen, and the arena, which leaves the canvas for the world and goes with it.</summary>
public sealed class BattlePage : Component
{
    /// <summary>Just short of the fade that hides the change of scene.</summary>
    private const float CurtainSeconds = 0.95f;

    /// <summary>Far from the sets, the street and the rides, whose lamps must not reach it.</summary>
    private static readonly Vector3 Site = new(-600f, 0f, 0f);

    /// <summary>Switched off, like the screen, until <see cref="Open"/>.</summary>
    public required SceneObject arena;

    public required SceneObject screen;

    /// <summary>A cover, behind which the first drawing of arena and screen is spread over many frames.</summary>
    public required SceneObject curtain;

    public required TeamManager playerTeam;
    public required Clip music;

    /// <summary>One of them joins the team: the one who was hired, else the first.</summary>
    public CrewMember[] partners = [];

    public required Label winnerText;
    public LocalisedText winnerLine = LocalisedText.Empty;
    public LocalisedText unnamedCrew = LocalisedText.Empty;

    /// <summary>The player has won and wants to read on.</summary>
    public BoundEvent Left = new();

    public void Open(string? hired, string crewName)
    {
        var partner = Array.Find(partners, member => member.characterName == hired) ?? partners[0];
        partner.Owner.SetActive(true);
        playerTeam.teamMembers = [.. playerTeam.teamMembers, partner];
        playerTeam.teamName = string.IsNullOrWhiteSpace(crewName) ? unnamedCrew.Get() : crewName;
        winnerText.Text = winnerLine.Get(RichText.Escape(playerTeam.teamName));

        arena.Placement.SetParent(null);
        arena.Placement.SetLocal(Site, Quaternion.Identity, Vector3.One);
        arena.SetActive(true);
        screen.SetActive(true);
        Tweens.After(CurtainSeconds, () => curtain.SetActive(false), ClockKind.Real).LiveWith(this);
    }

    public void Leave() => Left.Invoke();

    protected override void OnDestroyed() => Things.Destroy(arena);
}
