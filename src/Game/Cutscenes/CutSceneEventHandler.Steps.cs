using Game.DayPlay.Chat;
using Game.DayPlay.Import;
using Game.DayPlay.Runner;
using Game.Shell;

namespace Game.Cutscenes;

// The steps from which the days' own handlers are made.
public partial class CutSceneEventHandler
{
    protected const string HomeClip = "0_Homescreen";

    protected static CutSceneManager Manager => ScriptRegistry.Current.cutSceneManager;

    /// <summary>The day as the dialogue counts it, which is not always the day being played.</summary>
    protected static int DialogueDay => Dialogue.Variables.GetInt(DialogueContract.DayVariable);

    protected Placement ContentRoot => Placement.Children[0];

    public void HideContent() => ContentRoot.Owner.SetActive(false);

    protected static void LoadStats() => SaveGameManager.instance?.LoadVariableData();

    protected static void SaveStats() => SaveGameManager.instance?.SaveVariables();

    protected static void ShowStats() => PlayScreen.Chat.ShowVariableUIElements();

    /// <summary>Runs once when the next ride ends, in place of any hook before it. The ride's files are read meanwhile.</summary>
    protected static void AfterRide(int ride, Action hook)
    {
        Manager.delivaryMinigameController.Prepare(ride);
        Manager.completeDelivaryMinigame = hook;
    }

    /// <summary>Runs once when the shared wake-up ends, instead of the walking street.</summary>
    protected static void AfterWakeUp(Action hook)
    {
        Manager.isStreetWalkUpScene = false;
        Manager.lvlScene += hook;
    }

    protected void ShowContent() => ContentRoot.Owner.SetActive(true);

    /// <summary>Shows the content root and plays a clip from its start.</summary>
    protected void Stage(string clip)
    {
        ShowContent();
        PlayClipFromStart(clip);
    }

    /// <summary>Goes on at an entry of the day's own conversation.</summary>
    protected void ContinueAt(int entryId) => ContinueConversation(ConversationTitle, entryId);

    /// <summary>Goes on in another day's conversation if that is loaded, and otherwise at the same entry of the day's own.</summary>
    protected void ContinueInDay(int day, int entryId)
    {
        var title = DialogueContract.TitleOfDay(day);
        ContinueConversation(Dialogue.Master.GetConversation(title)?.GetEntry(entryId) is null ? ConversationTitle : title, entryId);
    }

    protected void StartRide(int ride)
    {
        PlayScreen.Fade();
        Manager.StartDelivaryMinigame(ride);
        DelivaryMinigameEvents(DelivaryMinigameStatus.Start);
        HideContent();
    }

    /// <summary>Makes the game-over panel's button play this day again; once this day's object is gone, the one that is built.</summary>
    protected void TakeRestartButton()
    {
        // The button outlives the day, and must not keep its whole scene in memory.
        var taker = new WeakReference<CutSceneEventHandler>(this);
        var click = Manager.gameOverRestartButton.Click;
        click.RemoveAll();
        click.Add(() =>
        {
            // The panel takes taps until it has faded, and a second one would start the day twice.
            ScriptRegistry.Panel(CutscenePanels.GameOver).canvasGroup.Interactable = false;
            PlayScreen.ClearForReplay();
            ScriptRegistry.Current.gameOverScreen.Hide();
            ((taker.TryGetTarget(out var day) ? day.Alive() : null) ?? LevelManager.Current.Today).StartDay();
        });
    }
}
