using System.Collections;
using Game.Base.Panels;
using Game.Minigames.Combat;
using Game.Shell;

namespace Buildings;

/// <summary>A section with a building that the hero walks into and out of, under a camera of its own.</summary>
public sealed class InteractibleBuilding : BuildingsSection
{
    /// <summary>The hero faces the point this share of the walk ahead, and stops turning for its last hundredth.</summary>
    private const float LookAhead = 0.1f;

    private const float LastTurn = 0.99f;

    public string buildingId = "";

    /// <summary>On from the start of the walk in to the end of the walk out. Without it the hero doesn't enter.</summary>
    public VirtualCamera? entrySequenceCam;

    public Placement[] entryPathTransformPositions = [];
    public Placement[] exitPathTransformPositions = [];
    public float entryDuration = 7f;
    public float exitDuration = 4f;
    public float rotationSpeed = 5f;
    public BoundEvent onEnterBuilding = new();

    private Routine? _walk;

    /// <summary>How the hero stood when he turned in; none while he is not here.</summary>
    private Quaternion? _headingOutside;

    /// <summary>The hero has walked into the building with this id.</summary>
    public static event Action<string>? OnEnterBuilding
    {
        add => Session.State<Listeners>().Entered += value;
        remove => Session.State<Listeners>().Entered -= value;
    }

    /// <summary>A walk ends with its section, so one that was cut short doesn't lock the door for the section's next use.</summary>
    public bool isMoving => _walk is { IsDone: false };

    private static Placement Hero => ScriptRegistry.Current.player.Placement;

    public static Vector3[] GetPathPositions(Placement[] waypoints) => Array.ConvertAll(waypoints, waypoint => waypoint.Position);

    /// <summary>Every leg takes the same share of the walk, whatever its length.</summary>
    public static Vector3 GetPositionAlongPath(Vector3[] positions, float share)
    {
        var along = (positions.Length - 1) * share;
        var leg = (int)along;
        return leg >= positions.Length - 1 ? positions[^1] : Vector3.Lerp(positions[leg], positions[leg + 1], along - leg);
    }

    public void PlayEntrySequence()
    {
        if (!isMoving && entrySequenceCam != null)
        {
            entrySequenceCam.LookAt = Hero;
            entrySequenceCam.MakeLive();
            _headingOutside = Hero.Rotation;
            _walk = StartRoutine(MoveAlongPath(entryPathTransformPositions, entryDuration, EnterBuilding));
        }
    }

    public void PlayExitSequence()
    {
        if (!isMoving)
        {
            // The cover may still be on its way down, and would flash.
            var cover = ScriptRegistry.Panel(PanelId.ScreenFade);
            Tweens.Kill(cover.canvasGroup);
            cover.Hide();
            CrewManager.instance?.CrewMembersMove();
            _walk = StartRoutine(MoveAlongPath(exitPathTransformPositions, exitDuration, OnFinishExit));
        }
    }

    public void EnterBuilding()
    {
        ScriptRegistry.Panel(PanelId.ScreenFade).Show();
        onEnterBuilding.Invoke();
        Session.State<Listeners>().Entered?.Invoke(buildingId);
    }

    public void OnFinishExit()
    {
        _headingOutside = null;
        entrySequenceCam.Alive()?.On = false;
        CrewManager.instance?.CrewMembersMove();
        ScriptRegistry.Current.textGameController.advanceButton.ToggleShowElipsis(false);
    }

    /// <summary>The next street keeps the hero's y and z, so he must not be left indoors.</summary>
    protected override void OnDisabled()
    {
        entrySequenceCam.Alive()?.On = false;
        if (_headingOutside is { } heading && exitPathTransformPositions is [.., var outside])
        {
            ScriptRegistry.Instance?.player.Alive()?.Placement.SetPose(outside.Position, heading);
        }

        _headingOutside = null;
    }

    private IEnumerator MoveAlongPath(Placement[] waypoints, float duration, Action arrived)
    {
        var hero = Hero;
        var positions = GetPathPositions(waypoints);
        for (var elapsed = 0f; elapsed < duration; elapsed += GameClock.Delta)
        {
            var share = elapsed / duration;
            hero.Position = GetPositionAlongPath(positions, share);
            var heading = (GetPositionAlongPath(positions, MathF.Min(share + LookAhead, 1f)) - hero.Position).Direction();
            if (share < LastTurn && heading != Vector3.Zero)
            {
                hero.Rotation = Quaternion.Slerp(hero.Rotation, Rotations.Look(heading), Maths.Clamp01(rotationSpeed * GameClock.Delta));
            }

            yield return null;
        }

        hero.Position = positions[^1];
        _walk = null;
        arrived();
    }

    private sealed class Listeners
    {
        public Action<string>? Entered;
    }
}
