/*
 * Shows the journal's latest lines that match a filter, and copies all matches in full to the
 * clipboard.
 */
using Engine.Hosting;
using Engine.Plugins;
using Kestrum.TesterGui;

namespace Simulation.Testers;

/// <summary>What the game asked of the simulated SDKs, and what they answered.</summary>
internal static class JournalSection
{
    private const int LinesShown = 25;
    private const int LongestLine = 160;

    public static void Fill(IElementFactory section)
    {
        var filter = section.AddTextField("Lines with");
        // Runs anew at each use, so label and button follow the filter as it is typed. Case is
        // ignored, and an empty filter matches every line.
        IEnumerable<string> Matching() => Journal.Lines.Where(line => line.Contains(filter.Value, StringComparison.OrdinalIgnoreCase));

        section.AddButton("Copy them all", () => Clipboard.Text = string.Join('\n', Matching()));
        section.AddLiveLabel(() => Matching().TakeLast(LinesShown).Select(Shortened).Newest(LinesShown, whenEmpty: "No such line."));
    }

    /// <summary>
    /// A line of 160 characters stays whole, and one of 161 loses its last character to the
    /// ellipsis.
    /// </summary>
    private static string Shortened(string line) => line.Length > LongestLine ? $"• {line[..LongestLine]}…" : $"• {line}";
}
