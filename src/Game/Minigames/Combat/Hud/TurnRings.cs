/*
 * Lays one ring under the fighter whose turn it is and another under the current target, reading
 * both afresh each late frame, so nothing has to announce a change of turn or target.
 */
using Game.Minigames.Combat.Battle;
using Game.Minigames.Combat.Crew;

namespace Game.Minigames.Combat.Hud;

/// <summary>Rings on the ground, around whoever acts and whoever gets it.</summary>
public sealed class TurnRings : Component
{
    public required BattleController battle;
    public required SceneObject actorRing;
    public required SceneObject targetRing;

    protected override void OnLateFrame()
    {
        Lay(actorRing, battle.turnManager.GetCurrentTurn());
        Lay(targetRing, battle.targetIndicator.Alive()?.currentTarget);
    }

    private void Lay(SceneObject ring, CrewMember? member)
    {
        // Without a battle the ring is hidden, even if a member is still named.
        ring.SetActive(battle.isBattleActive && member != null);
        if (member != null)
        {
            ring.Placement.Position = member.Placement.Position;
        }
    }
}
