/*
 * Gives a button its press effect and click sound. AddTo adds each only where it is missing, so
 * calling it again on the same button changes nothing and the sound isn't doubled. The component
 * hooks Play to the button's click when it wakes.
 */
using Game.Base.Sound;
using NewButtonEffect;

namespace Game.Companion.Gate;

/// <summary>The press effect and the click of the chat's buttons.</summary>
[Needs(typeof(Button))]
public sealed class ChatBotTapSound : Component
{
    private const float PressedShade = 200f / 255f;

    public static void AddTo(Button? button)
    {
        if (button == null)
        {
            return;
        }

        // A button that already has an effect keeps it, together with its own press scale and
        // colour; only the sound is added.
        if (button.Owner.Get<ButtonEffect>() is null)
        {
            var effect = button.Owner.Add<ButtonEffect>();
            effect.effectTarget = button.Owner;
            effect.pressedColor = new(PressedShade, PressedShade, PressedShade);

            if (button.Target.Alive() is { } shown)
            {
                effect.targetGraphic = shown;
                effect.originalColor = shown.Colour;
            }

            // Else the button would show the press a second time.
            button.PressedScale = 1f;
            button.PressedColour = Colour.White;
        }

        button.Owner.GetOrAdd<ChatBotTapSound>();
    }

    public static void Play() => SoundManager.Instance?.PlaySFX(SoundManager.ClickEffect);

    protected override void OnWake() => Owner.Require<Button>().Click.Add(Play);
}
