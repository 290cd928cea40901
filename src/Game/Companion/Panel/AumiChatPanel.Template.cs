/*
 * Makes the chat's screen and wires up the template's parts. Create copies the template if it
 * loads and has an input field, and otherwise builds the plain layout in code. A copy goes through
 * InitAsPrefab, which binds it once and sets _v2, the flag that tells the layouts apart. OnWake
 * switches off a template copy that neither Create nor ManagedByUIManager accounts for, by flags
 * kept in the session's Creation object.
 */
using Game.Companion.Gate;
using Game.Companion.Typing;
using Game.Localisation;

namespace Game.Companion.Panel;

// Making the screen, and binding the template's.
public sealed partial class AumiChatPanel
{
    public const string Template = "ui/companion/AumiChatUI";

    private const int SortOrder = 20000;
    private const string CanvasName = "AumiChatCanvas";
    private const string OnlinePath = "FullBleed/Card/Header/Online";
    private const string MessagesLeftPath = "FullBleed/Card/Header/Message Left Text";

    /// <summary>Lets a copy of the template live that <see cref="Create"/> did not make.</summary>
    public static bool ManagedByUIManager { get => Making.IsManaged; set => Making.IsManaged = value; }

    /// <summary>A tester's switch: the screen is made as if there were no template.</summary>
    public static bool IgnoresTemplate { get => Making.IgnoresTemplate; set => Making.IgnoresTemplate = value; }

    private static Creation Making => Session.State<Creation>();

    public static AumiChatPanel Create(Placement? parent)
    {
        // UI needs a canvas above it. One made here is found again by its name, so a second call
        // with the same parent does not add another.
        if (parent != null && parent.Owner.InParents<Canvas>(inactive: true) is null)
        {
            parent = parent.Find(CanvasName) ?? NewCanvas(CanvasName, parent).Placement;
        }

        if (!IgnoresTemplate && Packaged.Load<SceneObject>(Template) is { } template && template.Get<AumiChatPanel>()?.pInput != null)
        {
            // OnWake reads this flag. It has to be up while the copy is made, or the copy would be
            // taken for a stray one and switched off.
            Making.IsInstantiating = true;
            var copy = template.CopyUnder(parent).Require<AumiChatPanel>();
            Making.IsInstantiating = false;
            copy.InitAsPrefab();
            return copy;
        }

        var panel = NewCanvas(nameof(AumiChatPanel), parent).Add<AumiChatPanel>();
        panel.Build();
        return panel;
    }

    public void InitAsPrefab()
    {
        // Refuses a panel that is already bound, one built in code, and one without a field.
        // Binding twice would add each handler twice, so that one tap raised its event two times.
        if (!_v2 && _replyText == null && pInput != null)
        {
            // Comes before the binding, because SetAvatarTexture(null) in there hides the empty
            // picture only when this is true.
            _v2 = true;
            BindPrefab();
        }
    }

    protected override void OnWake()
    {
        // The built-in layout passes, since Create adds the component first and calls Build
        // afterwards: its pInput is still null here.
        if (pInput != null && !Making.IsInstantiating && !ManagedByUIManager)
        {
            EngineLog.Warning(
                "[AumiChat] AumiChatUI must not be placed in the scene manually — disabling this copy. "
                + "The chat spawns itself in Play mode.");
            Owner.SetActive(false);
        }
    }

    protected override void OnDestroyed()
    {
        // These events outlive the panel, and a handler left on them would be called for a
        // destroyed screen. Removing one that was never added does nothing, so an unbound panel
        // may come here too.
        Locales.SelectedChanged -= OnLocaleChanged;
        AumiScriptFonts.Installed -= OnScriptFontInstalled;
    }

    private static SceneObject NewCanvas(string name, Placement? parent)
    {
        var canvas = new SceneObject(name, parent).Add<Canvas>();
        canvas.SortOrder = SortOrder;
        return canvas.Owner;
    }

    private void BindPrefab()
    {
        foreach (var button in Owner.AllInChildren<Button>(inactive: true).Where(button => button.Owner != pChipTemplate))
        {
            ChatBotTapSound.AddTo(button);
        }

        BindInput();
        BindScrollViews();
        AumiScriptFonts.Installed += OnScriptFontInstalled;
        Locales.SelectedChanged += OnLocaleChanged;
        _onlineLabel = this.LabelAt(OnlinePath);
        ApplyLocalizedLabels();
        // The text may shrink to 22 but is never forced above its own size: a label of 30 gets a
        // minimum of 22, one of 18 keeps 18.
        if (pStatus != null && pStatus.Fit != TextFit.Box)
        {
            pStatus.MinSize = Math.Min(22f, pStatus.Size);
            pStatus.Fit = TextFit.Box;
        }

        pBackBtn.Alive()?.Click.Add(() => OnClose?.Invoke());
        pMicBtn.Click.Add(() => OnMicToggle?.Invoke());
        pSpeakerBtn.Alive()?.Click.Add(ToggleSpeaker);

        // Must follow the lookup of _onlineLabel, which an empty status makes visible.
        SetStatus("");
        SetQuotaText("");
        SetAvatarTexture(null);
        var fitter = pAvatarView.Owner.GetOrAdd<AspectFitter>();
        fitter.Mode = AspectMode.CoverParent;
        fitter.Ratio = 2f / 3f;
        _fade = Owner.GetOrAdd<OpacityGroup>();
    }

    /// <summary>A tap on the list or beside the chips closes the keyboard; the list makes room for it.</summary>
    private void BindScrollViews()
    {
        var strip = pChipsContent.Alive()?.Owner.InParents<ScrollView>(inactive: true);
        if (pInput.Owner.Get<AumiInputAutoGrow>() is null)
        {
            var growth = pInput.Owner.Add<AumiInputAutoGrow>();
            growth.chips = strip?.Rect;
            growth.inputBar = pInput.Placement.Parent.Alive()?.Find("InputBar")?.Owner.Get<UiRect>();
        }

        foreach (var view in new[] { strip, pScroll }.OfType<ScrollView>())
        {
            var tap = view.Owner.GetOrAdd<AumiChipTap>();
            tap.clickSound = false;
            // A press takes the focus from the field. This gives it back at once, and onTap ends
            // the editing on release, so a scroll leaves the keyboard open and only a tap closes
            // it. The value is copied here, so _fieldFocus has to be set before this method runs.
            tap.keepKeyboard = _fieldFocus;
            tap.onTap = () => _fieldFocus.Alive()?.Unfocus();
        }

        // The search starts at the list's parent, so the lift may sit beside the list.
        var lift = pScroll.Alive()?.Placement.Parent.Alive()?.Owner.InChildren<AumiKeyboardLift>(inactive: true);
        if (pScroll != null && lift?.target.Alive() is { } row)
        {
            var follower = pScroll.Owner.GetOrAdd<AumiScrollAboveKeyboard>();
            follower.inputRow = row;
            follower.growth = pInput.Owner.Get<AumiInputAutoGrow>();
        }
    }

    private void OnLocaleChanged(Locale locale) => ApplyLocalizedLabels();

    private void ApplyLocalizedLabels()
    {
        var hint = ChatTexts.Localized("chatbot_type_message", "Type a message...");
        (pInput.Placeholder as PlainLabel)?.Text = RtlTextFixer.ForLegacyText(hint);
        ChatTexts.Write(this.LabelAt(MessagesLeftPath), ChatTexts.Localized("chatbot_messages_left", "Messages left:") + " ");
        ChatTexts.Write(_onlineLabel, ChatTexts.Localized("chatbot_header_online", "RIVIR is online"));
    }

    private sealed class Creation
    {
        public bool IsInstantiating;
        public bool IsManaged;
        public bool IgnoresTemplate;
    }
}
