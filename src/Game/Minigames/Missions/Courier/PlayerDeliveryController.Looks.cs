/*
 * Shows the courier's riding and stopping on his body and his vehicle. ShowRiding is the switch:
 * it sets the animators' state, runs or pauses the wheels and the model's looper, and tilts the
 * vehicle's front up or down. The wheel tweens are made at the first toggle and afterwards just
 * played and paused. SetPlayerModel chooses the body, either between two whole heroes in the scene
 * or between two records, and leaves in currentPlayerModel the animator that SetBicycleState
 * triggers.
 */
using Game.Character;
using Game.Character.SetUp;

namespace Game.Minigames.Missions.Courier;

// His body, his vehicle, and what they do when he rides and stops.
public sealed partial class PlayerDeliveryController
{
    private const float FullTurn = 360f;

    /// <summary>
    /// One endless turn for each wheel, filled by PrepWheelTweens.
    /// </summary>
    private readonly List<Tween> wheelTweens = [];
    private Tween? currentRotationTween;
    private bool wheelTweensPrepped;

    /// <summary>The part that tilts.</summary>
    public Placement? bikeVisual;

    public float raiseAngle = -220f;
    public float raiseDuration = 0.5f;
    public float downDuration = 0.3f;
    public PlayerModel currentPlayerModel = new();
    public PlayerModel caucasianPlayerModel = new();
    public PlayerModel africanPlayerModel = new();

    /// <summary>The scene has a whole hero for each body type instead of the two records.</summary>
    public bool usingNewMinigamePrefab;

    public SceneObject? minigamePrefab_White;
    public SceneObject? minigamePrefab_Black;

    /// <summary>Hears of the fall and the recovery.</summary>
    public Animator? mainVehicleAnimator;

    /// <summary>Hears of every <see cref="BicycleStates"/>.</summary>
    public Animator? vehicleAnimator;

    public List<Placement?> wheelTransforms = [];

    /// <summary>Degrees a second.</summary>
    public float rotationSpeed = 360f;

    /// <summary>Each name is also an animator's trigger.</summary>
    public enum BicycleStates
    {
        Ride = 0,
        Mount = 1,
        Stop = 2,
    }

    public BicycleStates currentBicycleState { get; private set; } = BicycleStates.Stop;

    public void SetBicycleState(BicycleStates state)
    {
        currentBicycleState = state;
        // The enum name is sent as the trigger, so renaming a state means renaming it in both
        // animators too.
        currentPlayerModel.animator.Alive()?.SetTrigger(state.ToString());
        vehicleAnimator.Alive()?.SetTrigger(state.ToString());
    }

    /// <summary>With <paramref name="checkState"/>, not if he is riding by then.</summary>
    public void SetBicycleStateWithDelay(BicycleStates state, float delay, bool checkState) => CallAfter(delay, () =>
    {
        // Looks at the state when the delay is over, not when the call was made, so a late stop
        // does not break into a ride that has begun since.
        if (!checkState || currentBicycleState != BicycleStates.Ride)
        {
            SetBicycleState(state);
        }
    });

    public void RaiseFront() => Tilt(raiseAngle, raiseDuration, Ease.OutBack);

    public void LowerFront() => Tilt(0f, downDuration, Ease.InOutSine);

    public void ToggleWheelRotation(bool spin)
    {
        // Must come first, as the list is empty until then.
        PrepWheelTweens();
        foreach (var wheel in wheelTweens)
        {
            if (spin)
            {
                wheel.Play();
            }
            else
            {
                wheel.Pause();
            }
        }
    }

    public void SetPlayerModel(BodyType bodyType)
    {
        EngineLog.Info($"BODY: {bodyType}");
        if (usingNewMinigamePrefab)
        {
            ToggleMinigamePrefab(bodyType);
            return;
        }

        // Both bodies go dark first, so that the one shown before does not stay beside the new
        // choice.
        caucasianPlayerModel.animator.Alive()?.Owner.SetActive(false);
        africanPlayerModel.animator.Alive()?.Owner.SetActive(false);
        // A stored choice that names one of these two types overrides the argument.
        if (CharacterSelectionHandler.SelectedCharacterName is nameof(BodyType.CAUCASIAN) or nameof(BodyType.AFRICAN))
        {
            bodyType = Enum.Parse<BodyType>(CharacterSelectionHandler.SelectedCharacterName);
            // Takes a copy, so that changes to the current model's fields leave the record of the
            // body type as it was.
            currentPlayerModel = ModelOf(bodyType).Copy();
            currentPlayerModel.animator.Alive()?.Owner.SetActive(true);
            currentPlayerModel.model.Alive()?.SetActive(true);
        }

        // Without a stored choice just the animator is exchanged, by the argument, and the other
        // fields of the current model stay.
        currentPlayerModel.animator = ModelOf(bodyType).animator;
    }

    public void ToggleMinigamePrefab(BodyType bodyType)
    {
        minigamePrefab_White.Alive()?.SetActive(bodyType == BodyType.CAUCASIAN);
        minigamePrefab_Black.Alive()?.SetActive(bodyType != BodyType.CAUCASIAN);
    }

    /// <summary>Scenes may still call it.</summary>
    public void LoadCharacterModel() { }

    /// <summary>
    /// Any type but AFRICAN falls to the other record.
    /// </summary>
    private PlayerModel ModelOf(BodyType bodyType) => bodyType == BodyType.AFRICAN ? africanPlayerModel : caucasianPlayerModel;

    private void ShowRiding(bool isRiding)
    {
        // Who lies in the road stays down when the finger comes up.
        if (!IsDead)
        {
            SetBicycleState(isRiding ? BicycleStates.Ride : BicycleStates.Stop);
        }

        ToggleWheelRotation(isRiding);
        if (isRiding)
        {
            currentPlayerModel.GetRotationLooper.Alive()?.ResumeTween();
            RaiseFront();
        }
        else
        {
            // Needed for the fallen rider, for whom SetBicycleState was skipped: his state leaves
            // Ride without a trigger reaching the animators.
            currentBicycleState = BicycleStates.Stop;
            currentPlayerModel.GetRotationLooper.Alive()?.PauseTween();
            LowerFront();
        }
    }

    private void Tilt(float angle, float seconds, Ease ease)
    {
        if (bikeVisual != null)
        {
            // A lowering can begin while the raising still runs, and both would turn the same
            // part.
            currentRotationTween?.Kill();
            // Only X is replaced; the other two angles are aimed at their present values.
            currentRotationTween = bikeVisual.TweenLocalRotation(bikeVisual.LocalEuler with { X = angle }, seconds).Ease(ease);
        }
    }

    private void PrepWheelTweens()
    {
        // The flag is set once, so wheels added to the list later get no tween.
        if (wheelTweensPrepped)
        {
            return;
        }

        wheelTweensPrepped = true;
        foreach (var wheel in wheelTransforms.Where(wheel => wheel != null).OfType<Placement>())
        {
            // The speed becomes the time of one turn: 360 degrees a second gives 1 second, 720
            // gives half. It is read here once, so a later change does not reach the wheels.
            var turn = wheel.TweenLocalRotation(Vector3.UnitX * FullTurn, FullTurn / rotationSpeed, RotateMode.AddAboutLocalAxes);
            // Incremental loops go on from where the last turn ended. The tween starts paused, so
            // that ToggleWheelRotation decides when it runs.
            wheelTweens.Add(turn.Ease(Ease.Linear).Loops(Tween.Forever, Loop.Incremental).Pause());
        }
    }

    public sealed class PlayerModel
    {
        /// <summary>What follows the path.</summary>
        public Placement? transform;

        public SceneObject? model;
        public Animator? animator;
        public RotationLooper? GetRotationLooper;

        /// <summary>
        /// A shallow copy: the fields are its own, but they point to the same scene objects.
        /// </summary>
        internal PlayerModel Copy() => (PlayerModel)MemberwiseClone();
    }
}
