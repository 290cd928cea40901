/*
 * Fills the "Console" panel with the widgets that drive OutputPanel: commands that act on it at
 * once, and options that are written into its lineConfig. Kept values are copied into lineConfig
 * while the panel is built, so that console and widgets start out alike. Text filters and the
 * options beside them go through UpdateFilters, which sets the whole filter anew, while colours
 * and zoom only have the rows filled again. AddFilters ends by running both updates once, so that
 * the console matches the new widgets before anything is clicked.
 */
using Engine.Ui.Elements.Controls;

namespace Kestrum.TesterGui;

/// <summary>The console's control desk. Choices are kept, but both kinds of filter are off whenever the panel is built.</summary>
public sealed class ConsoleFoldout : ITesterGUIFoldout
{
    private const float ShortestZoom = 10f;

    public string Name => "Console";

    public void FillContent(IElementFactory factory)
    {
        // Without the service there is no console to control, and the panel stays empty.
        if (Core.GetService<TesterGUIService>() is { } service)
        {
            AddCommands(factory, service);
            AddFilters(factory, service.Console);
        }
    }

    private static void AddCommands(IElementFactory factory, TesterGUIService service)
    {
        var console = service.Console;
        factory.AddToggle("Show console", console.IsVisible, shows => console.IsVisible = shows);
        factory.AddButton("Clear", () =>
        {
            console.Clear();
            service.DisplayStatus("Cleared console");
        });
        factory.AddButton("Clear half of messages", () =>
            service.DisplayStatus(console.ClearHalf() ? "Cleared half of messages" : "Not enough messages"));
        factory.AddButton("Copy to clipboard", () =>
        {
            console.CopyToClipboard();
            service.DisplayStatus("Copied Console to Clipboard");
        });
        factory.AddToggle("Auto scroll", true, isOn => console.autoScroll = isOn);
    }

    private static void AddFilters(IElementFactory factory, OutputPanel console)
    {
        var config = console.lineConfig;
        var colours = new ColorSubFilter(factory, config);
        var texts = new StringFilter(factory, "Text match", config);
        var lineNumbers = new BoolParam("Line numbers", config.lineNumbers);
        config.lineNumbers = lineNumbers.Value;

        AddOption(factory.GetToggle("Line numbers", "lineNumbers", SetLineNumbers, lineNumbers.Value));
        var ignoreCase = AddOption(factory.GetToggle("Case insensitive", "filterCase", isOn => config.caseInsensitive = isOn));
        // The toggle may start out on, so its value is copied before the first UpdateFilters reads
        // it.
        config.caseInsensitive = ignoreCase.Value;
        AddOption(factory.GetToggle("Exclude (invert)", isOn => config.invertFilter = isOn));

        colours.onChanged += UpdateColours;
        texts.onChanged += UpdateFilters;
        factory.Add(colours.GetVisualElement());
        factory.Add(texts.GetVisualElement());
        AddZoom(factory.AddSubFactory("Substring zoom"), console);
        UpdateColours();
        UpdateFilters();

        ToggleElement AddOption(ToggleElement toggle)
        {
            // Hooked on after the toggle was made with its own callback, which writes the flag
            // that UpdateFilters then reads.
            toggle.ValueChanged += _ => UpdateFilters();
            factory.Add(toggle);
            return toggle;
        }

        void SetLineNumbers(bool isOn) => config.lineNumbers = lineNumbers.Value = isOn;

        void UpdateColours()
        {
            // With no colour text in force, the rows go back to the colours of their severity.
            config.enableColorFiltering = colours.CurrentFilter.Count > 0;
            console.RefreshItems();
        }

        void UpdateFilters()
        {
            var filters = texts.CurrentFilter;
            // Without texts the frame goes and SetFilters ends the filtering, whatever
            // invertFilter says.
            console.SetFrameVisible(filters.Count > 0);
            console.SetFilters(filters, config.invertFilter);
        }
    }

    private static void AddZoom(IElementFactory section, OutputPanel console)
    {
        var config = console.lineConfig;
        var from = new FloatParam("zoomFrom", config.zoomStart);
        var to = new FloatParam("zoomTo", config.zoomLength);
        // The zoom counts whole characters, so fractions are cut off: 42.7 becomes 42.
        config.zoomStart = (int)from.Value;
        config.zoomLength = (int)to.Value;

        section.AddToggle("Enabled", isOn =>
        {
            config.useMessageZoom = isOn;
            console.RefreshItems();
        });
        var start = section.AddSlider("〖    Start", 0f, 160f, from.Value, value =>
        {
            from.Value = config.zoomStart = (int)value;
            console.RefreshItems();
        });
        var length = section.AddSlider("       Len    〗", 20f, 300f, to.Value);
        length.ValueChanged += change =>
        {
            // A length less than 10 above the start slider's value is raised and not stored: with
            // the start at 50, a length of 40 becomes 60. The start ends at 160, so the raised
            // value is at most 170 and fits the slider's range.
            if (change.Current < start.Value + ShortestZoom)
            {
                length.Value = start.Value + ShortestZoom;
                return;
            }

            to.Value = config.zoomLength = (int)change.Current;
            console.RefreshItems();
        };
    }
}
