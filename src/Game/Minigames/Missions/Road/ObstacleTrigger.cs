/*
 * Starts a burst of obstacles when a collider with the player's tag enters, and sends each
 * obstacle along the child points of obstaclePathParent. OnFirstFrame collects those points,
 * OnEnter starts the Bursts routine, and Bursts calls SpawnAndMoveObstacle at intervals. An
 * obstacle that reaches the end is hidden and kept for a later spawn, so clones are made only when
 * none is spare.
 */
using System.Collections;
using Engine.Collisions;

namespace Game.Minigames.Missions.Road;

/// <summary>Sends bursts of obstacles along a path once the courier has come by.</summary>
public sealed class ObstacleTrigger : Component, IContactHandler
{
    private const float LookAhead = 0.1f;

    private readonly List<Placement> pathPoints = [];

    /// <summary>Those that have arrived; a loop would otherwise pile them up for as long as the player waits.</summary>
    private readonly Stack<SceneObject> _hidden = [];

    private Routine? spawnRoutine;

    public required Placement obstaclePathParent;
    public required SceneObject obstaclePrefab;
    public int obstaclesPerTrigger = 3;
    public float spawnDelay = 0.5f;
    public float cooldown = 5f;
    public float moveDuration = 2f;
    public bool loopSpawn;

    public void OnEnter(Collider other)
    {
        if (other.Tag != MissionTags.Player)
        {
            return;
        }

        EngineLog.Info("Spawn dynamic obstacles");
        // Without loopSpawn, an entry during a running burst or its cooldown is ignored: with 3
        // obstacles, 0.5 s apart, and a cooldown of 5 s, that is about 6.5 s. With loopSpawn, an
        // entry begins the cycle afresh.
        if (loopSpawn || spawnRoutine is null)
        {
            StopRoutine(spawnRoutine);
            spawnRoutine = StartRoutine(Bursts());
        }
    }

    protected override void OnFirstFrame() => pathPoints.AddRange(obstaclePathParent.Children);

    private IEnumerator Bursts()
    {
        do
        {
            for (var i = 0; i < obstaclesPerTrigger; i++)
            {
                SpawnAndMoveObstacle();
                yield return Wait.Seconds(spawnDelay);
            }

            yield return Wait.Seconds(cooldown);
        }
        while (loopSpawn);
        // Clearing the field is what lets the next entry start a burst.
        spawnRoutine = null;
    }

    private void SpawnAndMoveObstacle()
    {
        if (pathPoints.Count == 0)
        {
            return;
        }

        var obstacle = _hidden.TryPop(out var spare) ? spare : Things.Clone(obstaclePrefab, Placement);
        // A reused obstacle still stands at the path's end, so it is put back to the first point
        // before it is shown.
        obstacle.Placement.SetPose(pathPoints[0].Position, Quaternion.Identity);
        obstacle.SetActive(true);
        var way = pathPoints.ConvertAll(point => point.Position);
        obstacle.Placement.TweenPath(way, moveDuration, LookAhead).Ease(Ease.Linear).OnComplete(() =>
        {
            obstacle.SetActive(false);
            _hidden.Push(obstacle);
        });
    }
}
