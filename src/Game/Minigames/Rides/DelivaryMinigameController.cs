/*
 * Runs the life of a ride, from building its course to giving the day's music back. StartMiniGame
 * hides all courses, builds the wanted one if none is alive, resets its rider and switches on
 * camera, map, music and a delayed hint. CompleteMiniGame only hides these again, so a replay
 * reuses the course; OnDisabled is what destroys it. The two lists are indexed like courses and
 * get their empty slots in OnWake, which must have run before a ride is started.
 */
using Game.Base.Saves;
using Game.Base.Sound;
using Game.Cutscenes;
using Game.Minigames.Rides.Course;
using Game.Minigames.Rides.Hazards;
using Game.Minigames.Rides.Looks;
using Game.Shell;

namespace Game.Minigames.Rides;

/// <summary>
/// Starts, restarts and puts away the rides of the days. A ride's course exists only while the controller's object is on.
/// </summary>
public sealed class DelivaryMinigameController : Component
{
    private const float HintDelay = 1.5f;

    private static readonly Dictionary<int, int> RideOfDay = new() { [1] = 0, [2] = 1, [5] = 2, [10] = 3 };

    /// <summary>The template of each ride.</summary>
    public List<ContentRef<SceneObject>> courses = [];

    public required SceneObject miniGameCam;
    public required SceneObject miniGameMap;
    public required SceneObject minigameFailedUIScreen;
    public required SceneObject FTUEObject;
    public required RideArrival arrival;

    private int _lastStarted;
    /// <summary>
    /// What played before the ride's music, kept until OnDisabled hands it back.
    /// </summary>
    private Clip? _dayMusic;

    /// <summary>By ride; none for a ride that is not built.</summary>
    public List<PlayerControllerDelivaryMinigame?> delivaryMinigames { get; } = [];

    /// <summary>The pedestrians, by ride.</summary>
    public List<SceneObject?> npcList { get; } = [];

    /// <summary>The rider who is out, crashed or not.</summary>
    public PlayerControllerDelivaryMinigame? Rider =>
        delivaryMinigames.ElementAtOrDefault(_lastStarted) is { IsLive: true } rider ? rider : null;

    /// <summary>
    /// Null while no rider is out, and also on a ride that has no hazard.
    /// </summary>
    public RideHazard? Hazard => Rider.Alive()?.Course.hazard;

    /// <summary>
    /// The screen itself holds this state: DeliveryBoy switches it on when a car is hit, and
    /// ReplayMinigameBtn switches it off.
    /// </summary>
    public bool HasFailed => minigameFailedUIScreen.ActiveSelf;

    /// <summary>Decodes a ride's files on a worker and builds its template, so that starting it later costs the frame little.</summary>
    public void Prepare(int index) => PrepareAsync([.. courses.Skip(index).Take(1).Select(course => course.Address)]).Forget();

    public void StartMiniGame(int index)
    {
        HideRides();
        // The old ride is already hidden here, and _lastStarted keeps its value, since nothing new
        // has begun.
        if (index < 0 || index >= courses.Count)
        {
            EngineLog.Warning(Invariant($"There is no ride {index}; the day goes on without it."));
            CallAfter(0, ScriptRegistry.Current.cutSceneManager.EndDelivaryMinigame);
            return;
        }

        _lastStarted = index;
        var rider = delivaryMinigames[index].Alive() ?? Build(index);
        rider.Course.Owner.SetActive(true);
        rider.splineFollower.Fraction = 0f;
        rider.CarRestart();
        miniGameCam.SetActive(true);
        miniGameMap.SetActive(true);
        PlayMusic(rider.Course.music);
        // HasFailed is read when the delay ends, so a crash within the first 1.5 seconds keeps the
        // hint away. The id lets CompleteMiniGame cancel it.
        Tweens.After(HintDelay, () => FTUEObject.SetActive(!HasFailed), ClockKind.Real).Id(FTUEObject).LiveWith(this);
    }

    public void CompleteMiniGame()
    {
        HideRides();
        npcList.ForEach(static group => group.Alive()?.SetActive(false));
        miniGameCam.SetActive(false);
        miniGameMap.SetActive(false);
        // Without this, a hint still waiting would come up after the ride was put away.
        Tweens.Kill(FTUEObject);
        FTUEObject.SetActive(false);
    }

    public void ReplayMinigameBtn()
    {
        minigameFailedUIScreen.SetActive(false);
        CompleteMiniGame();
        // Day 5 replays ride 2; a day that is not in the table replays the ride started last.
        var ride = RideOfDay.GetValueOrDefault(RuravPlayerPrefs.CurrentDay, _lastStarted);
        StartMiniGame(ride);
        // CompleteMiniGame has switched the pedestrians off and StartMiniGame leaves them so; they
        // have to be switched on here.
        npcList[ride].Alive()?.SetActive(true);
        PlayScreen.Fade(0f);
    }

    protected override void OnWake()
    {
        delivaryMinigames.AddRange(new PlayerControllerDelivaryMinigame?[courses.Count]);
        npcList.AddRange(new SceneObject?[courses.Count]);
    }

    protected override void OnDisabled()
    {
        for (var i = 0; i < courses.Count; i++)
        {
            // A slot that is empty or whose rider is destroyed doesn't match, so only living
            // courses are cleared away.
            if (delivaryMinigames[i].Alive() is { Course: var course })
            {
                GiveMusicBack(course.music);
                Things.Destroy(course.Owner);
            }

            delivaryMinigames[i] = null;
            npcList[i] = null;
        }
    }

    private async Task PrepareAsync(string[] addresses)
    {
        await Assets.PreloadAsync(addresses);
        // The controller may have been destroyed during the wait. An index past the end gave no
        // address, and then nothing is loaded.
        if (!IsDestroyed && addresses is [var course])
        {
            Assets.Load<SceneObject>(course);
        }
    }

    private PlayerControllerDelivaryMinigame Build(int index)
    {
        var course = Things.Clone(Assets.Require<SceneObject>(courses[index].Address), Placement).Require<RideCourse>();
        npcList[index] = course.pedestrians;
        return delivaryMinigames[index] = course.rider;
    }

    private void HideRides() => delivaryMinigames.ForEach(static rider => rider.Alive()?.Course.Owner.SetActive(false));

    private void PlayMusic(Clip music)
    {
        // On a replay the ride's clip is still the current one: it plays on, and _dayMusic isn't
        // overwritten with the ride's own music.
        if (SoundManager.Instance is { } sound && sound.musicSource.Clip != music)
        {
            _dayMusic = sound.musicSource.Clip;
            sound.PlayMusic(music);
        }
    }

    // The scene after the ride may already have chosen its own.
    private void GiveMusicBack(Clip rideMusic)
    {
        if (SoundManager.Instance is { musicSource.IsLive: true } sound && sound.musicSource.Clip == rideMusic)
        {
            sound.PlayMusic(_dayMusic.Alive());
        }

        _dayMusic = null;
    }
}
