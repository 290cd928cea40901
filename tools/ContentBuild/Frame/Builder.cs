/*
 * Runs the content build from its options to a result. Run locks the output folder, makes one
 * Build that all steps share, and takes the steps phase by phase. Afterwards it mirrors the assets
 * and served files that the steps collected there into the data and server folders. Problems are
 * gathered on the way and returned with the count of changed files; only an unmet need ends the
 * run early.
 */
namespace ContentBuild.Frame;

public sealed record BuildOptions(string ContentFolder, string OutputFolder)
{
    /// <summary>The repository.</summary>
    public string RootFolder { get; init; } = Path.GetDirectoryName(ContentFolder) ?? ContentFolder;

    /// <summary>Runs every job, changed or not.</summary>
    public bool Force { get; init; }

    public TextWriter Notes { get; init; } = TextWriter.Null;

    public string DataFolder => Path.Combine(OutputFolder, "data");

    public string ServerFolder => Path.Combine(OutputFolder, "server");
}

public sealed record BuildResult(IReadOnlyList<Problem> Problems, IReadOnlyList<string> JobsRun, int FilesChanged)
{
    /// <summary>
    /// Problems win over the file count: with one problem and five changed files, only the problem
    /// is told.
    /// </summary>
    public string Summary => (Problems.Count, FilesChanged) switch
    {
        (1, _) => "Content has a problem.",
        ( > 1, _) => $"Content has {Problems.Count} problems.",
        (_, 0) => "Content is up to date.",
        (_, 1) => "Content built: 1 file changed.",
        _ => $"Content built: {FilesChanged} files changed.",
    };
}

/// <summary>
/// Runs the steps and writes the two output folders. An author's mistake stops nothing, so that one run reports them all.
/// </summary>
public static class Builder
{
    public static IReadOnlyList<BuildStep> AllSteps() => Discover<BuildStep>();

    public static BuildResult Run(BuildOptions options, IEnumerable<BuildStep> steps)
    {
        using var turn = TakeTurn(options.OutputFolder);
        var build = new Build(options);
        // A lookup keeps the given order within each phase, and yields nothing for a phase without
        // steps.
        var phases = steps.ToLookup(step => step.Phase);
        foreach (var phase in Enum.GetValues<BuildPhase>())
        {
            foreach (var step in phases[phase])
            {
                // Guard turns an exception into a problem under the step's name, so the next step
                // still runs.
                build.Guard(step.GetType().Name, () => step.Run(build));
                if (build.UnmetNeed is { } need)
                {
                    // Returning here leaves both output folders untouched, and keeps stored jobs
                    // that the remaining steps had no chance to open.
                    return new BuildResult([need], build.JobsRun, FilesChanged: 0);
                }
            }

            if (phase == BuildPhase.Convert)
            {
                // Claims are complete only after the last Convert step, and Derive steps need the
                // copied files among the assets.
                build.CopyUnclaimed();
            }
        }

        var changed = Folders.Mirror(options.DataFolder, build.Assets) + Folders.Mirror(options.ServerFolder, build.Served);
        build.RemoveStaleJobs();
        return new BuildResult([.. build.Problems.Distinct()], build.JobsRun, changed);
    }

    /// <summary>
    /// Only types with a public parameterless constructor are found. Ordinal sorting by name keeps
    /// the order the same on every machine.
    /// </summary>
    internal static IReadOnlyList<T> Discover<T>() =>
        [.. typeof(Builder).Assembly.GetTypes()
            .Where(type => !type.IsAbstract && type.IsAssignableTo(typeof(T)) && type.GetConstructor([]) is not null)
            .OrderBy(type => type.Name, StringComparer.Ordinal)
            .Select(Activator.CreateInstance)
            .Cast<T>()];

    // Two builds into one folder, say a test run beside ./play, take turns.
    private static FileStream TakeTurn(string folder)
    {
        var path = Path.Combine(Directory.CreateDirectory(folder).FullName, "lock");
        // 3000 waits of 100 ms make about five minutes; after that the IOException reaches the
        // caller. The lock lasts until Run disposes the stream.
        for (var attemptsLeft = 3000; ; attemptsLeft--)
        {
            try
            {
                return File.Open(path, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
            }
            catch (IOException) when (attemptsLeft > 0 && File.Exists(path))
            {
                Thread.Sleep(100);
            }
        }
    }
}
