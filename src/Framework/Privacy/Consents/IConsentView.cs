namespace Kestrum.Privacy;

/// <summary>A way to ask. The configuration names its class, and every request makes a new one without arguments.</summary>
public interface IConsentView
{
    ConsentType SupportedConsentTypes { get; }

    /// <summary>Called before <see cref="Show"/>, and only when the age is known.</summary>
    void SetUserUnderChildProtection(bool isProtected);

    Task<ConsentViewResult> Show();

    Task<ConsentViewResult> ShowLegalConsentManagement();
}
