using Game.Accounts;
using Game.Analytics;
using Game.Base.Back;
using Game.Base.Extensions;
using Game.Base.Saves;
using Game.Base.Sound;
using Game.Shell;
using Game.Shell.Boot;
using Kestrum.Firebase;

namespace Game.Character.SetUp;

/// <summary>
/// The hero's body type and name. In the boot scene it runs the first-time set-up; the main scene has a copy without a screen,
/// which restores the stored choice and announces it to every character.
/// </summary>
[RunOrder(10)] // It opens its panels in its first frame, after their own first frame has closed them.
public sealed partial class CharacterSelectionHandler : Component
{
    public const string SelectedCharacterKey = HeroKeys.SelectedCharacter;

    private const string PortraitSwitchKey = "BODY-TYPE";

    public BodyType bodyType = BodyType.CAUCASIAN;

    [NotAuthored]
    public bool characterSelected;

    /// <summary>The set-up's screen; none in the main scene.</summary>
    public CharacterSelection? characterSelection;

    public Sprite? africanCharacterImage;
    public Sprite? caucasianCharacterImage;
    public VirtualCamera? customizationCamera;

    private Placement? _cameraRest;
    private bool _isComplete;

    public static event Action<BodyType>? OnBodyTypeSelected
    {
        add => Session.State<Listeners>().Selected += value;
        remove => Session.State<Listeners>().Selected -= value;
    }

    public static BodyType SelectedBodyType => HeroBodies.Stored ?? BodyType.CAUCASIAN;

    public static string SelectedCharacterName => SelectedBodyType.ToStringValue();

    private CharacterSelection SetUp => characterSelection ?? throw new InvalidOperationException("This scene has no hero set-up.");

    /// <summary>The sound of a press, for the screen's buttons to bind.</summary>
    public void Click() => UiClickFeedback.Click();

    public CharacterSelection? GetCharacterSelection() => characterSelection;

    public bool CheckCharacterSelected() => characterSelected = PlayerPrefsTracked.HasKey(SelectedCharacterKey);

    /// <summary>Stores and announces it. <see cref="bodyType"/> is for the caller to set.</summary>
    public void SelectBodyType(BodyType type)
    {
        customizationCamera.Alive()?.MakeLive();
        PlayerPrefsTracked.SetString(SelectedCharacterKey, type.ToStringValue());
        LoadCharacterSprites();
        Session.State<Listeners>().Selected?.Invoke(type);
    }

    public void LoadSelection() => SelectBodyType(bodyType = HeroBodies.Stored ?? bodyType);

    public void ShowCharacterSelectionScreen()
    {
        SetUp.Show(SetUpPanels.SwipeHint);
        SetUp.Show(SetUpPanels.CharacterSelection);
        SetUp.ShowSelectionCharacters();
        customizationCamera.Alive()?.MakeLive();
    }

    /// <summary>From the choice of body on to the name.</summary>
    public void ConfirmSelection(BodyType type)
    {
        SelectBodyType(type);
        SetCameraTarget(SetUp.ModelOf(type).Placement);
        SetUp.Hide(SetUpPanels.CharacterSelection);
        SetUp.Hide(SetUpPanels.SwipeHint);
        SetUp.Show(SetUpPanels.CustomizationConfirmation);
        SetUp.Hide(SetUpPanels.NameInput);
        SetUp.swipeRotator.SetInputEnabled(false);
        bodyType = type;

        // A panel takes taps until it has faded, so this can run twice.
        LeaveBackStack();
        BackButtonManager.Instance?.Register(ReturnToCharacterSelection);
    }

    public void ReturnToCharacterSelection()
    {
        if (_isComplete)
        {
            return;
        }

        StopNameEntry();
        SetCameraTarget(_cameraRest);
        SetUp.swipeRotator.SetInputEnabled(true);
        SetUp.Show(SetUpPanels.CharacterSelection);
        SetUp.Hide(SetUpPanels.CustomizationConfirmation);
        LeaveBackStack();
    }

    /// <summary>Stores the hero, which lets the boot go on. A second press does nothing.</summary>
    public void CompleteCharacterSelection()
    {
        if (_isComplete)
        {
            return;
        }

        _isComplete = true;
        UiClickFeedback.Click();
        StopNameEntry();
        ShowName(SetUp.nameTextInput.Text);
        GameInit.instance?.ShowCharacterselection(false);
        PlayerPrefsTracked.SetString(NameKey, SetUp.characterNameText.Text);
        PlayerPrefsTracked.SetInt(HeroKeys.HeroIsSetUp, 1);
        PlayerPrefsTracked.SetString(SelectedCharacterKey, bodyType.ToStringValue());
        PlayerPrefsTracked.Save();
        ReportChoice(bodyType.ToStringValue().ToLowerInvariant());
        LeaveBackStack();
    }

    protected override void OnFirstFrame()
    {
        LoadCharacterSprites();
        PlayFabRestoreManager.Instance.OnRestoreComplete += OnRestored;
        if (characterSelection is not null)
        {
            _cameraRest = customizationCamera.Alive()?.Follow;
            LoadSelection();
            ShowCharacterSelectionScreen();
        }
    }

    protected override void OnDestroyed() => PlayFabRestoreManager.Instance.OnRestoreComplete -= OnRestored;

    private static void ReportChoice(string body)
    {
        App.GetInstance()?.GetController<GAAnalyticsController>()?.CharacterSelection(body);
        GameAnalyticsController.Miscellaneous.NewDesignEvent($"selected_character_{body}");
        FirebaseEventClass.GameFlowFirebaseEvent("char_selection_finish");
        Kestrum.Core.GetService<FirebaseService>()?.LogEvent(body);
    }

    private void OnRestored()
    {
        if (CheckCharacterSelected())
        {
            LoadSelection();
        }
    }

    private void LeaveBackStack() => BackButtonManager.Instance?.UnRegister(ReturnToCharacterSelection);

    private void SetCameraTarget(Placement? target) => customizationCamera.Alive()?.Follow = target;

    // Only saves of an older kind have the key; everybody else's portraits come from the story's table.
    private void LoadCharacterSprites()
    {
        var portrait = HeroBodies.Stored switch
        {
            BodyType.AFRICAN => africanCharacterImage,
            BodyType.CAUCASIAN => caucasianCharacterImage,
            _ => null,
        };
        if (portrait != null && PlayerPrefsTracked.HasKey(PortraitSwitchKey)
            && Dialogue.Master.GetActor(Actor.You) is { Portraits: var portraits })
        {
            portraits.RemoveRange(0, Math.Min(1, portraits.Count));
            portraits.Insert(0, portrait.Address);
        }
    }

    private sealed class Listeners
    {
        public Action<BodyType>? Selected;
    }
}
