using System.Diagnostics;
using Engine.Hosting;
using Engine.Loading;

namespace Desktop;

/// <summary>For authors: notices changed files, and runs the content build beside the game where they need one.</summary>
internal sealed class ContentWatcher : IDisposable
{
    // Editors save in several steps.
    private static readonly TimeSpan Quiet = TimeSpan.FromSeconds(0.2);

    private readonly FileSystemWatcher _watcher;
    private readonly Timer _timer;
    private bool _hasNewContent;

    private ContentWatcher(FileSystemWatcher watcher, Func<bool> build)
    {
        _timer = new Timer(_ => Volatile.Write(ref _hasNewContent, build()));
        _watcher = watcher;
        _watcher.Changed += Note;
        _watcher.Created += Note;
        _watcher.Deleted += Note;
        _watcher.Renamed += Note;
        _watcher.EnableRaisingEvents = true;
    }

    private static string Root => WorkingCopy.Root ?? throw new AssetException("Only a working copy has content to watch.");

    /// <summary>
    /// Watches the documents beside a scene file of the author's own, and else the content. While that file is gone, the game stays as
    /// it is.
    /// </summary>
    public static ContentWatcher For(string? scene) => LooseScene.At(scene) is { } loose
        ? new(new FileSystemWatcher(loose.Folder, "*.xml"), build: () => LooseScene.At(scene) is not null)
        : new(new FileSystemWatcher(Path.Combine(Root, "content")) { IncludeSubdirectories = true }, BuildContent);

    /// <summary>True once after each build that found no problem. One that did has printed it, and the game stays as it is.</summary>
    public bool TakeNewContent() => Interlocked.Exchange(ref _hasNewContent, false);

    public void Dispose()
    {
        _watcher.Dispose();
        _timer.Dispose();
    }

    private void Note(object sender, FileSystemEventArgs change) => _timer.Change(Quiet, Timeout.InfiniteTimeSpan);

    private static bool BuildContent()
    {
        var tool = Path.Combine(Root, "artifacts", "bin", "ContentBuild", "release", "ContentBuild.dll");
        using var build = Process.Start("dotnet", [tool]);
        build.WaitForExit();
        return build.ExitCode == 0;
    }
}
