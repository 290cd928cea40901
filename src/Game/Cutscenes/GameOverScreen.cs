using Game.Shell;

namespace Game.Cutscenes;

/// <summary>What a day's handler shows when the hero has lost the day.</summary>
public sealed class GameOverScreen : Component
{
    public required Label titleText;
    public required Label descriptionText;

    public void Show(string title, string description)
    {
        titleText.Text = title;
        descriptionText.Text = description;
        ScriptRegistry.Panel(CutscenePanels.GameOver).Show();
    }

    public void Hide() => ScriptRegistry.Panel(CutscenePanels.GameOver).Hide();
}
