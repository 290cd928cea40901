/*
 * Holds whether a street figure has been knocked over, and which of its looks is shown. KillObject
 * sets dead, stops the tween, triggers the animation and schedules the owner's switch-off; Revive
 * takes that back. Pedestrian reads dead each frame to choose between walking and tumbling.
 */
namespace Game.Minigames.Rides.Traffic;

/// <summary>Somebody in the street who can be knocked over.</summary>
public sealed class TrafficObject : Component
{
    private const string DieTrigger = "Die";

    /// <summary>That of the look which is shown.</summary>
    public Animator? animator;

    /// <summary>Its way through the street, if a tween moves it.</summary>
    [NotAuthored]
    public Tween? movementTween;

    public float disableDelay = 2f;
    public bool dead;
    public List<VisualCharacterModel> visualCharacters = [];
    public VisualCharacter activeCharacter;

    public enum VisualCharacter
    {
        Character_0,
        Character_1,
        Character_2,
        Character_3,
        Character_4,
        Character_5,
        Character_6,
        Character_7,
        Character_8,
    }

    public void AssignRandomVisual()
    {
        if (visualCharacters.Count > 0)
        {
            activeCharacter = Chance.Pick(visualCharacters).characterType;
            // Looks are matched by type, so entries that share the picked type are all shown.
            visualCharacters.ForEach(look => look.visualModel.Alive()?.SetActive(look.characterType == activeCharacter));
            animator = GetAnimatorFromActiveCharacter();
        }
    }

    public void KillObject()
    {
        // A second hit must not restart the animation or schedule another switch-off.
        if (dead)
        {
            return;
        }

        dead = true;
        movementTween?.Kill();
        if (GetAnimatorFromActiveCharacter() is { } shown)
        {
            shown.SetTrigger(DieTrigger);
        }
        else
        {
            EngineLog.Info("no animator on traffic obstacle");
        }

        CallAfter(disableDelay, DisableAfterDelay);
    }

    /// <summary>Puts it back on its feet, for a replay.</summary>
    public void Revive()
    {
        // Must come first: a switch-off still pending from the last knock would otherwise hide the
        // revived figure.
        CancelCalls();
        dead = false;
        Owner.SetActive(true);
    }

    protected override void OnEnabled() => AssignRandomVisual();

    /// <summary>
    /// Looked up afresh from the list; null when no entry of the active type has a living model
    /// with an animator.
    /// </summary>
    private Animator? GetAnimatorFromActiveCharacter() =>
        visualCharacters.Find(look =>
            look.characterType == activeCharacter && look.visualModel != null)?.visualModel.Alive()?.Get<Animator>();

    private void DisableAfterDelay() => Owner.SetActive(false);

    public sealed class VisualCharacterModel
    {
        public VisualCharacter characterType;
        public SceneObject? visualModel;
    }
}
