/*
 * Holds the catalogue that keys are looked up in and builds the requests for content files. A
 * start reads the packaged catalogue and prefers a readable cached one; an update fetches a newer
 * one, checks it against the server's hash file, stores it and puts it in force. HasUpdateAsync
 * and UpdateAsync await the start first, because it sets the Current and _cachedPath that they
 * rely on.
 */
using System.Text;
using Engine.Net;
using Engine.Storage;

namespace Engine.Content;

/// <summary>The catalogue in force: the last one fetched for this content version, else the packaged one.</summary>
internal sealed class CatalogueSource
{
    /// <summary>Real seconds without a byte after which a request for content is given up.</summary>
    public const double SilenceLimit = 15;

    private Task? _start;
    private string _cachedPath = "";

    public string RemoteUrl { get; set; } = "";

    public string Version { get; private set; } = "current";

    public Catalogue Current { get; private set; } = Catalogue.Empty;

    /// <summary>Without a version, the one in use. Starting again does nothing unless the last start failed.</summary>
    public async Task<Catalogue> StartAsync(string? version = null)
    {
        // After a start with "a", calls with "a" or with none await the same task, while "b" reads
        // anew.
        if (_start is null or { IsFaulted: true } || (version ?? Version) != Version)
        {
            // Set before the read begins, since ReadAsync compares its own version with this one
            // at the end.
            Version = version ?? Version;
            _start = ReadAsync(Version);
        }

        await _start;
        return Current;
    }

    /// <summary>
    /// A base of "root/", version "a b" and file "f" give "root/a%20b/f". The file name goes in
    /// unescaped.
    /// </summary>
    public HttpRequest RequestFor(string file) =>
        new($"{RemoteUrl.TrimEnd('/')}/{Uri.EscapeDataString(Version)}/{file}") { SilenceLimit = SilenceLimit };

    public async Task<bool> HasUpdateAsync(CancellationToken token)
    {
        await StartAsync();
        return await RemoteHashAsync(token) != Current.Hash;
    }

    public async Task<Catalogue> UpdateAsync(CancellationToken token)
    {
        await StartAsync();
        // Taken before the downloads, during which a start for another version could change the
        // field.
        var path = _cachedPath;
        var hash = await RemoteHashAsync(token);
        var bytes = (await GetAsync(Catalogue.FileName, token)).Body;
        // Assigned only once the check and parsing succeed; a failure leaves the former catalogue
        // in force.
        return Current = await BackgroundWork.Run(() =>
        {
            var catalogue = Catalogue.HashOf(bytes) == hash
                ? Catalogue.Parse(bytes)
                : throw new InvalidDataException("The catalogue arrived damaged.");
            // A failed write costs only the copy for the next start, so it is logged and the
            // update still counts.
            try
            {
                Files.ReplaceFile(path, bytes);
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
            {
                EngineLog.Warning($"The new catalogue is used, but can't be kept for the next start. {failure.Message}");
            }

            return catalogue;
        });
    }

    /// <summary>
    /// Null, for a missing or unreadable file, makes ReadAsync fall back on the packaged catalogue.
    /// Other kinds of exception fault the start, which the next StartAsync then repeats.
    /// </summary>
    private static Catalogue? ReadCached(string path)
    {
        try
        {
            return File.Exists(path) ? Catalogue.Parse(File.ReadAllBytes(path)) : null;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or InvalidDataException
            or System.Text.Json.JsonException)
        {
            EngineLog.Warning("The cached catalogue is damaged; the packaged one is used.");
            return null;
        }
    }

    private async Task ReadAsync(string version)
    {
        var read = await BackgroundWork.Run(() =>
        {
            var packaged = Assets.Find(Catalogue.FileName) is { } file ? Catalogue.Parse(file.ReadAllBytes()) : Catalogue.Empty;

            // Named after the packaged one too, so that a new build of the game is never overruled by what an older one fetched.
            var name = Catalogue.HashOf(Encoding.UTF8.GetBytes($"{packaged.Hash} {version}"));
            var path = Path.Combine(Files.Cache, "content", "catalogues", name + ".json");
            return (ReadCached(path) ?? packaged, path);
        });
        // If "b" was asked for while "a" was still being read, the result for "a" is thrown away
        // here.
        if (version == Version)
        {
            (Current, _cachedPath) = read;
        }
    }

    /// <summary>
    /// Trimmed because a line break at the end of the hash file would make each comparison fail.
    /// </summary>
    private async Task<string> RemoteHashAsync(CancellationToken token) => (await GetAsync(Catalogue.HashFileName, token)).Text.Trim();

    /// <summary>
    /// Turns an unsuccessful result into an exception, so callers can use the body or text
    /// directly.
    /// </summary>
    private async Task<HttpResult> GetAsync(string file, CancellationToken token)
    {
        var result = await Http.SendAsync(RequestFor(file), token);
        return result.IsSuccess ? result : throw new ContentDownloadException(file, result);
    }
}
