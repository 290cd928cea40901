using Engine.Collisions;
using Engine.Inputs;
using Game.Base.Sound;
using Game.Character;
using Game.Character.SetUp;
using Game.Minigames.Rides.Course;
using Game.Minigames.Rides.Looks;
using Game.Shell;

namespace Game.Minigames.Rides;

/// <summary>
/// The rider: he moves along the course while the first finger is down. He runs before his follower, so letting go stops him at once.
/// </summary>
[RunOrder(-10)]
public sealed class PlayerControllerDelivaryMinigame : CoursePart
{
    public const string RiderTag = "Player";
    public const string StandingState = "Bicycle_Standing";
    public const string RidingState = "Bicycle_Slow";
    public const float CarSpeed = 20f;

    private const float FadeSeconds = 0.1f;

    public required PathMover splineFollower;
    public float speed = 10f;

    /// <summary>The share of the path from which he rides at half speed.</summary>
    public float stopDistace = 0.9f;

    public bool isMove = true;
    public bool isCycleMinigame;

    /// <summary>That of the body which is shown.</summary>
    public required Animator cycleAnimcontroller;

    public string currentAnim = "";
    public bool reachedEnd;

    /// <summary>The course's lanes add their cars.</summary>
    public List<PathMover> carObstacles = [];

    public required SceneObject africanCharacter;
    public required SceneObject caucasianCharacter;
    public required Placement collectedBoxParent;
    public required ParcelStack gridLayoutGroup3D;

    /// <summary>Metres from the start.</summary>
    public float Distance => splineFollower.Fraction * Course.route.Length;

    internal static DelivaryMinigameController Controller => ScriptRegistry.Current.cutSceneManager.delivaryMinigameController;

    /// <summary>The rider whose collider this is, or none.</summary>
    public static PlayerControllerDelivaryMinigame? Of(Collider collider) =>
        collider.Tag == RiderTag ? collider.Placement.Parent.Alive()?.Owner.Get<PlayerControllerDelivaryMinigame>() : null;

    public void CarRestart()
    {
        foreach (var car in carObstacles)
        {
            car.Fraction = 0f;
            car.Speed = CarSpeed;
        }
    }

    public void PlayCycleAnim(string state)
    {
        if (isCycleMinigame && state != currentAnim)
        {
            cycleAnimcontroller.FadeTo(state, FadeSeconds);
            currentAnim = state;
        }
    }

    public void EnableCharacter()
    {
        var type = CharacterSelectionHandler.SelectedBodyType;
        if (type is BodyType.CAUCASIAN or BodyType.AFRICAN)
        {
            HeroBodies.Show(type, caucasianCharacter, africanCharacter);
            var body = type == BodyType.AFRICAN ? africanCharacter : caucasianCharacter;
            cycleAnimcontroller = body.Require<Animator>();
            body.Require<CustomizableCharacter>().EquipOutfitFromSave();
        }
    }

    public void OnPathEndReached(float fraction)
    {
        reachedEnd = true;
        SoundManager.Instance?.PlaySFX("bicycleBell");
        Controller.arrival.Celebrate(Course.goal);
        CallAfter(RideArrival.Seconds, ScriptRegistry.Current.cutSceneManager.EndDelivaryMinigame);
    }

    protected override void OnEnabled()
    {
        reachedEnd = false;
        currentAnim = "";
        EnableCharacter();
    }

    protected override void OnFirstFrame()
    {
        splineFollower.Follow = true;
        splineFollower.StopAtEnd = true;
        splineFollower.EndReached.Add(OnPathEndReached);
        Stand();
    }

    protected override void OnFrame()
    {
        if (Input.PrimaryDown)
        {
            Controller.FTUEObject.SetActive(false);
        }

        // Stopping comes first: neither a finger on the failed screen nor a mouse that was let go over a button may keep him rolling.
        if (reachedEnd || Controller.HasFailed || !Input.PrimaryHeld)
        {
            Stand();
        }
        else if (!DetectClickOnUI.IsPointerOverUIElement())
        {
            splineFollower.Speed = !isMove ? 0f : splineFollower.Fraction >= stopDistace ? speed / 2f : speed;
            PlayCycleAnim(RidingState);
        }
    }

    private void Stand()
    {
        splineFollower.Speed = 0f;
        PlayCycleAnim(StandingState);
    }
}
