using Engine.Particles;
using Game.Accounts;
using Game.Minigames.Combat;

namespace Game.DayPlay.Chat;

/// <summary>
/// The chat's continue button. The scene binds what a click does; this adds the rest after each one, the waiting look and the
/// presses of auto-play.
/// </summary>
public sealed partial class AdvanceButton : Component
{
    private const float PunchSeconds = 0.5f;
    private const float PunchSize = 0.1f;

    public required Button button;

    /// <summary>Game seconds.</summary>
    public float fillDuration = 1f;

    public required Picture fillImage;
    public ButtonEffect[] effects = [];

    /// <summary>Off while the button waits.</summary>
    public Component? buttonEffect;

    public required SceneObject background;

    /// <summary>The waiting look, for while a cut scene or a game holds the conversation.</summary>
    public required SceneObject elipsisFX;

    public required SceneObject text;
    public required Label buttonText;

    /// <summary>Raised when the fill is complete, not at the click.</summary>
    public static event Action<Button>? OnButtonClicked
    {
        add => Session.State<Listeners>().Clicked += value;
        remove => Session.State<Listeners>().Clicked -= value;
    }

    public void ToggleShowElipsis(bool show)
    {
        button.On = !show;
        elipsisFX.SetActive(show);
        buttonEffect.Alive()?.On = !show;
        text.SetActive(!show);
    }

    public bool IsShowingElipsis() => elipsisFX.ActiveSelf;

    /// <summary>An effect that is playing goes on undisturbed.</summary>
    public void PlayButtonEffect(string name)
    {
        if (Array.Find(effects, effect => effect.name == name)?.fx is { IsPlaying: false } particles)
        {
            particles.Play();
        }
    }

    public void ToggleButton(bool interactable)
    {
        button.On = interactable;
        background.SetActive(interactable);
    }

    public void SetText(string label) => buttonText.Text = label;

    protected override void OnEnabled() => CharacterCombatInteractionTrigger.OnEnterTrigger += HideElipsis;

    protected override void OnFirstFrame()
    {
        button.Click.Add(FillImage);
        PlayFabRestoreManager.Instance.OnRestoreComplete -= ReloadAutoAdvanceSetting;
        PlayFabRestoreManager.Instance.OnRestoreComplete += ReloadAutoAdvanceSetting;
    }

    protected override void OnDisabled() => CharacterCombatInteractionTrigger.OnEnterTrigger -= HideElipsis;

    private void HideElipsis() => ToggleShowElipsis(false);

    private void FillImage()
    {
        button.Interactable = false;
        fillImage.TweenFill(1f, fillDuration).OnComplete(OnFillCompleted);
    }

    private void OnFillCompleted()
    {
        fillImage.FillAmount = 0f;
        button.Placement.PunchScale(new Vector3(PunchSize), PunchSeconds).OnComplete(() => button.Interactable = true);
        Session.State<Listeners>().Clicked?.Invoke(button);
    }

    /// <summary>Particles that a line sets off by naming them as its background.</summary>
    public sealed class ButtonEffect
    {
        public string name = "";
        public required ParticleEmitter fx;
    }

    private sealed class Listeners
    {
        public Action<Button>? Clicked;
    }
}
