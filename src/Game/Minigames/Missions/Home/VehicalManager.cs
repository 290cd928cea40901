/*
 * Remembers which vehicle the player picked and shows the object that belongs to it. Saving writes
 * the enum's name to the preferences, flushes them and then switches the objects; enabling the
 * component reads the name back and ends in the same ShowSelectedVehical. That method goes through
 * the whole list, so the objects of the other types are hidden in the same pass.
 */
using Game.Base.Saves;

namespace Game.Minigames.Missions.Home;

/// <summary>Stored by value name.</summary>
public enum VehicalType
{
    SCOOTER = 0,
    BIKE = 1,
}

public sealed class Vehical
{
    public VehicalType vehicalType;
    public SceneObject? vehicalObject;
}

/// <summary>Shows the object of the vehicle that the player has chosen.</summary>
public sealed class VehicalManager : Component
{
    public const string Key = "SelectedVehical";

    [Items]
    public List<Vehical> vehicals = [];

    public void ShowSelectedVehical(VehicalType type) =>
        vehicals.ForEach(vehicle => vehicle.vehicalObject.Alive()?.SetActive(vehicle.vehicalType == type));

    public void SaveSelectedVehical(VehicalType type)
    {
        PlayerPrefsTracked.SetString(Key, type.ToString());
        PlayerPrefsTracked.Save();
        ShowSelectedVehical(type);
    }

    /// <summary>For bound calls, which pass numbers.</summary>
    public void Choose(int type) => SaveSelectedVehical((VehicalType)type);

    public void ShowSaved()
    {
        var saved = PlayerPrefsTracked.GetString(Key, nameof(VehicalType.SCOOTER));
        // TryParse also accepts digits, so a stored "7" would parse to a value without a name;
        // IsDefined turns that away, and the objects stay as they are.
        if (Enum.TryParse<VehicalType>(saved, out var type) && Enum.IsDefined(type))
        {
            ShowSelectedVehical(type);
        }
        else
        {
            EngineLog.Warning($"Invalid saved vehicle type: {saved}");
        }
    }

    protected override void OnEnabled() => ShowSaved();
}
