using Game.Base.Saves;
using Game.DayPlay.Chat;
using Game.Shell;

namespace Game.Cutscenes.Daylight;

/// <summary>
/// Takes the light from day to night as the day's conversation goes on. A day that has one calls <see cref="Reset"/> as it starts.
/// </summary>
public sealed class LightingManager : Component
{
    public const string NightLightProperty = "_NightLightOpe";

    private const float LoadDelay = 1f;

    /// <summary>What the lines shown so far have added up to. A document may begin the day later.</summary>
    [Authored]
    private float currentProgress;

    private Lighting _now;

    public float transitionDuration = 1f;
    public Ease easeType = Ease.InOutSine;
    public Light? directionalLight;

    /// <summary>Those that have <see cref="NightLightProperty"/> light up at night.</summary>
    public List<Material?> buildingMaterials = [];

    public float nightLightValue = 0.9f;
    public float dayLightValue;
    public Colour daySkyColor = new(0.5f, 0.85f, 1f);
    public Colour dayEquatorColor = new(0.7f, 0.9f, 1f);
    public Colour dayGroundColor = new(0.4f, 0.6f, 0.3f);
    public float dayLightIntensity = 2f;
    public Colour nightSkyColor = new(0.05f, 0.05f, 0.1f);
    public Colour nightEquatorColor = new(0.1f, 0.1f, 0.15f);
    public Colour nightGroundColor = new(0.1f, 0.1f, 0.1f);
    public float nightLightIntensity;
    public bool saveSettings = true;
    public string playerPrefsKeyPrefix = "LightingManager_";

    /// <summary>1 is full day and 0 full night. More progress than the day has takes it below 0.</summary>
    public float timeOfDay = 1f;

    /// <summary>The time of day that shows at this moment of a transition.</summary>
    public float Shown { get; private set; } = 1f;

    private string TimeKey => $"{playerPrefsKeyPrefix}TimeOfDay";

    private string ProgressKey => $"{playerPrefsKeyPrefix}CurrentProgress";

    public void Reset()
    {
        currentProgress = 1f;
        UpdateProgress();
    }

    public void UpdateLighting(float t)
    {
        Tweens.Kill(this);
        Tweens.Between(Shown, Maths.Clamp01(t), transitionDuration, Apply, this).Ease(easeType);
    }

    public void SetTimeOfDay(float newTime) => Change(Maths.Clamp01(newTime));

    public void SaveSettings()
    {
        PlayerPrefsTracked.SetFloat(TimeKey, timeOfDay);
        PlayerPrefsTracked.SetFloat(ProgressKey, currentProgress);
        PlayerPrefsTracked.Save();
    }

    public void LoadSettings()
    {
        timeOfDay = PlayerPrefsTracked.GetFloat(TimeKey, timeOfDay);
        if (PlayerPrefsTracked.HasKey(ProgressKey))
        {
            currentProgress = PlayerPrefsTracked.GetFloat(ProgressKey);
            CallAfter(LoadDelay, UpdateProgress);
        }
    }

    public void DeleteSavedSettings()
    {
        PlayerPrefsTracked.DeleteKey(TimeKey);
        PlayerPrefsTracked.DeleteKey(ProgressKey);
        PlayerPrefsTracked.Save();
    }

    /// <summary>Writes the ambient colours again, after something else has written the scene's settings.</summary>
    public void WriteAmbient()
    {
        var scene = SceneSettings.Current;
        scene.AmbientSky = _now.Sky;
        scene.AmbientEquator = _now.Equator;
        scene.AmbientGround = _now.Ground;
    }

    protected override void OnEnabled() => TextGameUIController.OnDayProgress += UpdateProgress;

    protected override void OnFirstFrame()
    {
        if (saveSettings)
        {
            LoadSettings();
        }

        Tweens.Kill(this);
        Apply(Maths.Clamp01(timeOfDay));
    }

    protected override void OnDisabled()
    {
        TextGameUIController.OnDayProgress -= UpdateProgress;
        Tweens.Kill(this);
        if (saveSettings)
        {
            SaveSettings();
        }
    }

    private void UpdateProgress(int progress)
    {
        currentProgress += progress;
        UpdateProgress();
    }

    private void UpdateProgress()
    {
        if (ScriptRegistry.Instance?.textGameController.GetDayMaxProgression() is > 0 and int progressMax)
        {
            Change(1f - (currentProgress / progressMax));
        }
    }

    private void Change(float time)
    {
        timeOfDay = time;
        UpdateLighting(time);
        if (saveSettings)
        {
            SaveSettings();
        }
    }

    // Every value is linear in the time of day, so one tween of that moves them all alike.
    private void Apply(float time)
    {
        Shown = time;
        _now = new Lighting(
            Colour.Lerp(nightSkyColor, daySkyColor, time),
            Colour.Lerp(nightEquatorColor, dayEquatorColor, time),
            Colour.Lerp(nightGroundColor, dayGroundColor, time));
        WriteAmbient();
        directionalLight.Alive()?.Intensity = float.Lerp(nightLightIntensity, dayLightIntensity, time);
        UpdateBuildingMaterials(float.Lerp(nightLightValue, dayLightValue, time));
    }

    private void UpdateBuildingMaterials(float value)
    {
        foreach (var material in buildingMaterials)
        {
            if (material != null && material.Has(NightLightProperty))
            {
                material.Numbers[NightLightProperty] = value;
            }
        }
    }

    private readonly record struct Lighting(Colour Sky, Colour Equator, Colour Ground);
}
