/*
 * Turns a platform by half turns so that the chosen one of two heroes faces front. A swipe turns
 * it first and then reports the new body type to the selection handler. A choice made elsewhere
 * arrives through the static event, is kept in _announced, and makes OnFrame turn the platform
 * once no turn is running. Whenever _announced and currentBodyType differ, a turn is still owed.
 */
using Engine.Inputs;
using Game.Shell.Boot;

namespace Game.Character.SetUp;

/// <summary>The turntable with the two heroes: a swipe turns it by half and chooses the one who comes to the front.</summary>
public sealed class SwipeRotator : Component
{
    private const string IdlePose = "crossHands";
    private const float HalfTurn = 180f;

    public bool inputEnabled = true;
    public required CharacterSelectionHandler GetCharacterSelectionHandler;
    public required Placement targetTransformToRotate;

    /// <summary>In pixels.</summary>
    public float swipeThreshold = 50f;

    public float rotationDuration = 0.5f;

    /// <summary>
    /// Null unless exactly one finger has been followed from its start, so a second finger cancels
    /// the swipe.
    /// </summary>
    private Vector2? _swipeStartPos;
    private Tween? _currentTween;
    private Vector3 _baseEuler;
    private BodyType _announced;

    /// <summary>Who stands in front, or is on his way there.</summary>
    public BodyType currentBodyType { get; private set; }

    private bool IsTurning => _currentTween is { IsDone: false };

    public void SetInputEnabled(bool enabled) => inputEnabled = enabled;

    /// <summary>Bound to a tap on the heroes, which chooses nobody: that takes a swipe or a button.</summary>
    public void OnSelectCustomerClicked()
    {
    }

    public void RotateBasedOnSwipe(bool toTheRight)
    {
        if (inputEnabled && !IsTurning)
        {
            Turn(toTheRight);
            // Turn has already set _announced to this type, so hearing it back through the event
            // doesn't cause a second turn.
            GetCharacterSelectionHandler.SelectBodyType(currentBodyType);
            GameInit.instance?.handftue.Hide();
        }
    }

    protected override void OnFirstFrame()
    {
        _baseEuler = targetTransformToRotate.LocalEuler;
        // Both start equal, so the first frame owes no turn.
        _announced = currentBodyType = GetCharacterSelectionHandler.bodyType;
        ApplyIdlePose(currentBodyType);
        CharacterSelectionHandler.OnBodyTypeSelected += OnAnnounced;
    }

    /// <summary>
    /// The event is static and would otherwise keep calling this object after its end.
    /// </summary>
    protected override void OnDestroyed() => CharacterSelectionHandler.OnBodyTypeSelected -= OnAnnounced;

    protected override void OnFrame()
    {
        // Whoever was chosen by his button comes to the front too.
        if (_announced != currentBodyType && !IsTurning)
        {
            // With two bodies, one half turn in either direction brings up the other. A choice
            // announced during a turn waits here until that turn is done.
            Turn(toTheRight: false);
        }

        if (Input.Touches is not [var touch])
        {
            _swipeStartPos = null;
        }
        else if (touch.Phase == TouchPhase.Began)
        {
            _swipeStartPos = touch.Position;
        }
        else if (touch.Phase == TouchPhase.Ended && touch.Position.X - _swipeStartPos?.X is { } way && MathF.Abs(way) >= swipeThreshold)
        {
            // From x 300 to x 240 the way is -60, which passes the default threshold of 50 and
            // turns with toTheRight false.
            RotateBasedOnSwipe(way > 0f);
        }
    }

    private void OnAnnounced(BodyType type) => _announced = type;

    private void Turn(bool toTheRight)
    {
        // Counts whole half turns from the starting angle, so small errors don't add up. With a
        // base of 0 and a reading of 179.9, the count rounds to 1; a turn with toTheRight false
        // makes it 2, and the target 360.
        var halfTurns = MathF.Round((targetTransformToRotate.LocalEuler.Y - _baseEuler.Y) / HalfTurn) + (toTheRight ? -1f : 1f);
        var target = _baseEuler with { Y = _baseEuler.Y + (HalfTurn * halfTurns) };
        _currentTween = targetTransformToRotate.TweenLocalRotation(target, rotationDuration, RotateMode.Beyond360).Ease(Ease.OutQuad);
        SetBodyType(currentBodyType == BodyType.CAUCASIAN ? BodyType.AFRICAN : BodyType.CAUCASIAN);
        ApplyIdlePose(currentBodyType);
    }

    private void SetBodyType(BodyType type) => _announced = GetCharacterSelectionHandler.bodyType = currentBodyType = type;

    private void ApplyIdlePose(BodyType type)
    {
        foreach (var body in Enum.GetValues<BodyType>())
        {
            // Visits both bodies, so the flag is cleared on one as it is set on the other; a
            // missing selection or animator is skipped.
            GetCharacterSelectionHandler.GetCharacterSelection()?.ModelOf(body).Get<Animator>()?.SetFlag(IdlePose, body == type);
        }
    }
}
