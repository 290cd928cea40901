namespace Kestrum.Firebase;

/// <summary>
/// An event's parameters as the plug-in takes them. They cross in one piece, so that an event is one line of the journal.
/// </summary>
internal static class AndroidBundle
{
    /// <summary>Values of a kind that a bundle can't hold are left out without a word.</summary>
    public static Dictionary<string, object> Of(IReadOnlyDictionary<string, object?> parameters)
    {
        Dictionary<string, object> bundle = [];
        foreach (var (key, value) in parameters)
        {
            if (value is bool or int or long or float or double or string)
            {
                bundle[key] = value;
            }
        }

        return bundle;
    }
}
