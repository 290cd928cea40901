/*
 * Asks a yes-or-no question and runs the caller's action only on yes. No, the close button and the
 * Back button all lead to Hide. The Back handler is registered while the panel is open and removed
 * on hiding or destruction. On waking, the buttons are wired, the description is given its room
 * and the panel is hidden until Show.
 */
using Game.Base.Back;

namespace Game.Companion.Gate;

/// <summary>A question with yes and no. One copy asks before leaving the chat, another before asking for the microphone.</summary>
public sealed class ChatBotExitPopup : Component
{
    private const float DescriptionSize = 36f;
    private const float DescriptionMinSize = 22f;
    private const float DescriptionMargin = 12f;
    private const float LeastDescriptionHeight = 60f;

    public required SceneObject panel;
    public required Button yesButton;
    public required Button noButton;
    public required Button closeButton;

    private Action? onYes;

    public bool IsOpen => panel.ActiveSelf;

    public void Show(Action yes, string titleKey, string descriptionKey, string yesKey, string noKey)
    {
        SetKeys([titleKey, descriptionKey, yesKey, noKey]);
        Show(yes);
    }

    public void Show(Action yes)
    {
        onYes = yes;
        // A Show while the popup is open only swaps the action, so that Hide isn't registered for
        // Back twice.
        if (!IsOpen)
        {
            panel.SetActive(true);
            Focus.Selected = null;
            BackButtonManager.Instance?.Register(Hide);
        }
    }

    public void Hide()
    {
        panel.SetActive(false);
        BackButtonManager.Instance?.UnRegister(Hide);
    }

    /// <summary>
    /// The action is taken out and the popup hidden before it runs, so an action that calls Show
    /// again keeps its new question open. A further yes without a new Show runs nothing.
    /// </summary>
    public void OnYes()
    {
        var action = onYes;
        onYes = null;
        Hide();
        action?.Invoke();
    }

    /// <summary>For the popup's localised labels, in the order of its document.</summary>
    public void SetKeys(string[] keys)
    {
        // Labels and keys are paired by position, up to the shorter list; labels beyond it keep
        // their text. Reordering labels in the template would therefore mix up the texts.
        foreach (var (label, key) in Owner.AllInChildren<LocalisedLabel>(inactive: true).Zip(keys))
        {
            label.Text = new(ChatTexts.LocTable, key);
        }
    }

    protected override void OnWake()
    {
        Array.ForEach([yesButton, noButton, closeButton], ChatBotTapSound.AddTo);
        yesButton.Click.Add(OnYes);
        noButton.Click.Add(Hide);
        closeButton.Click.Add(Hide);
        FitDescription();
        panel.SetActive(false);
    }

    protected override void OnDestroyed() => BackButtonManager.Instance?.UnRegister(Hide);

    /// <summary>Gives the description all the room between the close button and the answers, for long translations.</summary>
    private void FitDescription()
    {
        var label = panel.AllInChildren<Label>(inactive: true).Find(candidate => candidate.Name == "Description");
        if (label?.Rect.Parent is not { Parent: { } space } box)
        {
            return;
        }

        // All edges are measured in the parent's space. With the close button's lower edge at 200
        // and the answers' upper edge at -100, top is 188 and bottom -88: a box 276 high, centred
        // at 50.
        var top = Math.Min(space.Box.Max.Y, closeButton.Rect.BoundsIn(space).Min.Y) - DescriptionMargin;
        var answers = Math.Max(yesButton.Rect.BoundsIn(space).Max.Y, noButton.Rect.BoundsIn(space).Max.Y);
        var bottom = Math.Max(space.Box.Min.Y, answers) + DescriptionMargin;
        // With under 60 units of room the template's own layout is kept.
        if (top - bottom < LeastDescriptionHeight)
        {
            return;
        }

        // Automatic sizing is turned off first, or it could overwrite the size set below.
        box.Owner.Get<SizeToContent>()?.On = false;
        box.Owner.Get<LayoutGroup>()?.On = false;
        var width = Math.Min(box.Size.X, space.Size.X - (2f * DescriptionMargin));
        box.Anchor(Anchors.At(0.5f, 0.5f));
        box.SizeDelta = new(width, top - bottom);
        box.AnchoredPosition = new(0f, ((top + bottom) / 2f) - space.Box.Centre.Y);
        label.Rect.Anchor(Anchors.Fill);
        label.Size = DescriptionSize;
        label.MinSize = DescriptionMinSize;
        label.Fit = TextFit.Box;
    }
}
