namespace Kestrum.Privacy;

public static class ConsentQueries
{
    /// <summary>Of the age or the advertising identifier, which have one consent each.</summary>
    public static ConsentStatus StatusOf(this IConsentService service, ConsentType type) =>
        service.GetConsents(type).FirstOrDefault().Status;
}
