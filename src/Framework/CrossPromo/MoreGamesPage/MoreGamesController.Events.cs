/*
 * Turns the events of the native page into ad events, clicks and impressions. HandleAdEvent is the
 * static entry that ShowMoreGames hands to the callback handler; it passes each event to the
 * current controller and drops it when there is none. The shown and hidden events maintain
 * _isDisplaying and _currentAd, by which ShowMoreGames refuses a second page. Click and impression
 * data is JSON, whose game identifiers are looked up in _adInfos.
 */
using Kestrum.Serialization.Json;

namespace Kestrum.CrossPromo;

/// <summary>What the More Games page sends with its click event.</summary>
public sealed class MoreGamesClickCallbackData
{
    public string? type;

    /// <summary>The bundle identifier of the game that was tapped.</summary>
    public string? platformId;
}

// What the page reports back.
public sealed partial class MoreGamesController
{
    public static void HandleAdEvent(string? adId, string? eventId, string? data)
    {
        if (Current is not { } controller)
        {
            return;
        }

        Log.InfoFormat("{0} More Games callback eventId:{1} data:{2}  adId:{3}.", LogPreamble, eventId, data, adId);
        switch (eventId)
        {
            case "click":
                controller.OnClick(data);
                break;
            case "hidden":
                controller.OnHidden();
                break;
            case "impression":
                controller.OnImpression(data);
                break;
            // The guard takes "true" or "False" in any casing. Data such as "1" or null falls
            // through to the next case, which only logs.
            case "shown" when bool.TryParse(data, out var success):
                controller.OnShown(success);
                break;
            case "shown":
                Log.ErrorFormat("{0} Shown error parsing parameter {1}.", LogPreamble, data);
                break;
            default:
                Log.ErrorFormat("{0} Unrecognized ad event {1} for id {2} and data: {3}.", LogPreamble, eventId, adId, data);
                break;
        }
    }

    /// <summary>
    /// Malformed JSON becomes null, which callers log and drop. Other exceptions pass through.
    /// </summary>
    private static T? Read<T>(string? data) where T : class
    {
        try
        {
            return Json.DeserializeFromString<T>(data);
        }
        catch (InvalidJsonFormatException)
        {
            return null;
        }
    }

    private void OnShown(bool success)
    {
        Log.InfoFormat("{0} More Games shown with result of {1}.", LogPreamble, success);
        if (success)
        {
            _currentAd?.InvokeShown();
        }
        else
        {
            // Without this reset, ShowMoreGames would take the failed page for an open one and
            // refuse the next show.
            _isDisplaying = false;
            _currentAd?.InvokeShowFailed();
        }

        IsCurrentlyDisplayingFullscreenAd = success;
    }

    // Listeners may ask for the next page or a banner at once, so the ad is retired before they hear of it.
    private void OnHidden()
    {
        Log.InfoFormat("{0} OnHidden isTemporaryHide={1}.", LogPreamble, false);
        // Kept locally because the field is cleared first. A listener that asks for an ad during
        // InvokeHidden thus gets a new object, and Destroy reaches only the closed one.
        var closed = _currentAd;
        _currentAd = null;
        _isDisplaying = false;
        IsCurrentlyDisplayingFullscreenAd = false;
        closed?.InvokeHidden();
        closed?.Destroy();
    }

    private void OnClick(string? data)
    {
        Log.InfoFormat("{0} Registered click {1}.", LogPreamble, data);
        if (Read<MoreGamesClickCallbackData>(data) is not { } click)
        {
            Log.ErrorFormat("{0} error deserializing callback data {1}.", LogPreamble, data);
            return;
        }

        // Not awaited, so the ad's click event does not wait for the click target to finish. A
        // missing identifier becomes an empty string, since a dictionary lookup throws on null.
        HandleClick(click.platformId ?? "").Forget();
        _currentAd?.InvokeClick();
    }

    private async Task HandleClick(string productId)
    {
        if (!_adInfos.TryGetValue(productId, out var record))
        {
            Log.ErrorFormat("{0} Could not find click target for {1}.", LogPreamble, productId);
            return;
        }

        if (_service?.AdFilter is { } filter)
        {
            // Asked again at the click, because the game may have been installed or removed since
            // the records arrived. Without a filter the stored value stays.
            record.IsInstalled = !filter.IsTargetAppNotInstalled(GetArgsFromString(productId));
        }

        try
        {
            Log.InfoFormat("{0} Will await HandleClick {1}.", LogPreamble, productId);
            // Thrown inside the try so that it ends in the log; the caller does not await this
            // task.
            var target = _clickTarget ?? throw new InvalidOperationException("There is no click target.");
            if (await target.ExecuteClick(AdUnit.MoreGames, record))
            {
                // Marked only when the target reports success, so a failed click leaves the flag
                // as it was.
                record.AlreadyClicked = true;
            }
        }
        catch (Exception failure)
        {
            LogFailure(failure, $"HandleClickTracking for product {productId}");
        }
    }

    private void OnImpression(string? data)
    {
        Log.InfoFormat("{0} Registered impression {1}.", LogPreamble, data);
        if (Read<MoreGamesImpressionCallbackData>(data) is not { } impression)
        {
            Log.ErrorFormat("{0} Encountered error deserializing callback data {1}.", LogPreamble, data);
            return;
        }

        // A missing list counts as empty: the log shows 0 and no impression is made.
        var ids = impression.platformIds ?? [];
        Log.InfoFormat("{0} Impression data count = {1} first item {2}.", LogPreamble, ids.Count, ids.FirstOrDefault(""));
        ids.ForEach(HandleImpression);
    }

    /// <summary>Once a game, until the server's records are replaced.</summary>
    private void HandleImpression(string? productId)
    {
        // Caught for each game, so that one failure does not keep the rest of the list from being
        // counted.
        try
        {
            if (!_adInfos.TryGetValue(productId ?? "", out var record))
            {
                Log.ErrorFormat("{0} Could not find analytics data for {1}.", LogPreamble, productId);
            }
            else if (!record.AlreadyImpressed)
            {
                _service?.ExecuteImpression(record, record.Impressions, processUrls: false);
                // Set after the call, so that an exception leaves the game uncounted and a later
                // event can try again. For the identifiers a, a, b, only a and b are reported.
                record.AlreadyImpressed = true;
            }
        }
        catch (Exception failure)
        {
            LogFailure(failure, $"HandleImpressionTracking {productId}");
        }
    }

    private static void LogFailure(Exception failure, string call) =>
        Log.ErrorFormat("{0} Exception of type {1} message {2} when calling {3}.", LogPreamble, failure.GetType().Name, failure, call);
}
