using Game.Base.Panels;
using Game.Content.Stories;
using Game.Shell;
using Game.Shell.Home;

namespace Game.Minigames.Missions;

// Stand-in
/// <summary>There are no missions, only the end scene of one: asked for any other, it shows the empty board.</summary>
public sealed class DeliveryMinigameLoader : Component
{
    private const int UnlockDay = 5;
    private const string EndScene = "green-door";

    public required UIDialogueElement board;

    private bool _showsEndScene;

    public void LoadScene(string sceneName)
    {
        if (sceneName != EndScene)
        {
            EngineLog.Info($"[Deliveries] No mission '{sceneName}' in this build.");
            board.Show();
        }
        else if (!_showsEndScene)
        {
            _showsEndScene = true;
            SimpleSceneManager.Instance.LoadSceneAdditive(sceneName, setAsActive: true);
        }
    }

    public void UnloadScene()
    {
        board.Hide();
        if (_showsEndScene)
        {
            _showsEndScene = false;
            SimpleSceneManager.Instance.UnloadScene(EndScene);
        }
    }

    public void UnlockDeliveryMinigames() => ScriptRegistry.Current.homeScreenManager.UnlockButton(HomeButtonId.Delivery);

    /// <summary>Bound to the home screen's build.</summary>
    public void OfferFrom(int day)
    {
        if (day > UnlockDay && ScriptRegistry.Current.homeScreenManager.GetButton(HomeButtonId.Delivery) is { unlocked: false } tile)
        {
            tile.EnableButton();
        }
    }
}
