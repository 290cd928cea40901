using Engine.Collisions;

namespace Game.Minigames.Missions.Yard;

/// <summary>On the carrier: stacks the loose items that he walks into, as long as they are of one kind.</summary>
public sealed class StackObjects : Component, IContactHandler
{
    /// <summary>Its last child is the top of the stack.</summary>
    public required Placement stackedObjectsParentTransform;

    /// <summary>Bottom first.</summary>
    public List<Placement> stackPoints = [];

    /// <summary>One more than this fits.</summary>
    public int capacityToStack;

    public bool startedStacking { get; private set; }

    /// <summary>The tag that is being stacked.</summary>
    public string type { get; private set; } = "";

    public int currentStack { get; private set; }

    public bool food { get; private set; }

    /// <summary>The point that was used last.</summary>
    public Placement? stackPos { get; private set; }

    public PickupMovement GetPickup => field = field.Alive() ?? Owner.Require<PickupMovement>();

    public bool IsFull => currentStack > capacityToStack || currentStack >= stackPoints.Count;

    public void OnEnter(Collider other)
    {
        if (!startedStacking && other.Tag is MissionTags.Trash or MissionTags.Pizza)
        {
            startedStacking = true;
            type = other.Tag;
            food = type == MissionTags.Pizza;
            Stack(other.Placement);
        }
        else if (startedStacking && currentStack == 0)
        {
            ForgetKind();
        }
        else if (startedStacking && other.Tag == type)
        {
            Stack(other.Placement);
        }
    }

    /// <summary>An item has been taken off. The next one may be of either kind.</summary>
    internal void CountOff()
    {
        currentStack--;
        food = false;
        ForgetKind();
    }

    private void ForgetKind()
    {
        type = "";
        startedStacking = false;
    }

    private void Stack(Placement item)
    {
        if (IsFull)
        {
            return;
        }

        item.Owner.Tag = MissionTags.Taken;
        stackPos = stackPoints[currentStack++];
        GetPickup.InwardMovementForPickUp(item, stackPos);
        item.SetParent(stackedObjectsParentTransform, keepWorldPose: true);
    }
}
