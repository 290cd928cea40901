using Game.Base.Back;
using Game.Base.Panels;
using Game.Content.Stories;
using Game.Cutscenes;

namespace Game.Character.Screens;

/// <summary>
/// The panel of a side activity. From <see cref="Open"/> to <see cref="Close"/> it takes all taps and the back key; closed, its page is
/// switched off and costs nothing.
/// </summary>
[Needs(typeof(UIDialogueElement))]
public sealed class SideScreen : Component
{
    private const float RehearsalSeconds = 0.2f;

    /// <summary>Nobody sees it, but it is drawn, and so all of it is there when the fade begins.</summary>
    private const float RehearsalOpacity = 0.01f;

    /// <summary>Inactive in the document. It may be a <see cref="LazyPage"/>.</summary>
    public required SceneObject page;

    /// <summary>Bind the owner's way of closing. The back key raises it, and so does a day or story that begins under the screen.</summary>
    public BoundEvent Dismissed = new();

    /// <summary>While a lesson keeps this button disabled, the back key does nothing either.</summary>
    [NotAuthored]
    public Button? CloseButton { get; set; }

    public bool IsOpen { get; private set; }

    private UIDialogueElement Panel => Owner.Require<UIDialogueElement>();

    /// <summary>The root component of the lazy page, which is built if need be.</summary>
    public T View<T>() where T : Component => page.Require<LazyPage>().Get<T>();

    /// <summary>None before the first opening.</summary>
    public T? BuiltView<T>() where T : Component => page.Require<LazyPage>().Find<T>();

    /// <param name="delay">Real seconds until it fades in.</param>
    public void Open(float delay = 0f)
    {
        if (IsOpen)
        {
            return;
        }

        IsOpen = true;
        page.SetActive(true);
        Panel.canvasGroup.BlocksInput = true;
        BackButtonManager.Instance?.Register(OnBack);
        if (delay > 0f)
        {
            Tweens.After(delay - RehearsalSeconds, Rehearse, ClockKind.Real).Id(this).LiveWith(this);
        }

        Tweens.After(delay, Panel.Show, ClockKind.Real).Id(this).LiveWith(this);
    }

    /// <returns>False if it was not open.</returns>
    public bool Close()
    {
        if (!IsOpen)
        {
            return false;
        }

        IsOpen = false;
        Tweens.Kill(this);
        BackButtonManager.Instance?.UnRegister(OnBack);

        // A fade-in that is still running would hand the buttons back when it ends.
        Tweens.Kill(Panel.canvasGroup);
        Panel.canvasGroup.Interactable = false;
        Panel.Hide();
        return true;
    }

    protected override void OnWake()
    {
        page.Get<LazyPage>()?.PreloadSoon();
        Panel.OnHideDialogue += () => page.SetActive(IsOpen);
    }

    protected override void OnEnabled()
    {
        CutSceneEventHandler.OnDayStart += Dismiss;
        RuravSelection.OnRuravChange += Dismiss;
    }

    protected override void OnDisabled()
    {
        CutSceneEventHandler.OnDayStart -= Dismiss;
        RuravSelection.OnRuravChange -= Dismiss;
        BackButtonManager.Instance?.UnRegister(OnBack);
    }

    private void Rehearse() => Panel.canvasGroup.Opacity = Math.Max(Panel.canvasGroup.Opacity, RehearsalOpacity);

    private void OnBack()
    {
        if (CloseButton.Alive() is not { Interactable: false })
        {
            Dismiss();
        }
    }

    private void Dismiss()
    {
        if (IsOpen)
        {
            Dismissed.Invoke();
        }
    }
}
