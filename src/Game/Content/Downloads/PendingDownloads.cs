namespace Game.Content.Downloads;

/// <summary>The labels whose background download was ever started on this device. It only grows, and never goes to the cloud.</summary>
public static class PendingDownloads
{
    private const string Key = "PendingDownloads.TrackedLabels";
    private const int MostLabels = 256;

    public static IReadOnlySet<string> Tracked => Labels;

    private static HashSet<string> Labels => Session.State<State>().tracked;

    public static void Track(string? label) => Track([label]);

    /// <summary>Blank labels are skipped, and so is whatever comes once the set is full.</summary>
    public static void Track(IEnumerable<string?> labels)
    {
        var before = Labels.Count;
        foreach (var label in labels)
        {
            if (!string.IsNullOrWhiteSpace(label) && Labels.Count < MostLabels)
            {
                Labels.Add(label);
            }
        }

        if (Labels.Count > before)
        {
            Save();
        }
    }

    public static void Save()
    {
        Preferences.SetString(Key, string.Join('\n', Labels));
        Preferences.Flush();
    }

    private sealed class State
    {
        public readonly HashSet<string> tracked =
            [.. Preferences.GetString(Key, "").Split('\n').Where(label => !string.IsNullOrWhiteSpace(label))];
    }
}
