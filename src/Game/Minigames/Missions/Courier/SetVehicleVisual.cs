/*
 * Switches a list of vehicle visuals so that only entries of the chosen type are on. It happens on
 * enable or through ApplyVisual, which also remembers the type that GetMainVisual looks up.
 */
namespace Game.Minigames.Missions.Courier;

/// <summary>Shows the model and the wreck of one type of vehicle, and hides the others'.</summary>
public sealed class SetVehicleVisual : Component
{
    [Items]
    public List<VisualDefinition> visuals = [];

    public VehicleType currentVehicleClass;
    public bool setVisualOnEnable = true;

    public enum VehicleType
    {
        BlueVan = 0,
        Bike_1 = 1,
        Cycle = 2,
        SUV = 3,
    }

    public void ApplyVisual(VehicleType type)
    {
        // An entry without a model is skipped whole, so its ragdollModel keeps the state it had.
        foreach (var visual in visuals.Where(visual => visual.model != null))
        {
            visual.model.Alive()?.SetActive(visual.vehicleType == type);
            visual.ragdollModel.Alive()?.SetActive(visual.vehicleType == type);
        }

        currentVehicleClass = type;
    }

    /// <summary>
    /// The first entry of the type wins; the result is null if there is none or its model is not
    /// set.
    /// </summary>
    public SceneObject? GetModelByVehicleType(VehicleType type) => visuals.Find(visual => visual.vehicleType == type)?.model;

    public SceneObject? GetMainVisual() => GetModelByVehicleType(currentVehicleClass);

    protected override void OnEnabled()
    {
        if (setVisualOnEnable)
        {
            ApplyVisual(currentVehicleClass);
        }
    }

    public sealed class VisualDefinition
    {
        public VehicleType vehicleType;
        public SceneObject? model;
        public SceneObject? ragdollModel;
    }
}
