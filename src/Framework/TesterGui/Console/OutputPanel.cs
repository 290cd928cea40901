/*
 * Captures log lines and decides which list of them the console shows. After Setup, HandleLog
 * numbers each line, adds it to allMessages and, if it passes an active filter, to
 * _filteredMessages, and hands it to the recording. A new filter sifts the existing history once,
 * and HandleLog then keeps the result up to date line by line. GetList picks one of four lists by
 * two flags, live or file and filtered or not, and SetListView puts it on screen. Teardown takes
 * back the subscriptions that Setup made.
 */
using Engine.Hosting;

namespace Kestrum.TesterGui;

/// <summary>The overlay's console. It keeps the main thread's latest log lines from the framework's start on, open or not.</summary>
public sealed partial class OutputPanel
{
    private const int FewestToHalve = 30;

    private readonly TesterGUIConfigNode _node = TesterGUIConfigNode.Current;
    private readonly IElementFactory _factory;
    private readonly ConsoleLineHandler _lineHandler;
    private readonly ConsoleMessageFilter _filter = new();
    private readonly MessageList _filteredMessages;
    /// <summary>
    /// Clear and ClearHalf don't reset it, so a number is not given to a second message.
    /// </summary>
    private int _messageSequenceNumber;
    private bool _filtersEnabled;

    /// <param name="factory">Makes the buttons of the top row.</param>
    public OutputPanel(IElementFactory factory)
    {
        var settings = _node.console;
        _factory = factory;
        lineConfig = new ConsoleLineHandlerConfiguration(settings);
        _lineHandler = new ConsoleLineHandler(lineConfig);
        // The sizes are read only here, so a later change of the settings doesn't resize the
        // lists. With a bufferLength of 1000 and a bufferRemoveChunk of 100, the 1101st message
        // brings the count down to 1001.
        allMessages = new MessageList(settings.bufferLength, settings.bufferRemoveChunk);
        _filteredMessages = new MessageList(settings.bufferLength, settings.bufferRemoveChunk);
        _lineHandler.SetBuffer(allMessages);
    }

    public MessageList allMessages { get; }

    public ConsoleLineHandlerConfiguration lineConfig { get; }

    /// <summary>
    /// A null result is not kept, so a call made before the service exists doesn't prevent a later
    /// one from finding it.
    /// </summary>
    public TesterGUIService? Service => field ??= Core.GetService<TesterGUIService>();

    public void Setup()
    {
        // The flag is read when Setup runs. If it is cleared afterwards, capturing begins only
        // with another Setup.
        if (!_node.generalConfiguration.disableTesterGUI)
        {
            EngineLog.Written += HandleLog;
            Core.FramewrightHost?.Update += OnUpdate;
        }

        Service?.OnVisibilityChanged += OnVisibilityChanged;
    }

    public void Teardown()
    {
        EngineLog.Written -= HandleLog;
        Core.FramewrightHost?.Update -= OnUpdate;
        Service?.OnVisibilityChanged -= OnVisibilityChanged;
    }

    public void HandleLog(string text, string? stackTrace, LogKind type)
    {
        _messageSequenceNumber++;
        var message = new ConsoleMessage(text, stackTrace, type, _messageSequenceNumber);
        allMessages.Add(message);
        // While the filters are off the filtered list is not kept up; SetFilterEnabled fills it
        // afresh when they come on.
        if (_filtersEnabled && _filter.ShouldDisplayMessage(message))
        {
            _filteredMessages.Add(message);
        }

        // A message that arrives while a file is shown leaves the rows as they are.
        _refreshRequested |= _liveFeed;
        _scrollNeeded |= autoScroll;
        Record(text);
    }

    public void Clear()
    {
        allMessages.Clear();
        _filteredMessages.Clear();
        Refresh();
    }

    /// <summary>Drops the older half of the history. False when there is too little of it.</summary>
    public bool ClearHalf()
    {
        if (allMessages.Count < FewestToHalve)
        {
            return false;
        }

        // Integer division rounds down: of 31 messages the oldest 15 go and 16 stay.
        allMessages.List.RemoveRange(0, allMessages.Count / 2);
        Refresh();
        return true;
    }

    public void CopyToClipboard()
    {
        // Put together before the next line logs, so that the message about copying is not in the
        // copy.
        var text = string.Concat(allMessages.List.Select(message => message.Message + Environment.NewLine + Environment.NewLine));
        EngineLog.Info($"copied {allMessages.Count}");
        Clipboard.Text = text;
    }

    /// <summary>An empty list ends the filtering.</summary>
    public void SetFilters(IEnumerable<string?> strings, bool inverted)
    {
        var lowered = strings.Where(text => !string.IsNullOrEmpty(text)).Select(text => text?.ToLowerInvariant());
        _filter.SetFilters(lineConfig.caseInsensitive ? lowered : strings, inverted);
        SetFilterEnabled(_filter.FilterStrings.Count > 0);
    }

    public void SetFilterEnabled(bool enabled)
    {
        _filtersEnabled = enabled;
        // Set before the sifting below, which already compares by it.
        _filter.IgnoreCase = lineConfig.caseInsensitive;
        if (enabled)
        {
            // Both, so that the way back from a file doesn't show what an earlier filter had left.
            FilterIncomingMessages();
            FilterFileMessages();
        }

        SetListView(GetList());
        DisplayStatusViaService(enabled
            ? $"Filtered {_filteredMessages.Count} vs {allMessages.Count} ({string.Join(", ", _filter.FilterStrings)})"
            : "Filters disabled. ");
    }

    public void FilterIncomingMessages() => Sift(allMessages, _filteredMessages);

    /// <summary>What the view should show now.</summary>
    public MessageList GetList() => _liveFeed
        ? _filtersEnabled ? _filteredMessages : allMessages
        : _filtersEnabled ? _filteredFileMessages : _fileMessages;

    public void DisplayStatusViaService(string text) => Service?.DisplayStatus(text);

    private void Sift(MessageList all, MessageList passing)
    {
        // The target is emptied first, so it must not be the source. Refilling it through Add
        // keeps it within its own capacity.
        passing.Clear();
        foreach (var message in all.List.Where(_filter.ShouldDisplayMessage))
        {
            passing.Add(message);
        }
    }
}
