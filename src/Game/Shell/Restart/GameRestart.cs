using Game.Accounts.Store;
using Game.Base.Back;
using Game.Base.Saves;
using Game.Base.Sound;
using Game.DayPlay.AutoPlay;
using Game.DayPlay.Choices;
using Game.DayPlay.Progress;

namespace Game.Shell.Restart;

/// <summary>
/// The one road of every reset: whatever outlives scenes and points into the main scene goes, then a scene is loaded afresh.
/// </summary>
public static class GameRestart
{
    public const int BootScene = 0;
    public const int MainScene = 1;

    /// <summary>The objects that the next main scene brings again. A name that nothing has is skipped.</summary>
    public static IReadOnlyList<string> PersistentObjects { get; } =
        ["DIALOGUE_MANAGER", "AdsManager", "REGISTRY", "Vibrations", "SCENEMANAGER", "[Debug Updater]", "[Tweens]", "AdsManager"];

    /// <summary>Deletes every tracked key but the sound settings, and what is remembered of them elsewhere.</summary>
    public static void WipeProgress()
    {
        PlayerPrefsTracked.DeleteAll();

        // They are no progress, and a game that was muted must not play music at its next start.
        SoundManager.Instance?.SaveSoundSettings();
        PlayGamesManager.Instance?.NoteErased();
        ForgetRememberedProgress();
    }

    /// <summary>For whoever has replaced the tracked keys: what outlives scenes reads them again.</summary>
    public static void ForgetRememberedProgress()
    {
        DayChargeLedger.Clear();
        AutoPlaySettings.Reload();
        RuravUnlockFlowManager.Instance?.ReloadProgress();
        SoundManager.Instance?.LoadSoundSettings();
        SoundManager.Instance?.ApplySoundSettings();
    }

    /// <summary>Takes effect at the end of the frame, so that the rest of it still finds the registry.</summary>
    public static void Reload(int scene, IReadOnlyList<string>? objectNames = null) =>
        ReloadAsync(scene, objectNames ?? PersistentObjects).Forget();

    private static async Task ReloadAsync(int scene, IReadOnlyList<string> objectNames)
    {
        await Frames.End();
        Dialogue.StopAll();
        BackButtonManager.Instance?.Clear();
        GameClock.Scale = 1f;
        foreach (var name in objectNames)
        {
            if (Finder.FindActive(name) is { } persistent)
            {
                Things.Destroy(persistent);
            }
        }

        Scenes.Load(scene);
    }
}
