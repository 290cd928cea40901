/*
 * Turns captured messages into the rows of the console's list, with the configuration holding the
 * options and the handler applying them whenever a row is bound. MakeItem gives a bare label and
 * BindItem fills it from an index into Buffer, so the list view and Buffer must refer to the same
 * messages; OutputPanel.SetListView changes both together. The options raise no event, so a
 * changed one shows only when the rows are bound again.
 */
using Engine.Numerics;
using Engine.Ui.Elements;

namespace Kestrum.TesterGui;

/// <summary>How the console shows its lines. The "Console" panel changes it.</summary>
public sealed class ConsoleLineHandlerConfiguration(ConsoleConfiguration settings)
{
    public ConsoleConfiguration settings { get; } = settings;

    /// <summary>Colours lines by the colour filters instead of by severity.</summary>
    public bool enableColorFiltering { get; set; }

    public bool lineNumbers { get; set; }

    public bool caseInsensitive { get; set; }

    public bool invertFilter { get; set; }

    /// <summary>Negative: never trim.</summary>
    public int maxMessageLen { get; set; } = settings.maxMessageLen;

    /// <summary>Shows only the same stretch of every message.</summary>
    public bool useMessageZoom { get; set; }

    public int zoomStart { get; set; } = 20;

    public int zoomLength { get; set; } = 200;
}

/// <summary>Makes and fills the rows of the console's list.</summary>
public sealed class ConsoleLineHandler(ConsoleLineHandlerConfiguration settings)
{
    public MessageList Buffer { get; private set; } = new([]);

    public void SetBuffer(MessageList buffer) => Buffer = buffer;

    /// <summary>It reads tags, since some of the game's lines colour themselves.</summary>
    public Element MakeItem() => new LabelElement { Class = UIStyles.consoleLine, Markup = true };

    public void BindItem(Element row, int index)
    {
        // An index at or past the end is reported and the row keeps its former content, where
        // reading the list would throw.
        if (index >= Buffer.Count)
        {
            Log.ErrorFormat("requested index {0} is larger than {1}", index, Buffer.Count);
        }
        else if (row is LabelElement label)
        {
            var message = Buffer.List[index];
            var text = Shortened(message.Message);
            label.Text = settings.lineNumbers ? $"{message.SequenceNumber} {text}" : text;
            label.Style.TextColour = settings.enableColorFiltering ? FilterColourOf(message) : ColourOf(message.Type);
        }
    }

    private static Colour ColourOf(LogKind type) => type switch
    {
        LogKind.Error => UIStyles.errorColor,
        LogKind.Exception => UIStyles.exceptionColor,
        LogKind.Warning => UIStyles.warningColor,
        _ => UIStyles.normalColor,
    };

    private string Shortened(string message)
    {
        // Zooming takes precedence over trimming, so maxMessageLen has no say here.
        if (settings.useMessageZoom)
        {
            // Start and length are clamped to the message, so a short one can't throw. With a
            // start of 20 and a length of 200, a message of 50 characters shows its last 30, and
            // one of 15 shows only the brackets.
            var start = Math.Clamp(settings.zoomStart, 0, message.Length);
            return $"〖  {message.AsSpan(start, Math.Clamp(settings.zoomLength, 0, message.Length - start))} 〗";
        }

        var most = settings.maxMessageLen;
        // With a limit of 100, a message of 101 characters is cut and marked, while one of exactly
        // 100 stays whole.
        return most >= 0 && message.Length > most ? $"{message.AsSpan(0, most)} (log trimmed)" : message;
    }

    private Colour FilterColourOf(ConsoleMessage message)
    {
        // The first enabled filter whose text occurs decides, so the order of the configured list
        // is the order of precedence.
        foreach (var filter in settings.settings.colorFilters ?? [])
        {
            if (filter.enabled && ConsoleMessageFilter.Occurs(filter.filterString, message, settings.caseInsensitive))
            {
                return filter.color;
            }
        }

        return UIStyles.dimColor;
    }
}
