using Game.Character;

namespace Game.Minigames.Combat;

// Stand-in
/// <summary>Nobody can be hired yet, so the crew is the hero alone. It sits on his object.</summary>
public sealed class CrewManager : Component
{
    public static CrewManager? instance => Singleton.Of<CrewManager>();

    public void CrewMembersMove() => Owner.Require<PlayerCharacterController>().Move();

    public void CrewMembersRun() => Owner.Require<PlayerCharacterController>().Run();

    public void CrewMembersStop() => Owner.Require<PlayerCharacterController>().StopMoving(faceCamera: false);

    protected override void OnWake() => Singleton.Set(this);
}
