namespace Kestrum.Privacy;

/// <summary>What a view or a whole request came to. It is usable when it has consents and no error.</summary>
/// <param name="Consents">None when the view gave none, which is not the same as an empty list.</param>
/// <param name="Error">Empty or none on success.</param>
/// <param name="ConsentErrors">Of a request: what went wrong, by the types of each view.</param>
public readonly record struct ConsentViewResult(
    IReadOnlyList<Consent>? Consents, string? Error, IReadOnlyDictionary<ConsentType, string>? ConsentErrors)
{
    public ConsentViewResult(IReadOnlyList<Consent> consents)
        : this(consents, null, null)
    {
    }

    public ConsentViewResult(Consent consent)
        : this([consent], null, null)
    {
    }

    public ConsentViewResult(string error)
        : this(null, error, null)
    {
    }
}
