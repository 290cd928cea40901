using Engine.Net;

namespace Game.Content.Downloads;

/// <summary>Downloads content labels, and remembers which of them were fetched since the game started.</summary>
public sealed class AddressableHelper
{
    private const int NotFound = 404;
    private const int MostExceptionsExamined = 16;

    private readonly List<string> downloadedAssetsKey = [];

    /// <summary>Whether the host answered 404 to any of the requests behind a failure.</summary>
    public static bool IsMissingOnServer(Exception? e)
    {
        for (var examined = 0; e is not null && examined < MostExceptionsExamined; examined++, e = e.InnerException)
        {
            if (e is AggregateException several)
            {
                return several.InnerExceptions.Any(IsMissingOnServer);
            }

            if (e is ContentDownloadException download
                && (download.Result.Status == NotFound || download.Message.Contains("ResponseCode : 404", StringComparison.Ordinal)))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Answers from memory.</summary>
    public bool CheckIsDownloaded(IReadOnlyList<string> keys) => keys.All(downloadedAssetsKey.Contains);

    public void AddDownloadedKey(IReadOnlyList<string> keys) => downloadedAssetsKey.AddRange(keys);

    /// <summary>A query that fails is a result too: not downloaded, size 0.</summary>
    public async Task<DownloadSizeResult> IsDownloaded(IReadOnlyList<string> keys)
    {
        var query = ContentSystem.Size(keys);
        await query.Done;
        var result = new DownloadSizeResult(query.Status, query is { Status: ContentStatus.Succeeded, Result: 0 }, query.Result);
        query.Release();
        return result;
    }

    /// <summary>Ends when all is on the device. Noting the keys with <see cref="AddDownloadedKey"/> is left to the caller.</summary>
    /// <exception cref="DownloadFailedException">A <see cref="ContentMissingException"/> after a 404.</exception>
    public async Task DownloadWithProgress(IReadOnlyList<string> keys, Action<ByteProgress>? onProgress)
    {
        var download = ContentSystem.Fetch(keys);
        try
        {
            await download.Watch(onProgress);
            EngineLog.Info($"Handle Status - {download.Status}");
            if (download.Status != ContentStatus.Succeeded)
            {
                EngineLog.Error(Invariant($"Download failed: {keys.Count}"));
                throw IsMissingOnServer(download.Error)
                    ? new ContentMissingException(download.Error)
                    : new DownloadFailedException(download.Error);
            }
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            EngineLog.Error($"AddressableHelper:DownloadWithProgress failed: {failure}");
            throw;
        }
        finally
        {
            download.Release();
        }
    }

    /// <param name="operationStatus">Of the query.</param>
    /// <param name="isDownloaded">Nothing is left to download.</param>
    /// <param name="downloadSize">Bytes still to download.</param>
    public readonly record struct DownloadSizeResult(ContentStatus operationStatus, bool isDownloaded, long downloadSize);

    public sealed class NoInternetException : Exception;

    public class DownloadFailedException(Exception? cause = null) : Exception(null, cause);

    /// <summary>The host is there, but does not have the content.</summary>
    public sealed class ContentMissingException(Exception? cause = null) : DownloadFailedException(cause);
}
