/*
 * Puts the community button on the home screen and keeps its badge current. Each main scene load
 * registers OnHomeShown, which reconnects the member if needed and, for players with access,
 * spawns or shows the button. Badge counts are asked for by RefreshBadge and come back through
 * OnBadgeCount. A tap opens the community, or a pop-up when that fails.
 */
using Engine.Plugins;
using Game.Base.Panels;
using Game.Base.Sound;
using Game.Shell;

namespace Game.Community;

// The home screen's button and its badge.
public sealed partial class OctopusModule
{
    private const string ButtonTemplate = "ui/community/OctopusButton";

    private static readonly LocalisedText Unavailable = new("Community", "unavailable");

    private SceneObject? octopusButton;
    private OctopusButtonHandler? octopusButtonHandler;

    /// <summary>
    /// Kept even while there is no button, so that a button spawned later starts with the last
    /// known count.
    /// </summary>
    public int lastBadgeCount { get; private set; }

    /// <summary>Once for each main scene, in the place that the home screen keeps for it.</summary>
    public void SpawnButton()
    {
        if (octopusButton != null)
        {
            return;
        }

        // Without the canvas or the spot nothing is kept, so the next time home is shown tries
        // again.
        if (Finder.FindActive("GAME_CANVAS")?.Placement.FindBelow("CommunitySpot") is not { } spot)
        {
            EngineLog.Warning("[Octopus] GAME_CANVAS not found -- community button not spawned.");
            return;
        }

        if (Packaged.Load<SceneObject>(ButtonTemplate) is not { } template)
        {
            EngineLog.Error("[Octopus] Could not load button prefab from Resources/OctopusButton");
            return;
        }

        octopusButton = Things.Clone(template, spot);
        octopusButton.Name = template.Name;
        octopusButtonHandler = octopusButton.Require<OctopusButtonHandler>();
        // Shows the last known count at once; the refresh below asks the SDK for a newer one.
        octopusButtonHandler.UpdateBadgeCount(lastBadgeCount);
        RefreshBadge();
        octopusButton.Require<Button>().Click.Add(Open);
    }

    public void Open()
    {
        SoundManager.Instance?.PlayButtonSfx();
        // OpenAt turns the plugin's failure into false, so the player gets a message instead of a
        // tap without effect.
        if (!OpenAt(notification: null))
        {
            GenericPopUp.Instance?.ShowPopUp(default, Unavailable.Get(), new LocalisedText("Community", "all_right").Get());
        }
    }

    public void OnBadgeCount(int count)
    {
        EngineLog.Info(Invariant($"Octopus_BadgeCount - {count}"));
        lastBadgeCount = count;
        octopusButtonHandler.Alive()?.UpdateBadgeCount(count);
    }

    protected override void OnFocusChanged(bool focused)
    {
        if (focused)
        {
            RefreshBadge();
        }
    }

    /// <summary>
    /// Registered at every main scene load, on the initialization manager that the registry holds
    /// at that moment.
    /// </summary>
    private void OnMainSceneLoad() => ScriptRegistry.Current.initializationManager.onHomeShown.Add(OnHomeShown);

    /// <summary>A day that was left unfinished shows no card, and a restore or a wipe changes the member.</summary>
    private void OnHomeShown(int day)
    {
        // _connectedUser is null while disconnected, so this covers both a lost connection and a
        // changed id.
        if (_connectedUser != GetUserId())
        {
            ConnectCurrentUser();
        }

        if (rcData.is_ab_test)
        {
            SpawnButton();
            // SpawnButton leaves an existing button as it is, and OnDayStart may have hidden that
            // one.
            octopusButton.Alive()?.SetActive(true);
        }
    }

    private void RefreshBadge()
    {
        // A failed refresh leaves the last count standing and doesn't stop the caller, which in
        // SpawnButton has yet to bind the tap.
        try
        {
            Sdk.UpdateNotSeenNotificationsCount();
        }
        catch (PluginException failure)
        {
            EngineLog.Warning("[Octopus] Badge count refresh failed: " + failure.Message);
        }
    }
}
