using Kestrum.TesterGui;

namespace Simulation.Testers;

internal static class LiveText
{
    private const int RefreshMilliseconds = 250;

    /// <summary>A label that follows its text while its section is open.</summary>
    public static void AddLiveLabel(this IElementFactory section, Func<string> text)
    {
        var label = section.AddLabel(text());
        label.Markup = false;
        section.ExecuteEvery(() => label.Text = text(), RefreshMilliseconds, onlyWhenExpanded: true);
    }

    /// <summary>The last of the lines, the newest first, so that it stays where the eye is.</summary>
    public static string Newest(this IEnumerable<string> lines, int count, string whenEmpty) =>
        string.Join('\n', lines.TakeLast(count).Reverse().DefaultIfEmpty(whenEmpty));
}
