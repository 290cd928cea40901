/*
 * Tests parts of the boot on their own: the progress ranges, the wait for consent and the answer
 * to low memory. The first two run in an empty scene with frames stepped by the harness, so the
 * measured seconds are simulated ones. The memory test starts the whole game's setup without a
 * scene, because it needs a real picture to load and let go. SilentConsent plays the consent
 * service and either answers at once or leaves its task open for good.
 */
using Engine.Runtime;
using Engine.Testing;
using Game.Base.Device;
using Game.Shell.Boot;
using Kestrum.Privacy;
using Simulation;

namespace Game.Tests.Shell.Boot;

public sealed class BootPartsTests
{
    [Fact]
    public void Fake_progress_covers_two_thirds_in_six_seconds_and_timed_progress_ends_on_time()
    {
        using var game = GameHarness.StartScene("<scene/>");
        // The arguments are the start and end of the range, then the seconds for a timed one. A
        // duration of zero has to give the end at once.
        GameInit.Range[] ranges =
            [new GameInit.FakeProgress(0.2f, 0.4f), new GameInit.TimedProgress(0f, 1f, 12f), new GameInit.TimedProgress(0.9f, 1f, 0f)];
        float[] totals = [];

        for (var frame = 0; frame < 360; frame++)
        {
            game.Step();
            totals = Array.ConvertAll(ranges, range => range.GetTotalProgress());
        }

        // 360 frames are six seconds, half of the twelve. The fake range has covered 0.126 of its
        // 0.2 by then, about 63 percent.
        Assert.Equal([0.326, 0.5, 1], totals.Select(total => Math.Round(total, 3)));
    }

    /// <summary>
    /// Online, the wait ends after its 3 seconds. After an offline start it asks again at that
    /// point: an answer ends it at 3 seconds, silence only 60 seconds later, at 63.
    /// </summary>
    [Theory]
    [InlineData(false, false, 3, "Consent not finished within 3s")]
    [InlineData(true, true, 3, "Consent re-ask finished.")]
    [InlineData(true, false, 63, "Consent re-ask still open -- continuing.")]
    public void Consent_that_nobody_asks_for_holds_the_boot_only_so_long(bool offlineAtBoot, bool answers, double seconds, string line)
    {
        using var game = GameHarness.StartScene("<scene/>");
        var consent = System.Reflection.DispatchProxy.Create<IConsentService, SilentConsent>();
        ((SilentConsent)consent).Answers = answers;

        game.Finish(SdkWaits.WaitForAutomaticConsentAsync(3f, offlineAtBoot, consent), seconds: 70);

        Assert.Equal(seconds, GameClock.RealNow, tolerance: 0.2);
        Assert.Contains(line, game.Log[^1].Text, StringComparison.Ordinal);
    }

    [Fact]
    public void Low_memory_is_always_reported_and_relieved_at_most_every_thirty_seconds()
    {
        using var game = GameHarness.Start(WholeGame.Setup with { Scene = null });
        // Loads a picture, drops it and tells whether the warning made the game let go of it. The
        // frames let the release happen before the collection looks.
        bool IsFreedByWarning(double afterSeconds)
        {
            game.Wait(afterSeconds);
            var picture = LoadAndDrop();
            GameHost.ReportLowMemory();
            game.Step(3);
            GC.Collect();
            return !picture.IsAlive;
        }

        // The calls fall at about 0, 10 and 31 seconds. The second is too close to the first
        // relief; the third is more than thirty seconds after it.
        Assert.Equal([true, false, true], [IsFreedByWarning(0), IsFreedByWarning(10), IsFreedByWarning(21)]);
        Assert.Equal(3, game.Log.Count(line => line.Text.StartsWith("[Mem] ===== LOW MEMORY WARNING =====", StringComparison.Ordinal)));
        Assert.Equal("1.5 MB", MemoryReport.Mb(1_572_864));
    }

    /// <summary>
    /// Without inlining, no local of the caller can keep the picture alive through the collection.
    /// </summary>
    [System.Runtime.CompilerServices.MethodImpl(System.Runtime.CompilerServices.MethodImplOptions.NoInlining)]
    private static WeakReference LoadAndDrop() => new(Engine.Loading.Assets.Require<Engine.Ui.Painting.Sprite>("icons/gear"));

    /// <summary>A proxy, since the framework would discover a class that implements the service.</summary>
    public class SilentConsent : System.Reflection.DispatchProxy
    {
        public bool Answers { get; set; }

        /// <summary>
        /// The result is cast to the called method's return type, so a call to a member that
        /// returns something other than this bool or this task would throw.
        /// </summary>
        protected override object? Invoke(System.Reflection.MethodInfo? targetMethod, object?[]? args) =>
            targetMethod?.Name == nameof(IConsentService.DidAskForConsent) ? false
            : Answers ? Task.FromResult(new ConsentViewResult(consents: []))
            : new TaskCompletionSource<ConsentViewResult>().Task;
    }
}
