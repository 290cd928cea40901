/*
 * Sends copies of templates along fixed routes for as long as its component lives. A routine
 * waits, then offers every path one new vehicle, which is refused while the path is full. Whoever
 * reaches the end is hidden, put among the spares and taken off the path, and the path at once
 * tries to send another. The spares are shared by all paths, and a copy is made just when no spare
 * of the chosen template is there.
 */
using System.Collections;
using Game.Cutscenes;
using Game.Minigames.Rides.Traffic;

namespace Game.Minigames.Missions.Road;

/// <summary>
/// One route, with the limit on how many may be on it and the list of those that are.
/// </summary>
public sealed class PathDefinition
{
    /// <summary>Its children are the route's points.</summary>
    public required Placement pathParent;

    public int maxActiveVehicles = 3;

    public List<Vector3> routePoints { get; } = [];

    /// <summary>Whoever is knocked over never arrives, and so keeps his place here.</summary>
    public List<CityTraffic.TrafficVehicle> activeVehicles { get; } = [];

    public List<Vector3> GetRoute()
    {
        // The points are read once, at first use, so moving them later changes nothing. Callers
        // get the stored list itself and must not alter it.
        if (routePoints.Count == 0)
        {
            routePoints.AddRange(pathParent.Children.Select(point => point.Position));
        }

        return routePoints;
    }
}

/// <summary>Keeps cars or people moving along fixed routes. They live under the main scene, so it takes them away when it goes.</summary>
public sealed class CityTraffic : Component
{
    private const float LookAhead = 0.01f;
    private const int WaitsInCycle = 4;

    /// <summary>Those that have arrived, hidden until they set off again: a person is dear to copy.</summary>
    private readonly List<(TrafficVehicle Template, SceneObject Copy)> _arrived = [];

    private int spawnCallCount;

    public List<TrafficVehicle> trafficVehiclePrefabs = [];
    public List<PathDefinition> pathDefinitions = [];
    public float spawnInterval = 3f;

    protected override void OnFirstFrame() => StartRoutine(SpawnVehiclesContinuously());

    protected override void OnDestroyed()
    {
        // The copies don't hang below this component, so they wouldn't go with it and have to be
        // destroyed here, both those under way and the spares.
        foreach (var vehicle in pathDefinitions.SelectMany(path => path.activeVehicles))
        {
            Tweens.Kill(vehicle.vehicleTransform);
            Things.Destroy(vehicle.vehicleObject);
        }

        _arrived.ForEach(static spare => Things.Destroy(spare.Copy));
    }

    private IEnumerator SpawnVehiclesContinuously()
    {
        while (true)
        {
            yield return WaitWithSpawnLogic();
            pathDefinitions.ForEach(TrySpawnVehicleOnPath);
        }
    }

    private WaitRule WaitWithSpawnLogic()
    {
        // With an interval of 3, the waits are 1, 1, 3 and then something from 2.1 to 3.9 seconds,
        // after which the count is back at 0 and the round begins again.
        var seconds = spawnCallCount switch
        {
            0 or 1 => 1f,
            2 => spawnInterval,
            _ => spawnInterval * Chance.Range(0.7f, 1.3f),
        };
        spawnCallCount = (spawnCallCount + 1) % WaitsInCycle;
        return Wait.Seconds(seconds);
    }

    private void TrySpawnVehicleOnPath(PathDefinition path)
    {
        // The pattern needs two points at least: the first is the start, and the second gives the
        // direction to face.
        if (!IsLive || path.activeVehicles.Count >= path.maxActiveVehicles || trafficVehiclePrefabs.Count == 0
            || path.GetRoute() is not [var start, var heading, ..] route)
        {
            return;
        }

        var template = Chance.Pick(trafficVehiclePrefabs);
        var copy = CopyOf(template);
        // Set before the copy is shown, since a spare still stands where its last trip ended.
        copy.Placement.SetPose(start, Rotations.Look(heading - start));
        copy.SetActive(true);
        var vehicle = new TrafficVehicle { vehicleTransform = copy.Placement, vehicleObject = copy, moveSpeed = template.moveSpeed };
        path.activeVehicles.Add(vehicle);

        // The time depends on the number of points and not on metres: 8 points at a speed of 2
        // take 4 seconds. Points set far apart are thus passed faster, and moveSpeed must be above
        // zero.
        var way = copy.Placement.TweenPath(route, route.Count / vehicle.moveSpeed, LookAhead).Ease(Ease.InOutSine).LiveWith(this);
        copy.Get<TrafficObject>()?.movementTween = way;
        way.OnComplete(() =>
        {
            copy.SetActive(false);
            _arrived.Add((template, copy));
            // Has to come before the next try, or a path at its limit would still look full and
            // refuse it.
            path.activeVehicles.Remove(vehicle);
            TrySpawnVehicleOnPath(path);
        });
    }

    private SceneObject CopyOf(TrafficVehicle template)
    {
        // If there is no match, Find returns an empty tuple, which isn't in the list; Remove then
        // returns false, and a new copy is made.
        var spare = _arrived.Find(arrived => arrived.Template == template);
        return _arrived.Remove(spare)
            ? spare.Copy
            : Things.Clone(template.vehicleObject, Vector3.Zero, Quaternion.Identity, CutSceneManager.instance?.npcTransform);
    }

    /// <summary>
    /// Serves both as a template, whose vehicleObject is cloned, and as the record of one copy
    /// under way.
    /// </summary>
    public sealed class TrafficVehicle
    {
        public Placement? vehicleTransform;
        public required SceneObject vehicleObject;

        /// <summary>Points of the route a second.</summary>
        public float moveSpeed;
    }
}
