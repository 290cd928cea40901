/*
 * Holds the tester console's default settings: buffer size, message length and the text filters
 * with their colours. Both lists can be null, and so can entries of predefinedFilters, so readers
 * have to check.
 */
namespace Kestrum.TesterGui;

public sealed class ConsoleConfiguration
{
    public bool showConsole = true;
    /// <summary>
    /// This is what a trim leaves, not the ceiling: with the chunk of 100, the buffer can reach
    /// about 3100.
    /// </summary>
    public int bufferLength = 3000;

    /// <summary>So many messages beyond the length are kept, and then as many of the oldest are dropped at once.</summary>
    public int bufferRemoveChunk = 100;

    public int maxMessageLen = 300;

    public List<ColorFilterConfiguration>? colorFilters =
    [
        Preset("VxsdkSelector", 0.2f, 0.7f, 0.2f),
        Preset("Advertisements", 0.6f, 0.4f, 0.8f),
        Preset("Vantry", 0.8f, 0.2f, 0.7f),
        Preset("CrossPromotion", 0.6f, 0.4f, 0.4f),
        Preset("the", 0.6f, 0.7f, 0.4f),
    ];

    public List<string?>? predefinedFilters = ["VxsdkSelector", "Advertisements", "CrossPromotion", "Vantry", "error"];

    /// <summary>
    /// Presets start switched off, unlike a ColorFilterConfiguration made with new, whose enabled
    /// is true.
    /// </summary>
    private static ColorFilterConfiguration Preset(string text, float red, float green, float blue) =>
        new() { filterString = text, color = new(red, green, blue, 1f), enabled = false };
}

public sealed class ColorFilterConfiguration
{
    public string filterString = "VxsdkSelector";
    public ConfigColor color = new(0f, 1f, 0f, 1f);
    public bool enabled = true;
}
