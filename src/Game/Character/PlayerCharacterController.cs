/*
 * Moves the hero, fades his animation and keeps the shown body in step with the stored body type.
 * Move and Run set a speed that OnFrame applies until StopMoving clears isMoving, while
 * MoveToPosition works apart from that, through a tween chain. Enabling him, or a new body choice,
 * runs EnableCharacter, which swaps the bodies and hands the running animation to the new
 * animator. Animation changes here pass through FadeTo, so the phone is shown or hidden there too.
 */
using Game.Character.SetUp;

namespace Game.Character;

/// <summary>The hero of the walking scenes. He always walks along the world's +x.</summary>
public sealed class PlayerCharacterController : Component
{
    private const string Walking = "root|M_Walk normal";
    private const string Running = "root|M_Run";
    private const string Standing = "root|M_Idle standing";
    private const string WalkingWithPhone = "M_Walk With Mobile";
    private const string WalkingAndTexting = "M_Walk_texting";
    private const string PhoneId = "phone";
    private const string PhoneHand = "PropRight";
    private const float WalkSpeed = 1f;
    private const float RunSpeed = 6f;
    private const float FadeSeconds = 0.25f;
    private const float FaceCameraSeconds = 0.5f;
    private const float TurnSeconds = 0.3f;
    private const float ApproachSeconds = 3f;

    public bool isMoving;
    public bool moveOnStart;

    /// <summary>In metres a second.</summary>
    public float movementSpeed;

    /// <summary>Follows the shown body, if that has an animator of its own.</summary>
    public Animator? animator;

    public CharacterAttachmentHandler attachmentHandler = new();
    public SceneObject? africanCharacter;
    public SceneObject? caucasianCharacter;

    /// <summary>The one applied last.</summary>
    public BodyType bodyType;

    /// <summary>For fights to subscribe to; the walking hero never attacks.</summary>
    public static event Action<float>? onAttack
    {
        add => Session.State<Listeners>().Attacked += value;
        remove => Session.State<Listeners>().Attacked -= value;
    }

    /// <summary>The one that woke last.</summary>
    public static PlayerCharacterController? instance => Singleton.Of<PlayerCharacterController>();

    public void Move() => SetOff(WalkSpeed, Walking);

    public void Run() => SetOff(RunSpeed, Running);

    public void StopMoving(bool faceCamera)
    {
        isMoving = false;
        if (faceCamera)
        {
            Placement.TweenRotation(new Vector3(0f, 180f, 0f), FaceCameraSeconds);
        }

        FadeTo(Standing);
    }

    /// <summary>
    /// Turns to the target and walks there, at his own height. The caller owns the sequence; <paramref name="faceCamera"/> has no effect.
    /// </summary>
    public void MoveToPosition(Placement target, out TweenChain sequence, bool faceCamera)
    {
        var goal = target.Position with { Y = Placement.Position.Y };
        var way = goal - Placement.Position;
        // Yaw 0 looks along +z, so x comes first in Atan2: a way of (1, 0, 0) gives 90 degrees,
        // (0, 0, -1) gives 180. With no way to go he keeps his present yaw, as Atan2(0, 0) would
        // turn him to 0.
        var heading = way == Vector3.Zero ? Placement.Euler.Y : float.RadiansToDegrees(MathF.Atan2(way.X, way.Z));
        // The walk starts fading in only once the turn is done. The approach takes 3 seconds at
        // any distance, so 6 m means 2 m/s; isMoving stays as it was, and no standing state
        // follows.
        sequence = Tweens.Chain()
            .Then(Placement.TweenRotation(new Vector3(0f, heading, 0f), TurnSeconds).OnComplete(() => FadeTo(Walking)))
            .Then(Placement.TweenPosition(goal, ApproachSeconds).Ease(Ease.Linear));
    }

    public void ToggleUseMobile(bool use) => FadeTo(use ? WalkingWithPhone : Walking);

    /// <summary>For scripts, which pass numbers: anything but 0 takes the phone out.</summary>
    public void ToggleUseMobile(int use) => ToggleUseMobile(use != 0);

    public void UseMobileSeenMsg() => FadeTo(WalkingAndTexting);

    public void CombatController_OnBattleEnd() => Move();

    public void EnableCharacter()
    {
        bodyType = CharacterSelectionHandler.SelectedBodyType;
        if (africanCharacter == null || caucasianCharacter == null)
        {
            EngineLog.Warning($"[PlayerCharacter] african/caucasian body not assigned on '{Name}' -- cannot switch character.");
            return;
        }

        // Read before the bodies are swapped, because the animator field may then point to another
        // body, which has to take up the same state.
        var state = animator.Alive()?.Current;
        HeroBodies.Show(bodyType, caucasianCharacter, africanCharacter);
        var body = bodyType == BodyType.AFRICAN ? africanCharacter : caucasianCharacter;
        body.Get<CustomizableCharacter>()?.EquipOutfitFromSave();
        // With the animator unchanged, the state plays on without a new fade.
        if (body.InChildren<Animator>() is { } own && own != animator)
        {
            animator = own;
            FadeTo(state is { Length: > 0 } ? state : Standing);
        }
    }

    protected override void OnWake() => Singleton.Set(this);

    protected override void OnEnabled()
    {
        CharacterSelectionHandler.OnBodyTypeSelected += OnBodyTypeSelected;
        // A choice announced while he was disabled went unheard, so the stored one is applied now.
        EnableCharacter();
    }

    protected override void OnFirstFrame()
    {
        if (moveOnStart)
        {
            Move();
        }
    }

    protected override void OnFrame()
    {
        if (isMoving)
        {
            Placement.Position += Vector3.UnitX * (GameClock.Delta * movementSpeed);
        }
    }

    protected override void OnDisabled() => CharacterSelectionHandler.OnBodyTypeSelected -= OnBodyTypeSelected;

    /// <summary>
    /// The argument can be ignored: SelectBodyType stores the choice before it announces it, and
    /// EnableCharacter reads the stored one.
    /// </summary>
    private void OnBodyTypeSelected(BodyType _) => EnableCharacter();

    private void SetOff(float speed, string state)
    {
        isMoving = true;
        movementSpeed = speed;
        FadeTo(state);
    }

    private void FadeTo(string state)
    {
        animator.Alive()?.FadeTo(state, FadeSeconds);
        // The phone is hung on the current animator's hand at each fade, so it follows a change of
        // body; a state without a phone hides it.
        if (animator != null && attachmentHandler.GetAttachment(PhoneId)?.item.Alive() is { } phone)
        {
            phone.Placement.SetParent(animator.Placement.FindBelow(PhoneHand));
            phone.SetActive(state is WalkingWithPhone or WalkingAndTexting);
        }
    }

    private sealed class Listeners
    {
        public Action<float>? Attacked;
    }
}
