/*
 * Gives each test its own session, a log of the engine's messages and helpers that move time by
 * whole frames. The session is a field initializer, so it exists before any constructor body of a
 * derived class runs, and Dispose ends it after the test.
 */
using Engine.Loading;
using Engine.Runtime;

namespace Engine.Tests.Tweening;

/// <summary>A session without a window, over the project's own content, for everything that is tested by letting time pass.</summary>
public abstract class MotionTest : IDisposable
{
    private readonly Session _session =
        Session.Begin(new() { Seed = 1, DataFolder = FindContent(), Assemblies = [typeof(MotionTest).Assembly] });

    protected MotionTest() => EngineLog.Written += (text, _, _) => Log.Add(text);

    protected List<string> Log { get; } = [];

    public void Dispose()
    {
        _session.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static void Run(double seconds)
    {
        // Time passes in whole frames of a sixtieth: 1.75 seconds are 105 frames, and less than
        // half a frame runs none.
        for (var frames = (int)Math.Round(seconds * 60); frames > 0; frames--)
        {
            FrameLoop.RunFrame(1.0 / 60, draw: false);
        }
    }

    protected static long AllocatedIn(double seconds)
    {
        // Counts this thread only, so work on other threads goes unnoticed.
        var before = GC.GetAllocatedBytesForCurrentThread();
        Run(seconds);
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }

    protected static void Near(Vector3 expected, Vector3 actual, float within = 0.01f) =>
        Assert.True(Vector3.Distance(expected, actual) <= within, $"Expected {expected}, found {actual}.");

    protected static void Mount(params (string Path, string Text)[] files) => Assets.Mount(AssetSource.FromTexts(files));

    private static string FindContent()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        // Climbs from the output folder to the one that holds the solution, beside which the
        // content folder lies.
        while (!folder.EnumerateFiles("*.slnx").Any())
        {
            folder = folder.Parent ?? throw new DirectoryNotFoundException("The tests run outside the project.");
        }

        return Path.Combine(folder.FullName, "content");
    }
}
