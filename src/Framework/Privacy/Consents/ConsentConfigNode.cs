using Kestrum.Config;

namespace Kestrum.Privacy;

/// <summary>Which view asks for which consent. Without an entry nothing is asked.</summary>
public sealed class ConsentConfigNode : ConfigNode
{
    public const string ConfigKey = "consent";
    public const string DefaultNodeFileName = "Consent Config Node";

    public List<ConsentTypeViewConfiguration?>? consentTypeViewConfigurations;

    public override string Key => ConfigKey;
}

public sealed class ConsentTypeViewConfiguration
{
    public ConsentType consentType;

    /// <summary>The full name of an <see cref="IConsentView"/>, or a former one.</summary>
    public string? consentViewTypeName;

    public bool askForConsentAutomatically;
}
