/*
 * Keeps a rolling log in a fold-out: each message becomes a row, the oldest rows give way once
 * Capacity is passed, and the header shows the count. LogIncoming and LogSent put an arrow before
 * the text and hand it to Log, which adds the row, trims, updates the header and flashes, in that
 * order. Trim and Clear share _statusLabel, the "lines removed" note, which sits before the rows
 * as the first child and must not be counted as one.
 */
using Engine.Ui.Elements;
using Engine.Ui.Elements.Controls;

namespace Kestrum.TesterGui;

public interface ILogFoldout : IGetVisualElement
{
    /// <summary>Whether new lines begin with the seconds since the start.</summary>
    bool LogTimes { get; set; }

    /// <summary>
    /// Read when a message arrives, so lowering it removes nothing until the next Log. Zero or less
    /// keeps no rows, though the header goes on counting.
    /// </summary>
    int Capacity { get; set; }

    FoldoutElement Foldout { get; }

    void Log(string message);

    void Clear();

    void LogIncoming(string message);

    void LogSent(string message);
}

/// <summary>The last few messages of something, under a header that counts them all. It lights up at each.</summary>
public sealed class LogFoldout : ILogFoldout
{
    public const float MinimumLogOpacity = 0.7f;

    /// <summary>The opacity that a flash loses in a second.</summary>
    public const float LogFadeSpeed = 0.6f;

    public const string LeftArrow = "← ";
    public const string RightArrow = "→ ";

    private const float SmallFontSize = 9f;

    private readonly IElementFactory _factory;
    private readonly string _name;
    /// <summary>
    /// Messages since the last Clear, including the _removedCount that Trim has already taken out.
    /// </summary>
    private int _logCount;
    private int _removedCount;
    private LabelElement? _statusLabel;
    private ScheduledAction? _flash;

    public LogFoldout(IElementFactory factory, string? name, bool startOpen)
    {
        _name = string.IsNullOrEmpty(name) ? "Logs" : name;
        _factory = factory.GetSubFactory(_name);
        Foldout = (FoldoutElement)_factory.Content;
        Foldout.Content.AddClass(UIStyles.logContent);
        Foldout.Value = startOpen;
        Foldout.Style.Opacity = MinimumLogOpacity;
        _factory.AddButtonTo("Clear", Clear, Foldout.Header).Style.Height = 22f;
        Clear();
    }

    public bool LogTimes { get; set; } = true;

    public int Capacity { get; set; } = 10;

    public FoldoutElement Foldout { get; }

    public static implicit operator Element(LogFoldout log) => log.Foldout;

    public Element GetVisualElement() => Foldout;

    public void LogIncoming(string message) => Log(LeftArrow + message);

    public void LogSent(string message) => Log(RightArrow + message);

    public void Log(string message)
    {
        _logCount++;
        Foldout.Add(MakeLine(message)).AddClass(UIStyles.logRow);
        Trim();
        ShowCount();
        Flash();
    }

    public void Clear()
    {
        Foldout.Clear();
        // The note has gone with the rows. Were the reference kept, Trim would take the first real
        // row for the note and skip it.
        _statusLabel = null;
        _logCount = _removedCount = 0;
        ShowCount();
    }

    private void ShowCount() => Foldout.Text = $"{_name} ({_logCount})";

    private Element MakeLine(string message)
    {
        var label = _factory.GetLabel(message);
        label.AddClass(UIStyles.logLabel);
        if (!LogTimes)
        {
            return label;
        }

        var row = new Element { Style = { Direction = FlexDirection.Row } };
        var time = string.Create(CultureInfo.InvariantCulture, $"{GameClock.RealNow:F2}s");
        row.Add(new LabelElement(time) { Class = "logTime", Style = { FontSize = SmallFontSize, Width = 40f } });
        row.Add(label);
        return row;
    }

    private void Trim()
    {
        // With Capacity 10, the 11th message removes child 0 and puts the note there. At the 12th
        // there are 12 children, one of them the note, so child 1 goes and the note says 2.
        var firstLine = _statusLabel is null ? 0 : 1;
        while (Foldout.Children.Count - firstLine > Math.Max(0, Capacity))
        {
            Foldout.Children[firstLine].RemoveFromParent();
            _removedCount++;
        }

        if (_removedCount > 0)
        {
            _statusLabel ??= Foldout.Insert(0, new LabelElement { Markup = true, Style = { FontSize = SmallFontSize, Italic = true } });
            _statusLabel.Text = $"<color=#888888>{_removedCount} lines removed</color>";
        }
    }

    // In real time, so that it also fades while the game stands still.
    private void Flash()
    {
        // The row has been added all the same; without a parent factory, or in a collapsed branch,
        // just the flash is left out.
        if (_factory.ParentFactory?.IsBranchExpanded != true)
        {
            return;
        }

        var style = Foldout.Style;
        style.Opacity = 1f;
        // Two fades running together would each subtract their share and dim twice as fast.
        _flash?.Stop();
        // From 1 down to 0.7 at 0.6 a second takes half a second. The Max stops a long frame from
        // going below the floor.
        _flash = Foldout
            .Schedule(() => style.Opacity = MathF.Max(MinimumLogOpacity, style.Opacity - (LogFadeSpeed * GameClock.RealDelta)))
            .Until(() => style.Opacity <= MinimumLogOpacity);
    }
}
