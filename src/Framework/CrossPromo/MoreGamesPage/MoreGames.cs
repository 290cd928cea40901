/*
 * Presents the More Games page to callers as an ordinary ad, while MoreGamesController does the
 * work. Show goes to the current controller, and what the page reports comes back through the
 * Invoke methods, which raise the ad's events. Destroy only marks the object, upon which the
 * controller makes a new one at the next request.
 */
namespace Kestrum.CrossPromo;

/// <summary>Stands for the More Games page while it is in use. The player closes it, and its impressions count game by game.</summary>
public sealed class MoreGames(string uid) : AdBase, IAd
{
    public string Uid => uid;

    public bool IsDownloaded => MoreGamesController.Current is { IsDownloaded: true };

    public IAdInfo DisplayedAdInfo
    {
        get
        {
            Log.Warning("More Games do not support DisplayedAdInfo.");
            return default(DisplayedAdInfo);
        }
    }

    public void Show() => ShowAsync().Forget();

    public void Click() => InvokeClick();

    public void Hide()
    {
    }

    public void Impress()
    {
    }

    public void Destroy() => IsDestroyed = true;

    public void AddTrackingParam(string key, string value) => Log.Warning("More Games do not support additional parameters.");

    internal void InvokeClick() => RaiseClicked();

    internal void InvokeShown()
    {
        Log.InfoFormat("MoreGames invoking shown {0}", uid);
        RaiseShown();
    }

    internal void InvokeHidden()
    {
        Log.InfoFormat("MoreGames invoking hidden {0}", uid);
        RaiseHidden();
    }

    internal void InvokeShowFailed()
    {
        Log.InfoFormat("MoreGames invoking show failed {0}", uid);
        RaiseShowFailed();
    }

    private async Task ShowAsync()
    {
        // A destroyed ad only logs; no failure event follows.
        if (IsDestroyed)
        {
            Log.Warning("More Games ad is already destroyed, cannot reuse");
            return;
        }

        try
        {
            // A missing controller throws into the catch below, since Show awaits nothing. A
            // failed download returns normally, because the controller has raised the failure
            // event itself.
            await (MoreGamesController.Current ?? throw new InvalidOperationException("Cross-promotion is not running.")).ShowMoreGames();
        }
        catch (Exception failure)
        {
            Log.WarningFormat("MoreGames Exception during show: {0}", failure);
            RaiseShowFailed();
        }
    }
}
