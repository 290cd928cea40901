/*
 * Shows the state of the microphone and speaker buttons. Callers push state in through the public
 * setters, and colours pass through Paint, which keeps a button's press effect in agreement with
 * its picture. A tap on the speaker goes through ToggleSpeaker, which redraws before it raises the
 * event; SetSpeakerState alone raises nothing.
 */
using NewButtonEffect;

namespace Game.Companion.Panel;

// The microphone's and the speaker's buttons.
public sealed partial class AumiChatPanel
{
    private static readonly Colour PlainMicColour = new(0.55f, 0.6f, 0.7f);

    public void SetMicState(bool recording) => Paint(pMicBtn, (_v2, recording) switch
    {
        (true, true) => new(1f, 0.45f, 0.45f),
        (true, false) => Colour.White,
        (false, true) => new(0.9f, 0.25f, 0.25f),
        (false, false) => PlainMicColour,
    });

    public void SetMicLocked(bool locked)
    {
        if (locked != _micLocked)
        {
            _micLocked = locked;
            RefreshMicButton();
        }
    }

    public void SetSpeakerState(bool on)
    {
        SpeakerOn = on;
        RefreshSpeakerIcon();
    }

    private static Picture? PictureOf(Button? button) => button?.Target as Picture ?? button?.Owner.Get<Picture>();

    /// <summary>For good: neither a press that is still fading nor a later one takes the colour back.</summary>
    private static void Paint(Button? button, Colour colour)
    {
        if (button?.Owner.Get<ButtonEffect>() is { } effect)
        {
            // An effect that SetUsable has turned off stays off. The restart comes before the
            // colours are written, so nothing it puts back can outlast them.
            if (effect.On)
            {
                effect.On = false;
                effect.On = true;
            }

            effect.originalColor = colour;
        }

        PictureOf(button)?.Colour = colour;
    }

    private static void SetUsable(Button button, bool isUsable)
    {
        button.Interactable = isUsable;
        button.Owner.Get<ButtonEffect>()?.On = isUsable;
    }

    private void RefreshMicButton()
    {
        // Two separate holds: the end of a busy spell does not free a locked microphone, nor the
        // reverse.
        if (_v2)
        {
            SetUsable(pMicBtn, !_busy && !_micLocked);
        }
    }

    private void ToggleSpeaker()
    {
        SetSpeakerState(!SpeakerOn);
        OnSpeakerToggle?.Invoke(SpeakerOn);
    }

    private void RefreshSpeakerIcon()
    {
        if (PictureOf(pSpeakerBtn) is not { } icon)
        {
            return;
        }

        // The picture's first sprite becomes the "on" one if none was given. It must be kept
        // before the "off" sprite can replace it below.
        pSpeakerOnSprite ??= icon.Sprite;
        if (pSpeakerOffSprite is null)
        {
            Paint(pSpeakerBtn, Colour.White.WithAlpha(SpeakerOn ? 1f : 0.4f));
        }
        else
        {
            icon.Sprite = SpeakerOn ? pSpeakerOnSprite : pSpeakerOffSprite;
            icon.Alpha = 1f;
        }
    }
}
