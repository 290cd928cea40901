using Game.Character.SetUp;

namespace Game.Character;

/// <summary>Shows the one of two bodies that the player chose for the hero, and follows a later change.</summary>
public sealed class CharacterEnabler : Component
{
    public SceneObject? african;
    public SceneObject? caucasian;

    public void EnableCharacter()
    {
        if (african != null && caucasian != null)
        {
            HeroBodies.Show(CharacterSelectionHandler.SelectedBodyType, caucasian, african);
        }
    }

    protected override void OnEnabled()
    {
        CharacterSelectionHandler.OnBodyTypeSelected += OnBodyTypeSelected;
        EnableCharacter();
    }

    protected override void OnFirstFrame() => EnableCharacter();

    protected override void OnDisabled() => CharacterSelectionHandler.OnBodyTypeSelected -= OnBodyTypeSelected;

    private void OnBodyTypeSelected(BodyType _) => EnableCharacter();
}
