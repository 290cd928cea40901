/*
 * Tests the overlay's log console inside the running game: its history limit, line display,
 * filters, clipboard and recording. The constructor starts the game through OverlayRun and clears
 * the console, so counts begin at zero. Tests feed it either through HandleLog, which also takes a
 * stack and a kind, or through EngineLog, and read the result from Listed.
 */
using Engine.Hosting;
using Engine.Runtime;
using Engine.Storage;
using Engine.Ui.Elements;
using Engine.Ui.Elements.Controls;
using Kestrum.TesterGui;

namespace Game.Tests.Overlay;

public sealed class ConsoleTests : IDisposable
{
    private readonly OverlayRun _run = new();
    private readonly OutputPanel _console;

    public ConsoleTests()
    {
        _console = _run.Service.Console;
        _console.Clear();
    }

    /// <summary>
    /// Reads the list as filtered, so messages held back by a filter are missing here although the
    /// history keeps them.
    /// </summary>
    private IEnumerable<string> Listed => _console.GetList().List.Select(message => message.Message);

    public void Dispose() => _run.Dispose();

    /// <summary>
    /// The entry after 3100 cuts off the oldest hundred: 3101 - 100 = 3001. Halving drops half
    /// rounded down, so 3001 loses 1500 and keeps 1501, and 31 loses 15 and keeps 16. A history of
    /// 29 is left alone and ClearHalf returns false.
    /// </summary>
    [Theory]
    [InlineData(3100, 3100, 1550)]
    [InlineData(3101, 3001, 1501)]
    [InlineData(31, 31, 16)]
    [InlineData(29, 29, 29)]
    public void The_history_drops_its_oldest_in_chunks_or_by_half(int logged, int kept, int halved)
    {
        for (var number = 1; number <= logged; number++)
        {
            _console.HandleLog($"{number}", "", LogKind.Log);
        }

        Assert.Equal(kept, Listed.Count());
        Assert.Equal(halved < kept, _console.ClearHalf());
        Assert.Equal(halved, Listed.Count());
        Assert.Equal($"{logged}", Listed.Last());
    }

    /// <summary>
    /// The text has ten characters, so a limit of 10 leaves it whole, 9 cuts it, and -1 means no
    /// limit. A zoom from 7 shows 789 despite the limit of 2, and a zoom from 11, beyond the end,
    /// shows empty brackets instead of failing. Row 0 is numbered 1.
    /// </summary>
    [Theory]
    [InlineData(10, null, false, "0123456789")]
    [InlineData(9, null, true, "1 012345678 (log trimmed)")]
    [InlineData(-1, null, false, "0123456789")]
    [InlineData(2, 7, true, "1 〖  789 〗")]
    [InlineData(2, 11, false, "〖   〗")]
    public void A_line_is_trimmed_or_zoomed_and_then_numbered(int most, int? zoomStart, bool numbered, string expected)
    {
        var lines = new ConsoleLineHandler(new(new ConsoleConfiguration { maxMessageLen = most })
        {
            useMessageZoom = zoomStart is not null,
            zoomStart = zoomStart ?? 0,
            lineNumbers = numbered,
        });
        lines.SetBuffer(new MessageList(["0123456789"]));
        var row = (LabelElement)lines.MakeItem();

        lines.BindItem(row, 0);

        Assert.Equal(expected, row.Text);
    }

    [Theory]
    [InlineData(false, false, "Show Ads")]
    [InlineData(true, false, "Show Ads|no ads")]
    [InlineData(true, true, "Other")]
    public void Filters_act_on_the_history_and_on_what_comes_later(bool ignoreCase, bool invert, string expected)
    {
        // Logged before the filter is set, the other two after it, so both ways of filtering are
        // covered.
        EngineLog.Info("Show Ads");
        _console.lineConfig.caseInsensitive = ignoreCase;

        _console.SetFilters(["Ads", ""], invert);
        EngineLog.Info("no ads");
        EngineLog.Info("Other");

        Assert.Equal(expected, string.Join('|', Listed));
    }

    [Fact]
    public void Typing_through_a_preset_s_text_does_not_take_the_preset_out_of_the_filter()
    {
        var section = new StringFilter(new ElementFactory(), "Text match", _console.lineConfig);
        var content = section.GetVisualElement();
        content.FindAll<ToggleElement>().First(toggle => toggle.Label == "Enabled").Value = true;
        var custom = content.Find<TextFieldElement>()!;

        // The second text equals the preset "error". When the third replaces it, the custom entry
        // changes to "errors", but the preset's own entry must stay.
        Array.ForEach(["erro", "error", "errors"], text => custom.Value = text);

        Assert.Equal(["error", "errors"], section.CurrentFilter[^2..]);
    }

    [Fact]
    public void What_a_game_may_build_its_own_console_from_has_no_effect_by_itself()
    {
        var kit = new ElementFactory();
        var (own, texts) = (new CustomStringSubFilter(kit), new StringFilter(kit, "Text match", _console.lineConfig));
        // Switches a preset on but leaves the section's Enabled toggle untouched, so the filter
        // still yields nothing.
        texts.GetToggleFor("error").Value = true;
        Assert.Equal("Custom", ((FoldoutElement)own.GetVisualElement()).Text);
        Assert.Empty(own.CurrentFilter.Concat(texts.CurrentFilter));

        var ring = new MessageBuffer(2);
        // A buffer for two messages drops the oldest when the third arrives.
        new MessageList(["a", "b", "c"]).List.ForEach(ring.Add);
        Assert.Equal(["b", "c"], ring.Select(message => message.Message));
        Assert.Throws<NotImplementedException>(() => ((IList<ConsoleMessage>)ring).RemoveAt(0));
    }

    [Fact]
    public void The_clipboard_gets_the_history_with_only_the_stacks_of_exceptions()
    {
        _console.HandleLog("A", "at a", LogKind.Error);
        _console.HandleLog("B", "at b", LogKind.Exception);

        _console.CopyToClipboard();

        // The stack of the plain error is left out. The note "copied 2" is logged after copying,
        // so it is not among the copied entries.
        Assert.Equal(("A\n\nB\nat b\n\n", "copied 2"), (Clipboard.Text.ReplaceLineEndings("\n"), Listed.Last()));
    }

    [Fact]
    public void A_recording_can_be_read_while_it_runs_and_says_when_it_was_closed_normally()
    {
        EngineLog.Info("before");
        _console.StartRecordingLog(previous: true);
        // The line break makes this one message come back as two entries, and the lone surrogate,
        // which cannot be encoded, comes back as the replacement character.
        _console.HandleLog("two\nlines \ud83d", "at b", LogKind.Exception);
        var path = Assert.Single(Directory.GetFiles(Files.Persistent, "Log *.log"));

        // The filter hides "lines", which has no o, while the file is opened. Lifting it reveals
        // the entry, so reading had kept the whole file.
        _console.SetFilters(["o"], inverted: false);
        _console.OpenFile(path);
        Assert.Equal(["before", "two"], Listed);
        _console.SetFilters([], inverted: false);
        Assert.Equal(["before", "two", "lines \ufffd"], Listed);

        // The closing line is written on quitting, so its presence at the end marks a normal exit.
        GameHost.Quit();
        Assert.Equal("Log closed normally", File.ReadLines(path).Last());
    }
}
