using System.Collections;

namespace Game.Minigames.Missions.Staging;

/// <summary>Hides props that the ride has left behind. One that starts hidden is shown when the one before it goes.</summary>
public sealed class PropVisibilityManager : Component
{
    private Tween? movementTween;

    public float propCheckInterval = 1f;

    /// <summary>In the order of the route.</summary>
    [Items]
    public List<PropDefinition> props = [];

    public void AcceptTween(Tween tween)
    {
        movementTween = tween;
        StopRoutines();
        StartRoutine(KeepChecking());
    }

    private IEnumerator KeepChecking()
    {
        while (true)
        {
            Check(movementTween?.ElapsedShare ?? 0f);
            yield return Wait.Seconds(propCheckInterval);
        }
    }

    private void Check(float progress)
    {
        for (var i = 0; i < props.Count; i++)
        {
            if (props[i].model.Alive() is { } passed && props[i].CanBeDisabled(progress))
            {
                passed.SetActive(false);
                if (i + 1 < props.Count && !props[i + 1].CanBeDisabled(progress))
                {
                    props[i + 1].model.Alive()?.SetActive(true);
                }
            }
        }
    }

    public sealed class PropDefinition
    {
        public SceneObject? model;

        /// <summary>Of the path's time, from 0 to 100.</summary>
        public float disablePercentage;

        public bool CanBeDisabled(float progress) => progress >= disablePercentage / 100f;
    }
}
