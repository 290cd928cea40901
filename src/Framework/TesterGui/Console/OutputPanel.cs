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
    private int _messageSequenceNumber;
    private bool _filtersEnabled;

    /// <param name="factory">Makes the buttons of the top row.</param>
    public OutputPanel(IElementFactory factory)
    {
        var settings = _node.console;
        _factory = factory;
        LineConfig = new ConsoleLineHandlerConfiguration(settings);
        _lineHandler = new ConsoleLineHandler(LineConfig);
        AllMessages = new MessageList(settings.bufferLength, settings.bufferRemoveChunk);
        _filteredMessages = new MessageList(settings.bufferLength, settings.bufferRemoveChunk);
        _lineHandler.SetBuffer(AllMessages);
    }

    public MessageList AllMessages { get; }

    public ConsoleLineHandlerConfiguration LineConfig { get; }

    public TesterGUIService? Service => field ??= Core.GetService<TesterGUIService>();

    public void Setup()
    {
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
        AllMessages.Add(message);
        if (_filtersEnabled && _filter.ShouldDisplayMessage(message))
        {
            _filteredMessages.Add(message);
        }

        _refreshRequested |= _liveFeed;
        _scrollNeeded |= AutoScroll;
        Record(text);
    }

    public void Clear()
    {
        AllMessages.Clear();
        _filteredMessages.Clear();
        Refresh();
    }

    /// <summary>Drops the older half of the history. False when there is too little of it.</summary>
    public bool ClearHalf()
    {
        if (AllMessages.Count < FewestToHalve)
        {
            return false;
        }

        AllMessages.List.RemoveRange(0, AllMessages.Count / 2);
        Refresh();
        return true;
    }

    public void CopyToClipboard()
    {
        var text = string.Concat(AllMessages.List.Select(message => message.Message + Environment.NewLine + Environment.NewLine));
        EngineLog.Info($"copied {AllMessages.Count}");
        Clipboard.Text = text;
    }

    /// <summary>An empty list ends the filtering.</summary>
    public void SetFilters(IEnumerable<string?> strings, bool inverted)
    {
        var lowered = strings.Where(text => !string.IsNullOrEmpty(text)).Select(text => text?.ToLowerInvariant());
        _filter.SetFilters(LineConfig.CaseInsensitive ? lowered : strings, inverted);
        SetFilterEnabled(_filter.FilterStrings.Count > 0);
    }

    public void SetFilterEnabled(bool enabled)
    {
        _filtersEnabled = enabled;
        _filter.IgnoreCase = LineConfig.CaseInsensitive;
        if (enabled)
        {
            // Both, so that the way back from a file doesn't show what an earlier filter had left.
            FilterIncomingMessages();
            FilterFileMessages();
        }

        SetListView(GetList());
        DisplayStatusViaService(enabled
            ? $"Filtered {_filteredMessages.Count} vs {AllMessages.Count} ({string.Join(", ", _filter.FilterStrings)})"
            : "Filters disabled. ");
    }

    public void FilterIncomingMessages() => Sift(AllMessages, _filteredMessages);

    /// <summary>What the view should show now.</summary>
    public MessageList GetList() => _liveFeed
        ? _filtersEnabled ? _filteredMessages : AllMessages
        : _filtersEnabled ? _filteredFileMessages : _fileMessages;

    public void DisplayStatusViaService(string text) => Service?.DisplayStatus(text);

    private void Sift(MessageList all, MessageList passing)
    {
        passing.Clear();
        foreach (var message in all.List.Where(_filter.ShouldDisplayMessage))
        {
            passing.Add(message);
        }
    }
}
