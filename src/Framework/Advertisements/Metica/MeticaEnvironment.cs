/*
 * Finds the configuration, services and timer that the ad code depends on, through delegates that
 * can be replaced. Each getter invokes its resolver anew, so a service that appears or changes
 * later is picked up without a restart. The resolvers sit together in one object held in Session,
 * and Reset swaps that object for a fresh one with the defaults. A resolver set to null makes its
 * getter return null, which callers treat as a missing service.
 */
using Kestrum.Advertisements.AlMax;
using Kestrum.Attribution;
using Kestrum.Firebase;
using Kestrum.Privacy;

namespace Kestrum.Advertisements.Metica;

/// <summary>Runs the callback after so many real seconds, and gives a way to call it off; none when it can't be scheduled.</summary>
public delegate Action? RealtimeScheduler(Action? callback, float seconds);

/// <summary>All that the adapter takes from the framework, so that a test can put something else there.</summary>
public static class MeticaEnvironment
{
    public static Func<MeticaConfigNode?>? ConfigNodeResolver { get => Held.Config; set => Held.Config = value; }

    public static Func<AlmaxConfigNode?>? AlmaxConfigNodeResolver { get => Held.AlmaxConfig; set => Held.AlmaxConfig = value; }

    public static Func<IAttributionService?>? AttributionServiceResolver { get => Held.Attribution; set => Held.Attribution = value; }

    public static Func<IAdvertisementsService?>? AdvertisementsServiceResolver { get => Held.Ads; set => Held.Ads = value; }

    public static Func<IConsentService?>? ConsentServiceResolver { get => Held.Consent; set => Held.Consent = value; }

    public static Func<IFirebaseService?>? FirebaseServiceResolver { get => Held.Analytics; set => Held.Analytics = value; }

    public static Func<MeticaService?>? MeticaServiceResolver { get => Held.Service; set => Held.Service = value; }

    public static RealtimeScheduler? InvokeAfterRealtimeResolver { get => Held.Scheduler; set => Held.Scheduler = value; }

    /// <summary>
    /// Looked up on every access and not kept, so that a Reset takes effect at once for the
    /// properties above.
    /// </summary>
    private static Resolvers Held => Session.State<Holder>().Resolvers;

    public static MeticaConfigNode? GetConfigNode() => ConfigNodeResolver?.Invoke();

    public static AlmaxConfigNode? GetAlmaxConfigNode() => AlmaxConfigNodeResolver?.Invoke();

    public static IAttributionService? GetAttributionService() => AttributionServiceResolver?.Invoke();

    public static IAdvertisementsService? GetAdvertisementsService() => AdvertisementsServiceResolver?.Invoke();

    public static IConsentService? GetConsentService() => ConsentServiceResolver?.Invoke();

    public static IFirebaseService? GetFirebaseService() => FirebaseServiceResolver?.Invoke();

    public static MeticaService? GetMeticaService() => MeticaServiceResolver?.Invoke();

    /// <summary>
    /// Replaces the whole set, which restores resolvers that were set to null as well as those that
    /// were replaced.
    /// </summary>
    public static void Reset() => Session.State<Holder>().Resolvers = new();

    /// <summary>
    /// Hands the callback to the host and returns an action that cancels it. Null means that
    /// nothing was scheduled, either for want of a callback or of a host, so the caller has nothing
    /// to cancel.
    /// </summary>
    public static Action? DefaultInvokeAfterRealtime(Action? callback, float seconds)
    {
        if (callback is null)
        {
            return null;
        }

        if (Core.FramewrightHost is not { } host)
        {
            Log.Warning("[Metica] Cannot schedule retry because the Framewright host is unavailable.");
            return null;
        }

        host.InvokeAfterRealtime(callback, seconds);
        // Cancelling passes the same delegate that was scheduled, since the host is given no other
        // handle for it.
        return () => host.CancelInvokeAfter(callback);
    }

    private sealed class Holder
    {
        public Resolvers Resolvers = new();
    }

    private sealed class Resolvers
    {
        public Func<MeticaConfigNode?>? Config = static () => Core.Config.GetConfigNode<MeticaConfigNode>(MeticaConfigNode.ConfigKey);
        public Func<AlmaxConfigNode?>? AlmaxConfig = static () => AlmaxConfigNode.Current;
        /// <summary>
        /// A method group: the service is looked up when the resolver is invoked, not when this
        /// object is built.
        /// </summary>
        public Func<IAttributionService?>? Attribution = Core.GetService<IAttributionService>;
        public Func<IAdvertisementsService?>? Ads = Core.GetService<IAdvertisementsService>;
        public Func<IConsentService?>? Consent = Core.GetService<IConsentService>;
        public Func<IFirebaseService?>? Analytics = Core.GetService<IFirebaseService>;
        /// <summary>
        /// Gives null when the registered service is some other implementation of IMeticaService,
        /// because callers need members of the concrete class.
        /// </summary>
        public Func<MeticaService?>? Service = static () => Core.GetService<IMeticaService>() as MeticaService;
        public RealtimeScheduler? Scheduler = DefaultInvokeAfterRealtime;
    }
}
