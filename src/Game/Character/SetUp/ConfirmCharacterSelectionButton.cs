/*
 * Turns the latest announced body type into something the player can confirm. Each announcement
 * enables the button, remembers the type and binds Confirm, which passes that type to the handler.
 */
using Game.Base.Sound;

namespace Game.Character.SetUp;

/// <summary>Confirms the body type that was announced last, and does nothing before the first.</summary>
[Needs(typeof(Button))]
public sealed class ConfirmCharacterSelectionButton : Component
{
    public required CharacterSelectionHandler handler;

    public BodyType bodyType { get; private set; }

    protected override void OnEnabled() => CharacterSelectionHandler.OnBodyTypeSelected += OnAnnounced;

    protected override void OnDisabled() => CharacterSelectionHandler.OnBodyTypeSelected -= OnAnnounced;

    private void OnAnnounced(BodyType type)
    {
        var button = Owner.Require<Button>();
        button.Interactable = true;
        bodyType = type;
        // Clearing first keeps one Confirm however many announcements come; otherwise two
        // announcements would confirm twice on one tap.
        button.Click.RemoveAll();
        button.Click.Add(Confirm);
    }

    private void Confirm()
    {
        UiClickFeedback.Click();
        handler.ConfirmSelection(bodyType);
    }
}
