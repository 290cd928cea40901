using Game.Companion.Gate;

namespace Game.Companion.Typing;

/// <summary>Sends when the finger goes down: by the time it lifts, a closing keyboard has moved the button away.</summary>
public sealed class AumiSendOnPress : Component, IPressHandler
{
    [NotAuthored]
    public Action? onPress { get; set; }

    public void OnPointerDown(PointerEvent press)
    {
        if (Owner.Get<Button>() is not { IsInteractable: false })
        {
            press.ClickAllowed = false;
            ChatBotTapSound.Play();
            onPress?.Invoke();
        }
    }

    public void OnPointerUp(PointerEvent press)
    {
    }
}
