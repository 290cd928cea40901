using System.Diagnostics;
using Engine.Testing;

namespace Desktop;

/// <summary>For authors: runs the content build, beside the game, whenever a file of the content changes.</summary>
internal sealed class ContentWatcher : IDisposable
{
    // Editors save in several steps.
    private static readonly TimeSpan Quiet = TimeSpan.FromSeconds(0.2);

    private readonly FileSystemWatcher _watcher;
    private readonly Timer _timer;
    private bool _hasNewContent;

    public ContentWatcher(string folder)
    {
        _timer = new Timer(_ => Build());
        _watcher = new FileSystemWatcher(folder) { IncludeSubdirectories = true };
        _watcher.Changed += Note;
        _watcher.Created += Note;
        _watcher.Deleted += Note;
        _watcher.Renamed += Note;
        _watcher.EnableRaisingEvents = true;
    }

    /// <summary>True once after each build that found no problem. One that did has printed it, and the game stays as it is.</summary>
    public bool TakeNewContent() => Interlocked.Exchange(ref _hasNewContent, false);

    public void Dispose()
    {
        _watcher.Dispose();
        _timer.Dispose();
    }

    private void Note(object sender, FileSystemEventArgs change) => _timer.Change(Quiet, Timeout.InfiniteTimeSpan);

    private void Build()
    {
        var tool = Path.Combine(ProjectFolders.Root, "artifacts", "bin", "ContentBuild", "release", "ContentBuild.dll");
        using var build = Process.Start("dotnet", [tool]);
        build.WaitForExit();
        Volatile.Write(ref _hasNewContent, build.ExitCode == 0);
    }
}
