/*
 * Decides whether a message shows by looking for each text in it: the first one found settles the
 * answer, and the invert flag turns both outcomes round. SetFilters replaces texts and flag
 * together, while IgnoreCase is set separately and must be current before messages are tested.
 */
namespace Kestrum.TesterGui;

/// <summary>Lets through the messages that contain one of its texts or, inverted, those that contain none.</summary>
public sealed class ConsoleMessageFilter
{
    private bool _invert;

    public List<string?> FilterStrings { get; private set; } = [];

    public bool IgnoreCase { get; set; }

    public void SetFilters(IEnumerable<string?> filterStrings, bool invert)
    {
        // Copied, so that a lazy sequence is run only once and later changes to the caller's list
        // have no effect.
        FilterStrings = [.. filterStrings];
        _invert = invert;
    }

    public bool ShouldDisplayMessage(ConsoleMessage message)
    {
        foreach (var text in FilterStrings)
        {
            if (!string.IsNullOrEmpty(text) && Occurs(text, message, IgnoreCase))
            {
                return !_invert;
            }
        }

        // An empty list ends here too: nothing passes, or everything when inverted.
        return _invert;
    }

    internal static bool Occurs(string text, ConsoleMessage message, bool ignoreCase) =>
        message.Message.Contains(text, ignoreCase ? StringComparison.OrdinalIgnoreCase : StringComparison.Ordinal);
}
