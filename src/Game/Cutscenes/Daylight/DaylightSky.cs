using Game.Shell;

namespace Game.Cutscenes.Daylight;

/// <summary>
/// Lets sky, fog and lamps follow a <see cref="LightingManager"/>, over whatever light the places bring. A mission keeps its own.
/// </summary>
[RunOrder(AfterTheAtmospheres)]
public sealed class DaylightSky : Component
{
    private const int AfterTheAtmospheres = 200;

    public required LightingManager lighting;

    /// <summary>From morning to night, evenly spaced.</summary>
    public List<SceneSettings> skies = [];

    protected override void OnLateFrame()
    {
        var isOutside = ScriptRegistry.Instance is not { deliveryMinigameLoader.IsBusy: true };
        lighting.directionalLight.Alive()?.On = isOutside;
        if (isOutside)
        {
            var place = (1f - lighting.Shown) * (skies.Count - 1);
            var earlier = Math.Min((int)place, skies.Count - 2);
            SceneSettings.Current.Blend(skies[earlier], skies[earlier + 1], place - earlier);
            lighting.WriteAmbient();
        }
    }
}
