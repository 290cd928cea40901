/*
 * Gives the contact handlers one set of strings to compare with the tags of scene objects, so a
 * changed value must be changed on those objects too. DeliveryAgent branches on several of them,
 * and DeliveryEncounter looks for Player.
 */
namespace Game.Minigames.Missions;

/// <summary>The tags by which things in a mission's scene know each other.</summary>
public static class MissionTags
{
    public const string Player = "Player";
    public const string Drop = "DeliveryDrop";
    public const string Parcel = "DeliveryItemToPickUp";
    /// <summary>
    /// Replaces Parcel at pick-up, so that touching the same object again no longer counts as
    /// finding one.
    /// </summary>
    public const string CarriedParcel = "StackedObj";
    public const string Obstacle = "TrafficObstacle";
    public const string Pedestrian = "Pedestrian";
    public const string Trash = "Trash";
    public const string Pizza = "Pizza";
    public const string Cash = "Cash";
    public const string BuyZone = "BuyButton";
    public const string Taken = "Unstack";
}
