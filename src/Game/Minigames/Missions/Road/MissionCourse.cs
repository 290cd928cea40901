using Game.Character.SetUp;
using Game.Minigames.Missions.Courier;
using Game.Minigames.Missions.Parcels;
using Game.Minigames.Rides.Course;

namespace Game.Minigames.Missions.Road;

/// <summary>The root of a mission's street. It lays the courier's path along its route, and gives him the player's body.</summary>
public sealed class MissionCourse : Streetscape
{
    public required PlayerDeliveryController courier;

    public IReadOnlyList<DeliveryDropPoint> Drops => field ??= Owner.AllInChildren<DeliveryDropPoint>(inactive: true);

    /// <summary>The share of the route that lies behind him.</summary>
    public float Progress => Ease.InOutSine.At(courier.pathCompletion);

    protected override void OnWake()
    {
        foreach (var point in Points())
        {
            new SceneObject("Point", courier.playerPathParent).Placement.Position = Placement.PointToWorld(point);
        }
    }

    protected override void OnEnabled()
    {
        // Before the hero's set-up there is no body to choose, and the scene's own stays.
        if (Character.HeroBodies.Stored is not null)
        {
            courier.SetPlayerModel(CharacterSelectionHandler.SelectedBodyType);
        }
    }
}
