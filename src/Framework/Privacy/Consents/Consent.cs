namespace Kestrum.Privacy;

/// <summary>A single consent has exactly one of these; requests and views name several.</summary>
[Flags]
public enum ConsentType
{
    None = 0,
    Legal = 1,
    AdvertisingIdentifier = 2,
    AgeCompliance = 4,
    All = Legal | AdvertisingIdentifier | AgeCompliance,
}

public enum ConsentStatus
{
    Unknown = 0,
    Granted = 1,
    Denied = 2,

    /// <summary>The build has no way to ask.</summary>
    Unavailable = 3,
}

[Flags]
public enum ConsentContextFlags
{
    None = 0,

    /// <summary>The age was not told, and the regulation counts that as too young.</summary>
    NoStrictAgeSignal = 1,
}

/// <summary>One answer. Only a legal one has a service identifier: one of the <see cref="ConsentServiceIds"/>.</summary>
public readonly record struct Consent(ConsentType Type, string? ServiceIdentifier, ConsentStatus Status, ConsentContextFlags ContextFlags)
{
    public Consent(ConsentType type, string? serviceIdentifier, ConsentStatus status)
        : this(type, serviceIdentifier, status, ConsentContextFlags.None)
    {
    }

    public Consent(ConsentType type, ConsentStatus status)
        : this(type, null, status, ConsentContextFlags.None)
    {
    }

    public Consent(ConsentType type, ConsentStatus status, ConsentContextFlags contextFlags)
        : this(type, null, status, contextFlags)
    {
    }
}

/// <summary>Marks the module for whoever looks for its assembly.</summary>
public sealed class ConsentDummy;
