using Engine.Collisions;
using Game.Base.Sound;

namespace Game.Minigames.Missions.Road;

/// <summary>
/// Judges the answer to the encounter beside it. The right one is waved through with line 1; the wrong one hears line 2 and
/// costs a parcel. The opening line gives away which is which.
/// </summary>
public sealed class EncounterOutcome : Component
{
    private const float ReadingSeconds = 3f;

    private bool _isAnswered;

    public required DeliveryEncounter encounter;
    public required Button strength;
    public required Button fold;
    public required Animator stranger;
    public bool yieldsToStrength;

    public bool AwaitsAnswer => !_isAnswered && encounter.playerDeliveryController != null;

    protected override void OnWake()
    {
        strength.Click.Add(() => Answer(showsStrength: true));
        fold.Click.Add(() => Answer(showsStrength: false));
    }

    private void Answer(bool showsStrength)
    {
        if (_isAnswered || encounter.playerDeliveryController.Alive() is not { } courier)
        {
            return;
        }

        _isAnswered = true;

        // A crash further on sets the courier back, perhaps to before this place.
        Owner.Require<Collider>().On = false;
        var isRight = showsStrength == yieldsToStrength;
        courier.ShowEncounterButtons(false);
        encounter.PlayDialogue(isRight ? 1 : 2);
        stranger.FadeTo(!isRight ? "M_Point" : showsStrength ? "M_Hands_Up" : "M_Wave");
        SoundManager.Instance?.PlaySFX(isRight ? "statUp" : "statDown");
        if (!isRight)
        {
            courier.GetDeliveryAgent.Alive()?.ProcessObstacleCollision();
        }

        CallAfter(ReadingSeconds, () => courier.ToggleEncounter(false));
    }
}
