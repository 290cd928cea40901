using Engine.Numerics;
using Engine.Ui.Elements;

namespace Kestrum.TesterGui;

/// <summary>How the console shows its lines. The "Console" panel changes it.</summary>
public sealed class ConsoleLineHandlerConfiguration(ConsoleConfiguration settings)
{
    public ConsoleConfiguration Settings => settings;

    /// <summary>Colours lines by the colour filters instead of by severity.</summary>
    public bool EnableColorFiltering { get; set; }

    public bool LineNumbers { get; set; }

    public bool CaseInsensitive { get; set; }

    public bool InvertFilter { get; set; }

    /// <summary>Negative: never trim.</summary>
    public int MaxMessageLen { get; set; } = settings.maxMessageLen;

    /// <summary>Shows only the same stretch of every message.</summary>
    public bool UseMessageZoom { get; set; }

    public int ZoomStart { get; set; } = 20;

    public int ZoomLength { get; set; } = 200;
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
        if (index >= Buffer.Count)
        {
            Log.ErrorFormat("requested index {0} is larger than {1}", index, Buffer.Count);
        }
        else if (row is LabelElement label)
        {
            var message = Buffer.List[index];
            var text = Shortened(message.Message);
            label.Text = settings.LineNumbers ? $"{message.SequenceNumber} {text}" : text;
            label.Style.TextColour = settings.EnableColorFiltering ? FilterColourOf(message) : ColourOf(message.Type);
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
        if (settings.UseMessageZoom)
        {
            var start = Math.Clamp(settings.ZoomStart, 0, message.Length);
            return $"〖  {message.AsSpan(start, Math.Clamp(settings.ZoomLength, 0, message.Length - start))} 〗";
        }

        var most = settings.MaxMessageLen;
        return most >= 0 && message.Length > most ? $"{message.AsSpan(0, most)} (log trimmed)" : message;
    }

    private Colour FilterColourOf(ConsoleMessage message)
    {
        foreach (var filter in settings.Settings.colorFilters ?? [])
        {
            if (filter.enabled && ConsoleMessageFilter.Occurs(filter.filterString, message, settings.CaseInsensitive))
            {
                return filter.color;
            }
        }

        return UIStyles.dimColor;
    }
}
