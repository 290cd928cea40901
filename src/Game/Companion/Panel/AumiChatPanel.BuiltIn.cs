/*
 * Builds a plain chat screen from code and fills the fields the rest of the panel works with, such
 * as pInput, pSendBtn and pStatus. Build goes from back to front: picture, veil, texts, input bar,
 * buttons, chips, and at last the history sheet and quota. Clicks leave through OnClose,
 * OnHistoryToggle and OnMicToggle; typed text leaves through Send.
 */
using Game.Economy.Ads;
using static Game.Companion.Panel.PlainUi;

namespace Game.Companion.Panel;

// The screen for when there is no template. Later children are drawn over earlier ones.
public sealed partial class AumiChatPanel
{
    private PlainLabel? _replyText;

    private void Build()
    {
        var veil = Colour.Black.WithAlpha(0.45f);
        Owner.Add<BannerFreeScreen>();
        NewImage("Backdrop", Placement, Anchors.Fill, new(0.07f, 0.07f, 0.1f)).Owner.Add<ScreenCover>();
        pAvatarView = AumiUiUtil.NewUI<RawPicture>("AvatarView", Placement);
        pAvatarView.Fit = PictureFit.Cover;
        NewImage("Dim", Placement, Stretch(0f, 0f, 1f, 0.28f), veil);
        // Positions are shares of the screen, from the bottom up: input bar to 0.085, chips 0.09
        // to 0.148, reply 0.155 to 0.27, status to 0.32. Enlarging one runs into the next.
        _replyText = NewText("Reply", Placement, 44f, TextAlign.Centre, Stretch(0.04f, 0.155f, 0.96f, 0.27f));
        _replyText.Markup = true;
        pStatus = NewText("Status", Placement, 34f, TextAlign.Centre, Stretch(0.1f, 0.27f, 0.9f, 0.32f));
        pStatus.FontStyle = FontStyle.Italic;
        pStatus.Alpha = 0.65f;

        BuildInputBar();
        // Falls back to the multiplication sign if the font is missing or lacks the cross.
        var cross = _replyText.Font.Alive()?.HasAll("✕") == true ? "✕" : "×";
        MakeButton("Close", Placement, cross, Stretch(0.02f, 0.93f, 0.12f, 0.985f), veil, () => OnClose?.Invoke());
        var history = MakeButton("History", Placement, "", Stretch(0.14f, 0.93f, 0.34f, 0.985f), veil, () => OnHistoryToggle?.Invoke());
        Localise(history, "chatbot_history");
        BuildChipRow();
        BuildHistoryOverlay();
        pQuota = NewText("Quota", Placement, 30f, TextAlign.Right, Stretch(0.5f, 0.94f, 0.97f, 0.98f));
        pQuota.Alpha = 0.8f;
    }

    private void BuildInputBar()
    {
        var bar = NewImage("InputBar", Placement, Stretch(0.03f, 0.015f, 0.97f, 0.085f), Colour.White.WithAlpha(0.95f)).Placement;
        pMicBtn = MakeButton("Mic", bar, "🎤", Stretch(0.02f, 0.12f, 0.115f, 0.88f), PlainMicColour, () => OnMicToggle?.Invoke());

        var box = NewImage("Input", bar, Stretch(0.135f, 0.12f, 0.78f, 0.88f), new(0.93f, 0.93f, 0.96f));
        box.Owner.Add<ClipArea>();
        var typed = NewText("Text", box.Placement, 38f, TextAlign.Left, Stretch(0.03f, 0f, 0.97f, 1f));
        // Long text runs past the box, whose ClipArea cuts it off.
        typed.Fit = TextFit.Overflow;
        typed.Colour = Colour.Black;
        var placeholder = NewText("Placeholder", box.Placement, 38f, TextAlign.Left, Stretch(0.03f, 0f, 0.97f, 1f));
        placeholder.FontStyle = FontStyle.Italic;
        placeholder.Colour = Colour.Black.WithAlpha(0.35f);
        Localise(placeholder, "chatbot_ask").Arguments = [AumiChatConfig.CharacterName];

        pInput = box.Owner.Add<TextInput>();
        pInput.Label = typed;
        pInput.Placeholder = placeholder;
        pInput.CaretColour = Colour.Black;
        pInput.Limit = MaxMessageChars;
        pInput.Submitted.Add(text => Send(text.Trim()));
        // pSendBtn is made only further down, so the text must not change before then.
        pInput.ValueChanged.Add(_ => RefreshSendButton());

        pSendBtn = MakeButton("Send", bar, "", Stretch(0.8f, 0.12f, 0.98f, 0.88f), new(0.3f, 0.45f, 1f), () => Send(pInput.Text.Trim()));
        Localise(pSendBtn, "chatbot_send");
        // The field starts empty, so the button starts unusable.
        RefreshSendButton();
    }
}
