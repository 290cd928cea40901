using System.Diagnostics;
using Engine.Loading;
using Engine.Objects;
using Engine.Runtime;
using Engine.Testing;

namespace Desktop;

/// <summary>For authors: when a file of the content changes, runs the content build and loads the scene anew.</summary>
internal sealed class ContentWatcher : IDisposable
{
    // Editors save in several steps.
    private const double QuietSeconds = 0.2;

    private readonly FileSystemWatcher _watcher;
    private readonly string? _scene;
    private int _changes;

    /// <param name="folder">What authors edit.</param>
    /// <param name="scene">None: whichever is active then.</param>
    public ContentWatcher(string folder, string? scene)
    {
        _scene = scene;
        _watcher = new FileSystemWatcher(folder) { IncludeSubdirectories = true };
        _watcher.Changed += Note;
        _watcher.Created += Note;
        _watcher.Deleted += Note;
        _watcher.Renamed += Note;
        _watcher.EnableRaisingEvents = true;
        FollowAsync().Forget();
    }

    public void Dispose() => _watcher.Dispose();

    private static async Task<bool> BuildAsync()
    {
        var tool = Path.Combine(ProjectFolders.Root, "artifacts", "bin", "ContentBuild", "release", "ContentBuild.dll");
        using var build = Process.Start("dotnet", [tool]);
        await build.WaitForExitAsync();
        return build.ExitCode == 0;
    }

    private void Note(object sender, FileSystemEventArgs change) => Interlocked.Increment(ref _changes);

    private async Task FollowAsync()
    {
        while (true)
        {
            await Frames.Until(() => Volatile.Read(ref _changes) > 0);
            while (Interlocked.Exchange(ref _changes, 0) > 0)
            {
                await Frames.Delay(QuietSeconds, ClockKind.Real);
            }

            // With problems, which the build has printed, the scene stays as it is.
            if (await BuildAsync())
            {
                Assets.Reload();
                Scenes.Load(_scene ?? Scenes.Active.Name);
            }
        }
    }
}
