namespace Game.Minigames.Missions.Yard;

/// <summary>Runs after a target, and switches itself off when it has caught up.</summary>
public sealed class MoveTowardsMovingTransform : Component
{
    /// <summary>The object is hidden then, too.</summary>
    public bool offOnContact;

    public Placement? targetTransform;
    public float moveSpeed = 10f;
    public float minDistance = 0.1f;

    protected override void OnFrame()
    {
        if (targetTransform == null)
        {
            return;
        }

        Placement.Position = Maths.MoveTowards(Placement.Position, targetTransform.Position, moveSpeed * GameClock.Delta);
        if (Vector3.Distance(Placement.Position, targetTransform.Position) >= minDistance)
        {
            return;
        }

        On = false;
        if (offOnContact)
        {
            targetTransform = null;
            Owner.SetActive(false);
        }
    }
}
