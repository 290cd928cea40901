namespace Game.Minigames.Missions.Home;

/// <summary>The home screen's pop-up: it shows the card of the job that the loader will start next.</summary>
public sealed class DeliveryBoard : Component
{
    public required DeliveryMinigameLoader loader;

    /// <summary>In the order of the loader's replays.</summary>
    public List<SceneObject> jobs = [];

    public void ShowNextJob()
    {
        for (var i = 0; i < jobs.Count; i++)
        {
            jobs[i].SetActive(i == loader.currentLevelIndex);
        }
    }
}
