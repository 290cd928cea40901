/*
 * Requests the address with a limit of 30 seconds and decodes the body into a sprite; callers get
 * null for a failed request and for an undecodable body alike.
 */
using Engine.Net;

namespace Game.Content.Promotion;

/// <summary>Fetches a picture that the game can do without: every failure is logged, and gives none.</summary>
public static class ImageDownloadHelper
{
    private const double TimeLimitSeconds = 30;

    public static async Task<Sprite?> DownloadSpriteAsync(string url)
    {
        var answer = await Http.SendAsync(HttpRequest.Get(url, TimeLimitSeconds));
        if (!answer.IsSuccess)
        {
            EngineLog.Routine(LogKind.Error, $"[ImageDownloadHelper] Failed to download sprite from {url}.\n  Result: {answer.Outcome}\n"
                + Invariant($"  HTTP {answer.Status}\n  Error: {answer.Error}\n  Handler error: {answer.Cause?.Message ?? "none"}"));
            return null;
        }

        // Decoding is handed to background work, so a large picture does not hold up the caller's
        // thread.
        var sprite = await BackgroundWork.Run(() => Sprite.Decode(answer.Body));
        if (sprite is null)
        {
            EngineLog.Routine(LogKind.Error, "[ImageDownloadHelper] Texture data is null for " + url);
        }

        return sprite;
    }
}
