namespace Game.Shell;

/// <summary>
/// How the main scene's managers and screens find each other. It stands first in the scene, so it is there when any of them
/// wakes. The first registry outlives its scene: whoever reloads the main scene destroys it before.
/// </summary>
public sealed class ScriptRegistry : Component
{
    public required InitializationManager initializationManager;
    public required HomeScreenManager homeScreenManager;
    public required UIDialoguesManager uiDialoguesManager;
    public required ScreenFade screenFade;
    public required GameOverScreen gameOverScreen;
    public required FollowUsScreen followUsScreen;
    public required VoiceToggleButtonUI voiceToggleButtonUI;
    public required RuravSelection ruravSelection;

    public required TextGameUIController textGameController;
    public required DayCompleteHandler dayCompleteHandler;
    public required MilestoneManager milestoneManager;
    public required RewardedVideoPanel rewardedVideoPanel;

    public required VariableUIElement cashDisplayer;
    public required VariableUIElement HPDisplayer;
    public required VariableUIElement rpDisplayer;
    public required VariableUIElement powerDisplayer;
    public required VariableUIElement diamondCurrencyDisplayer;

    /// <summary>The panel with the balance of skip tokens.</summary>
    public required UIDialogueElement bingeCurrencyDisplayer;

    public required CutSceneManager cutSceneManager;
    public required PlayerCharacterController player;
    public required WalkingSimulator walkingSimulator;
    public required VirtualCamera gameCam;

    /// <summary>Holds the people that a day can put into the street.</summary>
    public required Placement NpcParent;

    public required SceneObject BannerAdsUi;
    public required SceneObject currentDayTextParent;

    /// <summary>The stat bar at the top of the screen.</summary>
    public required SceneObject statesHaderParent;

    public SceneObject? chapterSelectionBtn;

    public required PremiumScreenManager premiumScreenManager;
    public required IAP_StoreManager iAP_StoreManager;
    public required SideRvs sideRvs;
    public required TreasureManager treasureManager;
    public required OutfitPicker outfitPicker;
    public required LockerMinigame lockerMinigame;
    public required DeliveryMinigameLoader deliveryMinigameLoader;
    public required ComingSoonScreen comingSoonScreen;
    public ChapterScreen? chapterScreen;
    public ClothingItem_SO? ClothingItemDatabase;
    public VirtualCamera? customizationCamera;
    public CharacterSelectionHandler? characterSelectionHandler;

    /// <summary>A delivery mission's scene has loaded and hands over its rider.</summary>
    public static event Action<PlayerDeliveryController>? onControllerAssigned
    {
        add => Session.State<Listeners>().ControllerAssigned += value;
        remove => Session.State<Listeners>().ControllerAssigned -= value;
    }

    /// <summary>None before the main scene, and between a reset and its reload.</summary>
    public static ScriptRegistry? Instance => Singleton.Of<ScriptRegistry>();

    /// <summary>The instance, for code that only runs inside the main scene.</summary>
    public static ScriptRegistry Current => Instance ?? throw new InvalidOperationException("The main scene is not loaded.");

    /// <summary>A panel of the main scene. The content build sees to it that every <see cref="PanelId"/> is there.</summary>
    public static UIDialogueElement Panel(string id) =>
        Current.uiDialoguesManager.GetUIDialogue(id) ?? throw new InvalidOperationException($"The main scene has no panel \"{id}\".");

    public static void OnDeliveryControllerAssigned(PlayerDeliveryController controller) =>
        Session.State<Listeners>().ControllerAssigned?.Invoke(controller);

    protected override void OnWake() => Singleton.ClaimForGood(this);

    private sealed class Listeners
    {
        public Action<PlayerDeliveryController>? ControllerAssigned;
    }
}
