using Game.Companion.Typing;
using Game.Localisation;

namespace Game.Companion.Panel;

/// <summary>
/// The chat's screen. It holds no conversation: the manager drives it and listens to its events. There are two layouts, the
/// template's with bubbles and a plain one built in code; an operation that belongs to one does nothing in the other.
/// </summary>
public sealed partial class AumiChatPanel : Component
{
    public const int HistoryShowMax = 100;

    // The template fills these. The built-in layout makes the first five for itself.
    public required RawPicture pAvatarView;
    public required TextInput pInput;
    public required Button pSendBtn;
    public required Button pMicBtn;
    public Label? pStatus;
    public Label? pQuota;
    public Button? pBackBtn;
    public Button? pSpeakerBtn;
    public Button? pSettingsBtn;
    public Sprite? pSpeakerOnSprite;
    public Sprite? pSpeakerOffSprite;

    /// <summary>Whether this is the template's layout.</summary>
    private bool _v2;

    private bool _busy;
    private bool _micLocked;
    private OpacityGroup? _fade;
    private Label? _onlineLabel;
    private AumiFieldTapFocus? _fieldFocus;

    public event Action<string>? OnSend;

    public event Action? OnClose;

    public event Action? OnHistoryToggle;

    public event Action? OnMicToggle;

    public event Action<bool>? OnSpeakerToggle;

    public bool SpeakerOn { get; private set; } = true;

    public string Status { get; private set; } = "";

    /// <summary>A status takes the place of the line that says she is online.</summary>
    public void SetStatus(string? text)
    {
        Status = text ?? "";
        InlineLocalizer.Write(pStatus, Status);
        _onlineLabel.Alive()?.Owner.SetActive(Status is "");
    }

    public void SetReply(string text)
    {
        if (_v2)
        {
            HideTyping();
            AddBubble(user: false, text, scroll: true);
        }
        else
        {
            _replyText.Alive()?.Text = text;
        }
    }

    public void SetBusy(bool busy)
    {
        _busy = busy;
        _chips.ForEach(chip => chip.Interactable = !busy);
        HoldTyping(busy);
        RefreshMicButton();
        RefreshSendButton();
    }

    public void SetAvatarTexture(IPictureSource? texture)
    {
        pAvatarView.Source = texture;
        pAvatarView.On = texture is not null || !_v2;
    }

    public void SetQuotaText(string? text) => pQuota.Alive()?.Text = text;

    public void SetQuota(int remaining) =>
        SetQuotaText(remaining < 0 ? "" : ChatTexts.Localized("chatbot_left_today", "{0} messages left today", remaining));

    public void AnimateOpen()
    {
        if (_fade == null)
        {
            return;
        }

        Tweens.Kill(_fade);
        _fade.Opacity = 0f;
        _fade.Interactable = true;
        _fade.TweenOpacity(1f, 0.28f).Ease(Ease.OutCubic).Clock(ClockKind.Real);
        if (pScroll.Alive()?.Placement.Parent is { } card)
        {
            card.LocalScale = new Vector3(0.97f);
            card.TweenScale(1f, 0.32f).Ease(Ease.OutCubic).Clock(ClockKind.Real);
        }
    }

    /// <summary>Nothing can be sent or recorded while it fades.</summary>
    public void AnimateClose()
    {
        if (_fade.Alive() is not { } fade)
        {
            _historyPanel.Alive()?.SetActive(false);
            Owner.SetActive(false);
            return;
        }

        Tweens.Kill(fade);
        fade.Interactable = false;
        fade.TweenOpacity(0f, 0.18f).Ease(Ease.InCubic).Clock(ClockKind.Real).OnComplete(() =>
        {
            Owner.SetActive(false);
            fade.Opacity = 1f;
        });
    }

    /// <summary>Rows may be added while the screen is off. What would follow them up is then not needed.</summary>
    private void StartIfShown(System.Collections.IEnumerator steps)
    {
        if (IsLive)
        {
            StartRoutine(steps);
        }
    }
}
