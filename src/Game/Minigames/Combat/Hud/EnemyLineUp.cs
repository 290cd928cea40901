using Game.Minigames.Combat.Battle;

namespace Game.Minigames.Combat.Hud;

/// <summary>The cards of the enemies who still stand, for looking at. The target buttons come to lie exactly over them.</summary>
public sealed class EnemyLineUp : Component
{
    public required TeamManager team;
    public TargetCrewMemberButton[] cards = [];

    protected override void OnFrame()
    {
        var shown = 0;
        foreach (var member in team.teamMembers)
        {
            if (member != null && member.IsAlive() && shown < cards.Length)
            {
                cards[shown++].UpdateUIElement(member);
            }
        }

        for (var i = 0; i < cards.Length; i++)
        {
            cards[i].Owner.SetActive(i < shown);
        }
    }
}
