namespace Kestrum.Privacy;

/// <summary>The wrapper of an SDK that keeps one consent of its own.</summary>
public interface IConsentConsumer
{
    bool HasConsent { get; }

    bool HasAskedForConsent { get; }

    event Action<bool>? HasConsentChanged;
}
