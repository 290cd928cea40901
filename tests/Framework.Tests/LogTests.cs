/*
 * Checks which log messages get through, where they go, and how measured times are reported. Most
 * tests start their own game with a fragment of JSON settings and dispose of it at the end, so
 * filters and outputs are set before the first message. They then read the log through Lines,
 * which finds the lines containing a marker and returns the text after it.
 */
using Kestrum;
using Kestrum.Config;
using Kestrum.Diagnostics;
using Kestrum.FilteredLogger;

namespace Framework.Tests;

public sealed class LogTests
{
    [Fact]
    public void Info_is_dropped_unbuilt_until_a_patch_lets_it_through()
    {
        using var game = FrameworkRun.Start(""" "logger":{} """);
        // The message is a function that throws, so the test fails if a filtered message is built
        // at all.
        Log.Info(() => throw new InvalidOperationException("Built for nobody."));
        // The braces in the argument must come out as they are, so an inserted text is not
        // formatted a second time.
        Log.WarningFormat("said {0} {1}", 1.5, "{x}");

        ConfigTools.ApplyPatch("""{"logger":{"releaseBuildFilterSettings":{"typeFilter":"Info, Error"}}}""", permanent: false);
        Log.InfoFormat("said {0}{1}{2}{3}", 1, 2, 3, 4);
        Log.Warning("said nothing");

        Assert.Equal(["1.5 {x}", "1234"], game.Lines("said "));
    }

    /// <summary>
    /// A filter of 4 stops a warning, but only if categories are taken from the caller. Frame does
    /// not match Framework, so whole name parts count. The longer category overrides the shorter
    /// one, and of two equal rules the first holds. The minimum priority is inclusive: 5 passes at
    /// 5 and fails at 6.
    /// </summary>
    [Theory]
    [InlineData(true, """{"category":"Framework","logTypeFilter":4}""", false)]
    [InlineData(false, """{"category":"Framework","logTypeFilter":4}""", true)]
    [InlineData(true, """{"category":"Frame","logTypeFilter":4}""", true)]
    [InlineData(true, """{"category":"Framework","logTypeFilter":4},{"category":"Framework.Tests.LogTests"}""", true)]
    [InlineData(true, """{"category":"Framework","minimumPriority":5}""", true)]
    [InlineData(true, """{"category":"Framework","minimumPriority":6},{"category":"Framework"}""", false)]
    public void The_most_specific_category_rule_decides(bool byCaller, string rules, bool passes)
    {
        // With two dollar signs only double braces are filled in, so the single ones stay JSON.
        // The switch arrives as the quoted text True or False.
        using var game = FrameworkRun.Start(
            $$""" "logger":{"releaseBuildFilterSettings":{"autogenerateCategories":"{{byCaller}}"},"customCategories":[{{rules}}]} """);

        Log.Warning("said", priority: 5);

        Assert.Equal(passes, game.Lines("said").Count == 1);
    }

    [Fact]
    public void The_logger_finds_its_loaders_although_discovery_is_broken()
    {
        using var game = FrameworkRun.Start();

        // The supplied lookup always throws, so the two loaders must come from the logger's own
        // search, which reports the switch once.
        var found = LoggerReflectionUtility.GetInheritingTypes(typeof(ILoggerOutputConfigLoader), _ => throw new TypeLoadException());

        Assert.Equal(["BuiltInOutputConfigLoader", "LoggerConfiguratorOutputLoader"], found.Select(type => type.Name));
        Assert.Single(game.Lines("Logger using internal implementation"));
    }

    [Fact]
    public void The_built_in_output_returns_when_its_replacement_goes()
    {
        using var game = FrameworkRun.Start(""" "logger":{"releaseBuildFilterSettings":{"typeFilter":0,"outputType":"System.String"}} """);
        Assert.False(Log.CanDisplayLog(Severity.Error));

        var replacement = Assert.IsAssignableFrom<ILoggerOutputConfig>(Core.LoggerConfigurator?.LoggerOutputConfig);
        // Removing the replacement lifts its filter of 0, so the first message passes. Adding it
        // back silences the second, which would also match the marker and spoil the single result.
        Log.RemoveConfig(replacement);
        Log.Info("said once");
        Log.AddConfig(replacement);
        Log.Info("said once more");

        Assert.Single(game.Lines("said once"));
    }

    [Fact]
    public void The_console_can_take_the_log_instead()
    {
        // The console belongs to the whole process, so the old writer is kept and put back in the
        // finally block even when an assertion fails.
        var (console, printed) = (Console.Out, new StringWriter());
        Console.SetOut(printed);
        try
        {
            using var game = FrameworkRun.Start($$$"""
                "logger":{"releaseBuildFilterSettings":{"typeFilter":7,"outputType":"{{{typeof(ConsoleOutput)}}}"}}
                """);
            LogEvents.Info("said once");
            LogEvents.Warning("warned");
            LogEvents.Error("failed");
            Assert.Empty(game.Lines("said once"));
        }
        finally
        {
            Console.SetOut(console);
        }

        var lines = printed.ToString().ReplaceLineEndings("\n").Split('\n');
        // Each text must equal a whole printed line, so a prefix or suffix added by the output
        // would fail the test.
        Assert.All((string[])["said once", "warned", "failed"], line => Assert.Contains(line, lines));
    }

    /// <summary>
    /// The switches go by position, the first for Info and the third for Error.
    /// </summary>
    [Fact]
    public void A_filter_is_put_together_from_switches() =>
        Assert.Equal(Severity.Info | Severity.Error, CategoryConfig.EvaluateSeverityFilter([true, false, true]));

    [Fact]
    public void A_stopwatch_reports_its_stretch_and_keeps_it()
    {
        using var game = FrameworkRun.Start();
        Performance.StartExecution("loading");
        Performance.EndExecution("loading");
        // This key was never started, so ending it only logs a notice and stores no time. The
        // later query for it fails and logs another.
        Performance.EndExecution("saving");
        Assert.True(Performance.TryGetExecutionTimeTicks("loading", out var ticks));
        Assert.True(Performance.TryGetExecutionTimeSeconds("loading", out var seconds));
        // Both reads succeed, so the time is kept after the first. The tolerance allows for
        // rounding when seconds are turned back into ticks.
        Assert.Equal(ticks, seconds * TimeSpan.TicksPerSecond, tolerance: 0.01);
        Assert.False(Performance.TryGetExecutionTimeTicks("saving", out _));

        Assert.Equal(
            [
                $"Execution of \"loading\" took {ticks / TimeSpan.TicksPerMillisecond} ms ({ticks} ticks)",
                "The key \"saving\" not being currently measured. ignoring",
                "The key \"saving\" has not been measured",
            ],
            game.Lines("Performance: "));
    }
}
