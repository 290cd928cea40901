/*
 * Parses a packaged text map once into a dictionary and answers look-ups from it by exact,
 * case-sensitive id.
 */
namespace Kestrum.Privacy;

/// <summary>Readable names for the consent platform's service ids, from lines of the form "id | name".</summary>
internal sealed class ServiceNames
{
    private readonly Dictionary<string, string> _serviceNameById = new(StringComparer.Ordinal);

    public ServiceNames(string text)
    {
        foreach (var line in text.Split('\n', StringSplitOptions.TrimEntries))
        {
            // Skips comments, blank lines and lines without both an id and a name. Only the first
            // bar separates, so "x1 | A | B" gives the id "x1" and the name "A | B".
            if (!line.StartsWith('#') && line.Split('|', 2, StringSplitOptions.TrimEntries) is [{ Length: > 0 } id, { Length: > 0 } name])
            {
                // If an id occurs twice, the later line wins.
                _serviceNameById[id] = name;
            }
        }
    }

    public static ServiceNames LoadServiceMap(string path)
    {
        // A missing map counts as an empty one, so services then show as "NOT PROVIDED" with their
        // id.
        var text = Packaged.Load<TextAsset>(path)?.Text ?? "";
        if (text.Length == 0)
        {
            Log.WarningFormat("[ConsentFoldout] Service map not found or empty: Resources/{0}.map", path);
        }

        return new(text);
    }

    public static string KeyOf(string? serviceId) => string.IsNullOrEmpty(serviceId) ? "<no-id>" : serviceId;

    public bool Has(string key) => _serviceNameById.ContainsKey(key);

    public string FormatService(string? serviceId) =>
        $"{_serviceNameById.GetValueOrDefault(KeyOf(serviceId), "NOT PROVIDED")} ({KeyOf(serviceId)})";
}
