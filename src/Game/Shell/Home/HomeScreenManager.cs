using Game.Base.Panels;
using Game.Content.Stories;

namespace Game.Shell.Home;

/// <summary>The ids of the feature buttons.</summary>
public static class HomeButtonId
{
    public const string Business = "Business";
    public const string Closet = "Closet";
    public const string Delivery = "Delivery";
    public const string Dues = "Dues";
    public const string Food = "Food";
}

/// <summary>The home screen's row of feature buttons, and whether the player is at home or in a day.</summary>
public sealed class HomeScreenManager : Component
{
    /// <summary>Holds everything of the home screen but the next-day button.</summary>
    public required SceneObject homeScreenButtonParent;

    public HomeScreenButton[] homeScreenButtons = [];

    /// <summary>The gem balance, for screens that hide it while they are open.</summary>
    public required SceneObject DiamodCurrencyParent;

    /// <summary>For the buttons' marks: the player may have spent what had lit them.</summary>
    public BoundEvent SideScreenClosed = new();

    [NotAuthored]
    public bool homeScreenOpen { get; set; }

    [NotAuthored]
    public bool isGamePlaying { get; set; }

    public HomeScreenButton? GetButton(string id) => Array.Find(homeScreenButtons, candidate => candidate.Id == id);

    /// <summary>Plays the first-unlock presentation. Asked for during a day, it waits on the home screen.</summary>
    public void UnlockButton(string id)
    {
        if (GetButton(id) is not { } found)
        {
            EngineLog.Warning($"Button with ID {id} not found.");
            return;
        }

        EngineLog.Info($"<color=yellow><b>UnlockButton {id} </b></color>");
        found.UnlockButton();
    }

    public void UnlockButton(HomeScreenButton? button) => button.Alive()?.UnlockButton();

    public void DisableButtonsFTUE()
    {
        foreach (var feature in homeScreenButtons)
        {
            EngineLog.Info("Called By");
            feature.button.Interactable = false;
        }
    }

    public void EnableButtonsFTUE()
    {
        foreach (var feature in homeScreenButtons)
        {
            feature.button.Interactable = true;
        }
    }

    /// <summary>
    /// A padlock promises that something will open. The side stories are over before most features would, so they show only what is open.
    /// </summary>
    public void HideLocked()
    {
        foreach (var feature in homeScreenButtons)
        {
            feature.Owner.SetActive(feature.unlocked);
        }
    }

    /// <summary>Bound to the end of each screen that a feature button opens: brings back the button of the stories.</summary>
    public void OnSideScreenClosed()
    {
        ScriptRegistry.Current.ruravSelection.SetActive(homeScreenOpen);
        SideScreenClosed.Invoke();
    }

    /// <summary>For another story, or another run of this one. The home screen's rules open its features again.</summary>
    public void LockAll()
    {
        foreach (var feature in homeScreenButtons)
        {
            feature.Owner.SetActive(true);
            feature.Lock();
        }

        ScriptRegistry.Panel(PanelId.SoftMask).Hide();
    }

    protected override void OnWake() => RuravSelection.OnRuravChange += LockAll;

    protected override void OnDestroyed() => RuravSelection.OnRuravChange -= LockAll;
}
