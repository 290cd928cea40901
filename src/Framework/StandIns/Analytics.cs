/*
 * Declares the analytics service and implements it by writing each event and user property to the
 * journal, as a line that looks like a call. Nothing is kept between calls, so setting a property
 * has no effect on later events.
 */
using Engine.Plugins;
using Kestrum.Privacy;

namespace Kestrum.Firebase;

[ServiceIdentifyingType]
[ServiceInitializationConfiguration(true)]
public interface IFirebaseService : ICoreService
{
    /// <summary>May be empty.</summary>
    string AppInstanceId { get; }

    void LogEvent(string eventName);

    void SetUserPropertyString(string name, string value);
}

/// <summary>Stand-in: events go to the journal and nowhere else.</summary>
[RequiredServices(typeof(IConsentService))]
public sealed class FirebaseService : CoreService, IFirebaseService
{
    public string AppInstanceId => "";

    /// <summary>
    /// An event named start is written as Analytics.logEvent("start"); quotes within a name aren't
    /// escaped.
    /// </summary>
    public void LogEvent(string eventName) => Journal.Write($"Analytics.logEvent(\"{eventName}\")");

    public void SetUserPropertyString(string name, string value) => Journal.Write($"Analytics.setUserProperty(\"{name}\", \"{value}\")");

    protected override void Initialize()
    {
    }

    protected override void Deinitialize()
    {
    }
}
