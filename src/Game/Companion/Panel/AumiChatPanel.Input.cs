/*
 * Takes the player's text from the field to OnSend. BindInput wires field and button to SendV2,
 * which strips emoji and checks the messages left before it calls Send; the built-in layout calls
 * Send directly. HoldTyping locks the field for a turn and gives the typing back afterwards.
 * ValidateTypedChar keeps emoji out during typing, and StripEmoji removes what came in another
 * way.
 */
using System.Collections;
using Game.Companion.Typing;

namespace Game.Companion.Panel;

// The field and the send button.
public sealed partial class AumiChatPanel
{
    public const int MaxMessageChars = 200;
    public const int CounterShowsFrom = 150;

    private const double EmojiHintSeconds = 2.5;

    /// <summary>The text as of its last change, for keyboards that empty the field when they close.</summary>
    private string _typedShadow = "";

    private double _emojiHintUntil = -1;
    private bool _resumesTyping;
    private Label? _charCounter;

    /// <summary>
    /// Judges single UTF-16 units. An emoji outside the basic plane is two surrogates and both go,
    /// as does any other character beyond that plane; arrows and symbols from U+2190 to U+2BFF go
    /// too.
    /// </summary>
    public static bool IsEmojiChar(char unit) =>
        char.IsSurrogate(unit) || unit is '\u200D' or '\u20E3' or (>= '\uFE00' and <= '\uFE0F') or (>= '\u2190' and <= '\u2BFF');

    public static string StripEmoji(string? text) => string.Concat((text ?? "").Where(unit => !IsEmojiChar(unit))).Trim();

    public void SetInputText(string text, bool openKeyboard)
    {
        pInput.Text = StripEmoji(text);
        pInput.Caret = pInput.Text.Length;
        if (openKeyboard)
        {
            BeginTyping();
        }
    }

    private void BindInput()
    {
        // One tap may arrive by more than one of these routes. After the first has sent, the field
        // is empty and the others send nothing.
        pSendBtn.Click.Add(SendV2);
        pSendBtn.Owner.GetOrAdd<AumiSendOnPress>().onPress = SendV2;
        pInput.Submitted.Add(_ => SendV2());
        pInput.ValueChanged.Add(text =>
        {
            _typedShadow = text;
            RefreshSendButton();
            RefreshCharCounter();
        });
        pInput.EditEnded.Add(text =>
        {
            // The shadow still has text here only if the field was emptied without ValueChanged.
            // It is put back quietly, so the button has to be refreshed by hand.
            if (text is "" && _typedShadow is not "")
            {
                pInput.SetQuietly(_typedShadow);
                RefreshSendButton();
            }
        });
        RefreshSendButton();
        pInput.Validator = ValidateTypedChar;
        pInput.Limit = MaxMessageChars;
        pInput.MultiLine = true;
        pInput.Label.Alive()?.LineHeight = 1.15f;
        BuildCharCounter();
        _fieldFocus = pInput.Owner.GetOrAdd<AumiFieldTapFocus>();
    }

    private void SendV2()
    {
        var text = StripEmoji(pInput.Text);
        // With no messages left the text stays in the field. An empty field doesn't bring up the
        // screen.
        if (text is not "" && AumiGameBridge.MessagesRemaining() < 1)
        {
            AumiGameBridge.ShowOutOfMessages();
        }
        else
        {
            Send(text);
        }
    }

    private void Send(string text)
    {
        if (text is not "")
        {
            pInput.Text = "";
            OnSend?.Invoke(text);
            // Set after OnSend, because only then does _busy tell whether a turn has begun.
            _resumesTyping = _busy && !SoftKeyboard.IsSupported;
        }
    }

    /// <summary>The field is locked during a turn. With real keys, the player types on after it without a click.</summary>
    private void HoldTyping(bool holds)
    {
        var resumes = _resumesTyping && !holds;
        // Noted before the field is locked, since locking can end the edit; resumes has already
        // taken the old value.
        _resumesTyping = holds && pInput.IsEditing;
        pInput.Interactable = !holds;
        // Typing isn't resumed if something covers the field.
        if (resumes && IsLive && Pointer.Reaches(pInput.Owner, pInput.Rect.ScreenRect.Centre, out _))
        {
            BeginTyping();
        }
    }

    private void BeginTyping()
    {
        if (_fieldFocus == null)
        {
            pInput.BeginEdit();
        }
        else
        {
            _fieldFocus.Focus();
        }
    }

    private void RefreshSendButton() => SetUsable(pSendBtn, !_busy && !string.IsNullOrWhiteSpace(pInput.Text));

    private char ValidateTypedChar(string text, int index, char added)
    {
        if (!IsEmojiChar(added))
        {
            return added;
        }

        if (GameClock.RealNow > _emojiHintUntil)
        {
            StartIfShown(ShowEmojiHint());
        }

        // The null character makes the field drop the input.
        return '\0';
    }

    private IEnumerator ShowEmojiHint()
    {
        _emojiHintUntil = GameClock.RealNow + EmojiHintSeconds;
        var hint = ChatTexts.Localized("chatbot_emoji_hint", "Emoji can't be sent yet");
        SetStatus(hint);
        yield return Wait.RealSeconds(EmojiHintSeconds);
        // Another status may have replaced the hint meanwhile and must stay.
        if (Status == hint)
        {
            SetStatus("");
        }
    }

    private void BuildCharCounter()
    {
        var counter = AumiUiUtil.NewUI<RichLabel>("CharCounter", pInput.Placement);
        counter.Rect.Anchor(Anchors.At(1f, 1f));
        counter.Rect.Pivot = new(1f, 0f);
        counter.Rect.AnchoredPosition = new(-12f, 4f);
        counter.Rect.SizeDelta = new(160f, 34f);
        counter.Font = pStatus.Alive()?.Font;
        counter.Material = pStatus.Alive()?.Material;
        counter.Size = 24f;
        counter.Align = TextAlign.Right;
        counter.VerticalAlign = VerticalAlign.Bottom;
        counter.Markup = false;
        _charCounter = counter;
        RefreshCharCounter();
    }

    private void RefreshCharCounter()
    {
        var length = pInput.Text.Length;
        // Hidden at 149, shown as 150/200 from 150, red at 200.
        _charCounter.Alive()?.Owner.SetActive(length >= CounterShowsFrom);
        _charCounter.Alive()?.Text = Invariant($"{length}/{MaxMessageChars}");
        _charCounter.Alive()?.Colour = length >= MaxMessageChars ? new Colour(0.95f, 0.35f, 0.35f) : new Colour(0.75f, 0.75f, 0.78f);
    }
}
