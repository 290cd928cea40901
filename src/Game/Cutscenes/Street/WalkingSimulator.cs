using System.Collections;
using Game.Character;
using Game.DayPlay.Runner;
using Game.Minigames.Combat;
using Game.Shell;

namespace Buildings;

/// <summary>
/// The endless street along +x that the hero walks while the conversation goes on. When he nears its end, all sections but the
/// last go back to their pools and a new one is attached; so a section must be longer than the threshold plus what the
/// camera sees behind him.
/// </summary>
public sealed class WalkingSimulator : Component
{
    private const float CoverSeconds = 1f;
    private const float SettleSeconds = 1f;
    private const int FewestSections = 2;

    public BuildingsSection[] buildingSectionPrefabs = [];
    public int initialSectionCount = 5;
    public int poolSizePerSection = 3;

    /// <summary>The street grows when the hero is nearer than this to its end.</summary>
    public float distanceSpawnThreshold = 10f;

    public required PlayerCharacterController player;

    /// <summary>A marker that is kept at the street's far end.</summary>
    public required Placement endPointTransform;

    public Placement? playerStartPosition;

    /// <summary>Shown for as long as the street is: its light, its people, what lies behind it.</summary>
    public SceneObject? surroundings;

    private readonly List<BuildingsSection> _activeSections = [];
    private ObjectPool<BuildingsSection>[] _sectionPools = [];

    /// <summary>A street has been laid out; it starts to grow a second later.</summary>
    public event Action? OnInitialized;

    /// <summary>The street is about to go, by <see cref="Exit"/> or <see cref="Close"/>.</summary>
    public event Action? Closed;

    public bool isInitialized { get; private set; }

    /// <summary>Only the very first street puts the hero on its start mark; later ones just take him back to x 0.</summary>
    public bool playerPosSet { get; private set; }

    public float distanceToEndPoint { get; private set; }

    /// <summary>In walking order.</summary>
    public IReadOnlyList<BuildingsSection> activeSections => _activeSections;

    public void Initialize()
    {
        var registry = ScriptRegistry.Current;
        LevelManager.Current.MainCamera.SetActive(true);
        player.Owner.SetActive(true);
        registry.screenFade.FadeInFast(CoverSeconds);

        // A street that is still settling counts too: a second one would be laid out behind it.
        if (_activeSections.Count > 0)
        {
            EngineLog.Warning("BuildingSpawner is already initialized.");
            return;
        }

        for (var i = 0; i < Math.Max(FewestSections, initialSectionCount); i++)
        {
            SpawnSection();
        }

        UpdatedSpawnedSectionPositions();
        surroundings.Alive()?.SetActive(true);
        player.Placement.Position = player.Placement.Position with { X = 0f };
        player.Owner.Require<CrewManager>().CrewMembersMove();
        registry.gameCam.MakeLive(0f);
        registry.textGameController.SetHalfScreenCameraRect();
        OnInitialized?.Invoke();
    }

    public void Exit()
    {
        ScriptRegistry.Current.screenFade.FadeInFast(CoverSeconds);
        LevelManager.Current.MainCamera.SetActive(false);
        Close();
    }

    /// <summary>
    /// Takes the street away and leaves cover and cameras alone, for a day that ends or is left while the hero is still walking.
    /// </summary>
    public void Close()
    {
        Closed?.Invoke();
        isInitialized = false;
        StopRoutines();
        DeactivateSections(keep: 0);
        surroundings.Alive()?.SetActive(false);
        player.Alive()?.Owner.SetActive(false);
    }

    protected override void OnWake() =>
        _sectionPools = Array.ConvertAll(buildingSectionPrefabs, template =>
            new ObjectPool<BuildingsSection>(template, poolSizePerSection, Placement));

    protected override void OnFrame()
    {
        if (!isInitialized)
        {
            return;
        }

        distanceToEndPoint = Vector3.Distance(player.Placement.Position, endPointTransform.Position);
        if (distanceToEndPoint < distanceSpawnThreshold)
        {
            DeactivateSections(keep: 1);
            SpawnSection();
            UpdatedSpawnedSectionPositions();
        }
    }

    protected override void OnDestroyed() => Array.ForEach(_sectionPools, pool => pool.Clear());

    private void SpawnSection()
    {
        var section = Chance.Pick(_sectionPools).Get(Vector3.Zero, Quaternion.Identity);
        section.spawner = this;
        _activeSections.Add(section);
    }

    private void UpdatedSpawnedSectionPositions()
    {
        for (var i = 1; i < _activeSections.Count; i++)
        {
            _activeSections[i].Placement.Position = _activeSections[i - 1].attachementPoint.Position;
        }

        endPointTransform.Position = _activeSections[^1].attachementPoint.Position;
        StartRoutine(InitializeUpdate());
    }

    private IEnumerator InitializeUpdate()
    {
        yield return Wait.Seconds(SettleSeconds);
        isInitialized = true;
        if (!playerPosSet)
        {
            player.Placement.Position = _activeSections[0].startPosition.Position;
            playerPosSet = true;
        }
    }

    /// <summary>Returns the sections to their pools, from the rearmost on, but for the last few.</summary>
    private void DeactivateSections(int keep)
    {
        while (_activeSections.Count > keep)
        {
            ReturnSectionToPool(_activeSections[0]);
        }
    }

    // An inactive section is free in whichever pool made it.
    private void ReturnSectionToPool(BuildingsSection section)
    {
        section.Alive()?.Owner.SetActive(false);
        _activeSections.Remove(section);
    }
}
