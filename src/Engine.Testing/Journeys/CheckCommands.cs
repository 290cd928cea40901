/*
 * Gives journeys the commands that set up and check preferences, log lines, opened addresses and
 * pictures. JourneyCommand.Bind matches a line's words to a pattern here and calls the method with
 * the run. Setting and deleting go through Arrange, so before the game runs they are queued for
 * its next start. Expectations go through Await, which runs frames until the check gives no
 * sentence, while the "no" forms go through Deny, which looks once.
 */
using Engine.Hosting;
using Engine.Storage;

namespace Engine.Testing.Journeys;

/// <summary>What lies behind the screen: preferences, the log, opened addresses.</summary>
internal static class CheckCommands
{
    [JourneyCommand("set preference {key} to {value}")]
    private static void SetPreference(JourneyRun run, string key, Literal value) => run.Arrange(value.Value switch
    {
        int whole => () => Preferences.SetInt(key, whole),
        float number => () => Preferences.SetFloat(key, number),
        var text => () => Preferences.SetString(key, (string)text),
    });

    [JourneyCommand("delete preference {key}")]
    private static void DeletePreference(JourneyRun run, string key) => run.Arrange(() => Preferences.DeleteKey(key));

    /// <summary>
    /// Equals compares the type too: a stored int 3 does not match 3.0 or "3".
    /// </summary>
    [JourneyCommand("expect preference {key} is {value}")]
    private static void ExpectPreference(JourneyRun run, string key, Literal value) =>
        run.Await(() => value.Value.Equals(Preferences.Store.Find(key)) ? null : $"{Describe(key)}, not {value}.");

    [JourneyCommand("expect no preference {key}")]
    private static void ExpectNoPreference(JourneyRun run, string key) =>
        Deny(run, () => Preferences.HasKey(key) ? $"{Describe(key)}." : null);

    [JourneyCommand("expect log {text}")]
    private static void ExpectLog(JourneyRun run, string text) =>
        run.Await(() => run.HasLogged(text) ? null : $"No log line contains \"{text}\".");

    [JourneyCommand("expect no log {text}")]
    private static void ExpectNoLog(JourneyRun run, string text) =>
        Deny(run, () => run.HasLogged(text) ? $"A log line contains \"{text}\"." : null);

    /// <summary>
    /// Errors not yet checked stand in a queue of their own, so forgetting the log does not excuse
    /// them.
    /// </summary>
    [JourneyCommand("forget log")]
    private static void ForgetLog(JourneyRun run) => run.ForgetLog();

    /// <summary>
    /// Must stand before the line that causes the error, because the log is checked after each
    /// line.
    /// </summary>
    [JourneyCommand("allow error {text}")]
    private static void AllowError(JourneyRun run, string text) => run.AllowedErrors.Add(text);

    [JourneyCommand("expect opened {text}")]
    private static void ExpectOpened(JourneyRun run, string text) => run.Await(() =>
        Opener.Opened.Any(address => address.Contains(text, StringComparison.Ordinal)) ? null : $"No opened address contains \"{text}\".");

    /// <summary>
    /// Journey.InPlaceOfPictures looks for this verb with one word after it, so the two must change
    /// together.
    /// </summary>
    [JourneyCommand("picture {name}")]
    private static void Picture(JourneyRun run, string name) => run.Picture(name);

    private static string Describe(string key) =>
        $"The preference \"{key}\" is {(Preferences.Store.Find(key) is { } value ? new Literal(value) : "not set")}";

    /// <summary>
    /// Steps one frame first, so that what the line before set off can show. A fault that comes
    /// later goes unnoticed.
    /// </summary>
    private static void Deny(JourneyRun run, Func<string?> fault)
    {
        run.Game.Step();
        if (fault() is { } sentence)
        {
            throw new HarnessException(sentence);
        }
    }
}
