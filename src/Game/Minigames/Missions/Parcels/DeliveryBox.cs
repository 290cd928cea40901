using Engine.Collisions;

namespace Game.Minigames.Missions.Parcels;

public enum BoxVisual
{
    UnAssigned = 0,
    Box = 1,
    Cash = 2,
}

/// <summary>A slot of the carried stack. A parcel that is knocked off is a copy of it.</summary>
public sealed class DeliveryBox : Component
{
    public BoxVisual currentVisual;

    /// <summary>A parcel is on its way here, or has arrived.</summary>
    public bool reserved;

    public SceneObject? boxObject;
    public SceneObject? cashObject;
    public Body? myRigidbody;

    public void SetVisual(BoxVisual visual)
    {
        currentVisual = visual;
        if (Enum.IsDefined(visual))
        {
            boxObject.Alive()?.SetActive(visual == BoxVisual.Box);
            cashObject.Alive()?.SetActive(visual == BoxVisual.Cash);
        }
    }
}
