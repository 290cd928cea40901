/*
 * Switches the game's language for journeys and tests, and fails a journey when the proofreader
 * finds faults in what is shown.
 */
using Engine.Languages;
using Engine.Testing;
using Engine.Testing.Journeys;
using Game.Localisation;
using Game.Shell;

namespace Rig.Languages;

public static class LanguageCommands
{
    /// <summary>As the settings do it, font and all. Returns when the language is selected.</summary>
    public static void SwitchLanguage(this GameHarness game, string code)
    {
        App.Current.GetController<LanguageManager>()?.SetLanguage(code);
        // Selecting may take a while after it was asked for, so this steps the game for up to 120
        // seconds until the code matches.
        game.StepUntil(() => Locales.Selected.Code == code, seconds: 120);
    }

    [JourneyCommand("switch language to {code}")]
    private static void Switch(JourneyRun run, string code) => run.Game.SwitchLanguage(code);

    [JourneyCommand("expect readable")]
    private static void ExpectReadable(JourneyRun run)
    {
        // The pattern matches a list with at least one fault; they are all reported together, one
        // to a line.
        if (Proofreader.Faults() is [_, ..] faults)
        {
            throw new HarnessException(string.Join('\n', faults));
        }
    }
}
