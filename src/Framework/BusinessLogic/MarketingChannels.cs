using Kestrum.Attribution;
using Kestrum.Facebook;
using Kestrum.Firebase;

namespace Kestrum.BusinessLogic;

[Flags]
public enum Channel
{
    None = 0,
    Facebook = 1,
    Mmp = 2,
    TikTok = 4,
}

/// <summary>The services that marketing events go to. Each may be absent, and its events are then skipped.</summary>
public sealed record MarketingChannels(
    IFirebaseService? Firebase, IAttributionService? Attribution, IFacebookService? Facebook, ITikTokAppEventsService? TikTok)
{
    public static MarketingChannels Find() => new(
        Core.GetService<IFirebaseService>(),
        Core.GetService<IAttributionService>(),
        Core.GetService<IFacebookService>(),
        Core.GetService<ITikTokAppEventsService>());

    /// <summary>Sends an event without parameters to one channel. False when its service is absent.</summary>
    public bool Send(Channel channel, string eventName)
    {
        Action<string>? send = channel switch
        {
            Channel.Facebook when Facebook is not null => Facebook.LogEvent,
            Channel.Mmp when Attribution is not null => Attribution.SendEvent,
            Channel.TikTok when TikTok is not null => TikTok.TrackCustomEvent,
            _ => null,
        };
        send?.Invoke(eventName);
        return send is not null;
    }

    /// <param name="line">For the history, if the event was sent; by default its name.</param>
    public void Send(Channel channel, string eventName, EventHistory history, string? line = null)
    {
        if (Send(channel, eventName))
        {
            history.AddToHistory(line ?? eventName);
        }
    }
}
