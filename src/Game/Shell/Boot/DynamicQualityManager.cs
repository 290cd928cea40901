/*
 * Sets the quality level when the component wakes: 1 above 4200 megabytes of memory, 0 at exactly
 * 4200 or below, then logs both values.
 */
namespace Game.Shell.Boot;

/// <summary>Picks the quality level from the device's memory, once.</summary>
public sealed class DynamicQualityManager : Component
{
    private const int SmallDeviceMegabytes = 4200;

    internal static int LevelFor(int megabytes) => megabytes > SmallDeviceMegabytes ? 1 : 0;

    protected override void OnWake()
    {
        var memory = AppInfo.MemoryMegabytes;
        Screen.QualityLevel = LevelFor(memory);
        EngineLog.Info(Invariant($"Device RAM: {memory}MB | Quality Level: {Screen.QualityLevel}"));
    }
}
