/*
 * Checks when an app at version 1.2.0 is asked to update, given a remote parameter written as
 * JSON. Each case builds a manager through the Manager helper and reads the decision from
 * TryGetUpdate: forced, optional or none.
 */
using Engine.Testing;
using Kestrum.AppUpdate;

namespace Framework.Tests;

public sealed class AppUpdateTests : IDisposable
{
    /// <summary>
    /// The product version 1.2.0 is what the versions in the cases are measured against.
    /// </summary>
    private readonly GameHarness _game = GameHarness.Start(new() { Product = new("Test", "Test", "com.example.test", "1.2.0") });

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Versions compare by number: 1.10.0 is newer than 1.2.0, though it sorts lower as text. An
    /// optional prompt needs a maxShowCount, and an ignored version or one outside the target range
    /// silences even a forced update. Text that is no version, or a parameter that is not valid
    /// JSON, gives no prompt instead of an exception.
    /// </summary>
    [Theory]
    [InlineData(""" "minSupportedVersion":"1.3.0" """, "forced")]
    [InlineData(""" "latestVersion":"1.10.0","forceUpdate":true """, "forced")]
    [InlineData(""" "latestVersion":"1.2.1","maxShowCount":1 """, "optional")]
    [InlineData(""" "latestVersion":"1.2.1" """, "none")]
    [InlineData(""" "latestVersion":"1.2.0","forceUpdate":true """, "none")]
    [InlineData(""" "minSupportedVersion":"1.3.0","ignoreVersions":["1.2.0"] """, "none")]
    [InlineData(""" "minSupportedVersion":"1.3.0","targetMaxVersion":"1.1.9" """, "none")]
    [InlineData(""" "minSupportedVersion":"1.3.0","targetMinVersion":"1.2.1" """, "none")]
    [InlineData(""" "minSupportedVersion":"soon" """, "none")]
    [InlineData(""" "minSupportedVersion":"1.3.0" """, "none", false)]
    [InlineData("broken", "none")]
    public void The_remote_parameter_decides_the_prompt(string members, string prompt, bool enabled = true) =>
        Assert.Equal(prompt, Manager(members, enabled).TryGetUpdate(out _, out var isForce) ? isForce ? "forced" : "optional" : "none");

    [Fact]
    public void An_optional_prompt_rests_after_its_closes_until_the_next_version()
    {
        var manager = Manager(""" "latestVersion":"1.2.1","maxShowCount":3 """);
        var closes = 0;
        // The bound of 10 ends the loop even if the prompt never rests, so a failure shows as a
        // wrong count and not as a hang.
        for (; closes < 10 && manager.TryGetUpdate(out var config, out _); closes++)
        {
            manager.MarkShown(config);
        }

        Assert.Equal(3, closes);
        // The three closes belong to 1.2.1 and don't hold back 1.2.2.
        Assert.True(Manager(""" "latestVersion":"1.2.2","maxShowCount":3 """).TryGetUpdate(out _, out _));
    }

    /// <summary>
    /// The members are spliced in behind "enabled", so they must be the inside of a JSON object.
    /// The flag is spelled out because a bool formats as "True", which JSON doesn't accept.
    /// </summary>
    private static AppUpdateManager Manager(string members, bool enabled = true) => new(
        new FirebaseRemoteConfigService(
            new Dictionary<string, string>
            {
                [AppUpdateManager.ANDROID_KEY] = $$"""{"enabled":{{(enabled ? "true" : "false")}},{{members}}}""",
            }),
        new VantryAppInfoProvider(),
        new PlayerPrefsUpdateStateStore());
}
