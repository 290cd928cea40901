using Game.Base.Sound;
using Game.Shell;

namespace Game.Minigames.Combat.Duel;

/// <summary>The card of a finishing move. A side that is turned by a right angle is edge on, and so not seen.</summary>
public sealed class ExecuteCombatMoveButton : Component
{
    private const float HapticSeconds = 0.5f;
    private const float HalfFlipSeconds = 0.3f;
    private const float BackSeconds = 0.5f;
    private const float Punch = 0.25f;

    private static readonly Vector3 EdgeOn = new(0f, 90f, 0f);

    public required Picture cardFront;
    public required Picture cardBack;
    public required Picture moveImage;
    public required Label moveNameText;
    public required Button button;

    [NotAuthored]
    public CombatMovesManager.CombatMove? combatMove { get; set; }

    public void SetUIElements()
    {
        if (combatMove is not { unlocked: true })
        {
            Owner.SetActive(false);
            return;
        }

        Present(combatMove, OnButtonPress);
        cardBack.Placement.LocalEuler = EdgeOn;
        cardFront.Placement.LocalEuler = Vector3.Zero;
    }

    /// <summary>Switches the card on with this move, and with one thing to do when it is pressed.</summary>
    public void Present(CombatMovesManager.CombatMove move, Action pressed)
    {
        Owner.SetActive(true);
        combatMove = move;
        moveImage.Sprite = move.Sprite;
        moveNameText.Text = move.Title;
        button.Interactable = true;
        button.Click.RemoveAll();
        button.Click.Add(pressed);
    }

    public void OnButtonPress()
    {
        ScriptRegistry.Panel(CombatPanels.FinishCombat).Hide();
        Tweens.After(HapticSeconds, HapticManager.MediumHapticTouch).LiveWith(this);
    }

    /// <summary>Turns the card face up.</summary>
    public void OnUnlockMove()
    {
        HapticManager.MediumHapticTouch();

        // The back comes up again under the front. This begins before the flip, which therefore decides how the front lies.
        cardFront.Placement.TweenLocalRotation(EdgeOn, BackSeconds)
            .OnComplete(() => cardBack.Placement.TweenLocalRotation(Vector3.Zero, BackSeconds).LiveWith(this))
            .LiveWith(this);
        Tweens.Chain()
            .Then(cardBack.Placement.TweenLocalRotation(EdgeOn, HalfFlipSeconds))
            .Call(() => cardFront.Owner.SetActive(true))
            .Then(cardFront.Placement.TweenLocalRotation(Vector3.Zero, HalfFlipSeconds))
            .At(0f, Placement.PunchScale(new Vector3(Punch), 2f * HalfFlipSeconds, vibrato: 10, elasticity: 0.5f))
            .LiveWith(this);
    }

    /// <summary>Face down.</summary>
    public void Reset()
    {
        cardBack.Placement.LocalEuler = Vector3.Zero;
        cardFront.Placement.LocalEuler = EdgeOn;
    }

    public void PutAway()
    {
        Owner.SetActive(false);
        Reset();
    }
}
