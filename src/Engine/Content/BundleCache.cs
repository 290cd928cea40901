/*
 * Downloads bundles into an incoming folder, checks size and SHA-256 there, and only then moves
 * them to a path that carries their hash. FetchAsync gives all callers for one file name the same
 * Download, which stays in _running until DownloadAsync ends or its last caller cancels. No lock
 * guards _running or the caller count, so fetches must be steered from one thread; only the
 * received count goes through Volatile.
 */
using System.Security.Cryptography;
using Engine.Net;
using Engine.Storage;

namespace Engine.Content;

/// <summary>The bundles on disk. One is there only once its hash was checked, so nothing half-installed is ever used.</summary>
internal sealed class BundleCache(CatalogueSource source)
{
    private readonly Dictionary<string, Download> _running = [];
    private readonly string _folder = Path.Combine(Files.Cache, "content");
    private Task? _tidying;

    public string PathOf(Bundle bundle) => Path.Combine(_folder, "bundles", bundle.Name, bundle.Hash + ".zip");

    /// <summary>
    /// Compares the length alone, which is quick; Verify reads and hashes the whole file.
    /// </summary>
    public bool Holds(Bundle bundle) => new FileInfo(PathOf(bundle)) is { Exists: true } file && file.Length == bundle.Size;

    /// <summary>Bytes on the device so far.</summary>
    public long Received(Bundle bundle) =>
        _running.TryGetValue(bundle.FileName, out var download) ? Volatile.Read(ref download.Received) : Holds(bundle) ? bundle.Size : 0;

    /// <summary>Callers share one download; it stops when the last of them has cancelled.</summary>
    public async Task FetchAsync(Bundle bundle, CancellationToken token)
    {
        // A token that is already cancelled starts no download and isn't counted as a caller.
        token.ThrowIfCancellationRequested();
        if (Holds(bundle))
        {
            return;
        }

        if (!_running.TryGetValue(bundle.FileName, out var download))
        {
            // Entered before the work starts: DownloadAsync may end before its first real wait,
            // and its Drop must find the entry, or a finished download would stay here.
            _running[bundle.FileName] = download = new Download();
            download.Work = DownloadAsync(bundle, download);
        }

        // Not unregistered: a cancellation may end the wait below before this callback has had its turn.
        download.Callers++;
        token.Register(() =>
        {
            // With two callers, the first cancellation leaves 1 and the download goes on; the
            // second leaves 0 and stops it. A caller whose token can't be cancelled keeps it going
            // to its end.
            if (--download.Callers == 0)
            {
                // Dropped before the cancellation, so that a new caller starts afresh and doesn't
                // join a download that is being stopped.
                Drop(bundle, download);
                download.Stop.Cancel();
            }
        });
        // The token ends only this caller's wait, not the shared work.
        await download.Work.WaitAsync(token);
    }

    /// <summary>Whether the cached file is still what the catalogue describes; one that is not is deleted. Any thread.</summary>
    public bool Verify(Bundle bundle) => Verify(bundle, PathOf(bundle));

    public void ClearOtherVersions(Bundle kept, Func<string, bool> isInUse)
    {
        if (new FileInfo(PathOf(kept)) is { Directory: { Exists: true } folder } current)
        {
            foreach (var file in folder.GetFiles().Where(file => file.Name != current.Name && !isInUse(file.FullName)))
            {
                file.Delete();
            }
        }
    }

    private static bool Verify(Bundle bundle, string path)
    {
        if (!File.Exists(path))
        {
            return false;
        }

        // The block closes the file before the deletion below, which Windows would refuse for a
        // file open like this.
        using (var file = File.OpenRead(path))
        {
            if (file.Length == bundle.Size && Convert.ToHexStringLower(SHA256.HashData(file)) == bundle.Hash)
            {
                return true;
            }
        }

        File.Delete(path);
        return false;
    }

    private async Task DownloadAsync(Bundle bundle, Download download)
    {
        try
        {
            // What a killed run left on the way in.
            var incoming = Path.Combine(_folder, "incoming");
            // One cleanup per cache, awaited by each download before it writes, so it can't wipe a
            // file that is arriving.
            await (_tidying ??= BackgroundWork.Run(() => EngineLog.Guard(() => Files.Clear(incoming))));

            // A fresh name per attempt keeps a stopped download and its successor out of each
            // other's file.
            var arrival = Path.Combine(incoming, $"{Guid.NewGuid():N}.zip");
            var request = source.RequestFor(bundle.FileName) with { ToFile = arrival, Progress = Note };
            var result = await Http.SendAsync(request, download.Stop.Token);
            if (result.IsSuccess && !await BackgroundWork.Run(() => Install(bundle, arrival)))
            {
                result = result with { Outcome = HttpOutcome.OtherError, Error = "It arrived damaged." };
            }

            if (!result.IsSuccess)
            {
                throw new ContentDownloadException(bundle.Name, result);
            }
        }
        finally
        {
            Drop(bundle, download);
        }

        // For a size of 1000, a count of 1000 is stored and 1001 throws.
        void Note(ByteProgress progress) => Volatile.Write(
            ref download.Received,
            progress.Downloaded <= bundle.Size
                ? progress.Downloaded
                : throw new InvalidDataException("It is larger than the catalogue says."));
    }

    /// <summary>
    /// Verify deletes a damaged arrival itself, so nothing is left to clear up when this gives
    /// false.
    /// </summary>
    private bool Install(Bundle bundle, string arrival)
    {
        if (!Verify(bundle, arrival))
        {
            return false;
        }

        var path = PathOf(bundle);
        new FileInfo(path).Directory?.Create();
        Files.ReplaceFile(path, arrival);
        return true;
    }

    private void Drop(Bundle bundle, Download download)
    {
        // Compares the record, not just the name: a stopped download that ends late must not
        // remove its successor.
        if (_running.GetValueOrDefault(bundle.FileName) == download)
        {
            _running.Remove(bundle.FileName);
        }
    }

    private sealed class Download
    {
        /// <summary>
        /// A field, since Volatile needs a reference to it.
        /// </summary>
        public long Received;

        public CancellationTokenSource Stop { get; } = new();

        public Task Work { get; set; } = Task.CompletedTask;

        public int Callers { get; set; }
    }
}
