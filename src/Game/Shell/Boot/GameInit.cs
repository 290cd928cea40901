using Game.Analytics;
using Game.Base.Panels;
using Game.Economy.Ads;
using Game.Localisation;
using Game.Shell.Notifications;
using Kestrum.AppUpdate;
using MyAddressableUtilitySystem;

namespace Game.Shell.Boot;

/// <summary>
/// The boot scene's component: takes the game from a cold start to the main scene behind the loading bar. Later scenes still read
/// its flags and its font downloader through <see cref="instance"/>, although its object has gone by then.
/// </summary>
public sealed partial class GameInit : Component
{
    public ContentRef<GameSO> add_ref_gameSo = new();
    public required NotificationConfig notificationConfig;
    public required FontAssetsHolder fontAssetsHolder;

    /// <summary>Raised once the framework's services run.</summary>
    public BoundEvent onSdkInitializedEvent = new();

    /// <summary>The update prompt, which also carries the "Loading problem" message.</summary>
    public UpdatePopupController? popup;

    public required UIDialogueElement realLoadingScreen;
    public required UIDialogueElement charcaterSetup3D;

    /// <summary>What goes into that panel, for a new player only.</summary>
    public ContentRef<SceneObject> heroSetUpScreen = new();

    /// <summary>The hand that shows how to swipe in the hero set-up.</summary>
    public required UIDialogueElement handftue;

    public Label? versionText;

    /// <summary>None before the boot scene.</summary>
    public static GameInit? instance => Session.Find<GameInit>();

    [NotAuthored]
    public GameSO? gameSO { get; private set; }

    /// <summary>Shared with the language switch of the main scene.</summary>
    public FontDownloader fontDownloader { get; } = new();

    public AppUpdateManager? manager { get; private set; }

    /// <summary>The hero set-up in place of the loading screen, or the other way round.</summary>
    public void ShowCharacterselection(bool isshow)
    {
        SetShown(realLoadingScreen, !isshow);
        SetShown(charcaterSetup3D, isshow);
        SetShown(handftue, isshow);

        static void SetShown(UIDialogueElement panel, bool shown)
        {
            if (shown)
            {
                panel.Show();
            }
            else
            {
                panel.Hide();
            }
        }
    }

    protected override void OnWake()
    {
        GameTimeTracker.CheckAndUpdateStreak();
        Session.Provide(this);
        PromotionStart.HoldBack();
        SetVersionText();
        SetRange(new FakeProgress(0f, 0.1f));

        // A new player is asked for consents at once, which must be seen.
        realLoadingScreen.Owner.Get<ScreenCover>()?.LooksLikeSplash = IsHeroSetUp;
        ContentSystem.RemoteUrl = MyAddressableUtility.AddressbleRemoteUrl;
        DecodeAheadAsync().Forget();
        LoadNextScene().Forget();
    }

    protected override void OnEnabled() => ShowCharacterselection(false);

    protected override void OnFrame() => UpdateBar();

    private void SetVersionText() => versionText.Alive()?.Text = $"v{AppInfo.Version}-P";
}
