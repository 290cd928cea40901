using Game.Shell;

namespace Game.Cutscenes.Days;

internal static class GameOverTexts
{
    private const string Table = "DayScreens";

    /// <summary>Shows the game-over panel with the reason that has this key.</summary>
    public static void Show(string reason) =>
        ScriptRegistry.Current.gameOverScreen.Show(StringTables.Get(Table, "lost.title"), StringTables.Get(Table, $"lost.{reason}"));
}
