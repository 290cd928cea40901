namespace Game.Analytics;

/// <summary>Counts the play time from the boot scene on. Its object stays when the scene goes.</summary>
public sealed class GameTimeTrackerRunner : Component
{
    /// <summary>What a crash can lose, in real seconds.</summary>
    public float saveIntervalSeconds = 30;

    private float _saveTimer;

    protected override void OnWake()
    {
        if (Singleton.Claim(this))
        {
            Scenes.KeepAcrossScenes(Owner);
            GameTimeTracker.Initialize();
        }
        else
        {
            // A start over brings the boot scene again, and two of these would count every second twice.
            Things.Destroy(this);
        }
    }

    protected override void OnFrame()
    {
        // The frame after a pause or the computer's sleep is as long as the player was away.
        var played = Math.Min(GameClock.RealDelta, GameClock.LongestDelta);
        GameTimeTracker.Tick(played);
        _saveTimer += played;
        if (_saveTimer >= saveIntervalSeconds)
        {
            _saveTimer = 0;
            GameTimeTracker.SavePlayTime();
        }
    }

    protected override void OnPaused(bool paused)
    {
        if (paused)
        {
            GameTimeTracker.SavePlayTime();
        }
    }

    protected override void OnQuitting() => GameTimeTracker.SavePlayTime();
}
