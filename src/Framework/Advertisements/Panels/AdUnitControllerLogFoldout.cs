/*
 * Builds a fold-out that lists time-stamped lines for one ad unit. The constructor subscribes to
 * the unit's controller, and each event ends in Log, as do the lines that a caller adds through
 * LogIncoming and LogSent. Log drops the line while updates are off; otherwise it adds a row,
 * raises the count and restarts the fade that lights the log up. The update flag is shared by the
 * parent fold-out, the factory's end and Log.
 */
using Engine.Ui.Elements;
using Engine.Ui.Elements.Controls;
using Kestrum.TesterGui;

namespace Kestrum.Advertisements.Panels;

/// <summary>For a panel of one's own: a log that notes every event of one unit for as long as the overlay is open.</summary>
public sealed class AdUnitControllerLogFoldout<T> : IGetVisualElement where T : class, IAdResult
{
    private readonly IElementFactory _factory;
    private readonly FoldoutElement _root;
    /// <summary>
    /// Belongs to the latest fade. Log cancels and replaces it for each line.
    /// </summary>
    private CancellationTokenSource _cts = new();
    private bool _update = true;
    /// <summary>
    /// Counts the lines ever noted, not those on view: after three lines, a Clear and one more, the
    /// title reads "Logs (4)" above a single row.
    /// </summary>
    private int _logCount;

    /// <param name="factory">Makes the log's own fold-out.</param>
    /// <param name="parent">See <see cref="AttachToFoldoutWIthUpdates"/>.</param>
    /// <param name="startOpen">Whether it is open at first.</param>
    public AdUnitControllerLogFoldout(IElementFactory factory, FoldoutElement? parent = null, bool startOpen = false)
    {
        if (parent is not null)
        {
            AttachToFoldoutWIthUpdates(parent);
        }

        _factory = factory.GetSubFactory("");
        // The cast needs a sub-factory whose content is a fold-out; another kind of element would
        // throw here.
        _root = (FoldoutElement)_factory.Content;
        _root.Content.AddClass(UIStyles.logContent);
        _root.Value = startOpen;
        _root.Style.Opacity = LogFoldout.MinimumLogOpacity;
        _factory.AddButtonTo("Clear", Clear, _root.Header).Style.Height = 22f;
        ShowCount();

        // The controller's handlers stay subscribed when the overlay goes. This flag makes Log
        // ignore what they bring from then on.
        factory.Destroyed += () => _update = false;
        // Without the service or a controller for this unit no events arrive, but lines logged by
        // a caller still show.
        if (Core.GetService<IAdvertisementsService>()?.GetAdUnitController<T>() is { } controller)
        {
            controller.Ready += () => LogIncoming("Ready event");
            controller.Showing += () => LogIncoming("Showing event");
            controller.Clicked += () => LogIncoming("Clicked event");
            controller.WillShow += () => LogIncoming("WillShow event");
            controller.ShowFailed += () => LogIncoming("ShowFailed event");
            controller.PrepareFailed += () => LogIncoming("PrepareFailed event");
            controller.Finished += result => LogIncoming(Describe(result));
        }
    }

    public static implicit operator Element(AdUnitControllerLogFoldout<T> log) => log._root;

    public Element GetVisualElement() => _root;

    /// <summary>From that fold-out's next closing on, events are noted only while it is open.</summary>
    public void AttachToFoldoutWIthUpdates(FoldoutElement parent) => parent.ValueChanged += change => _update = change.Current;

    public void LogIncoming(string text) => Log(LogFoldout.LeftArrow + text);

    public void LogSent(string text) => Log(LogFoldout.RightArrow + text);

    public void Log(string text)
    {
        if (!_update)
        {
            return;
        }

        _logCount++;
        // The invariant culture keeps the decimal point the same on every device, as in "12.346s".
        var time = string.Create(CultureInfo.InvariantCulture, $"{GameClock.RealNow:F3}s");
        var line = _root.Add(new Element { Class = UIStyles.logRow, Style = { Direction = FlexDirection.Row } });
        line.Add(new LabelElement(time) { Class = "logTime", Style = { FontSize = 9f, Width = 40f } });
        _factory.AddLabelTo(text, line).AddClass(UIStyles.logLabel);
        ShowCount();

        // The earlier fade is cancelled before the new one starts, so that two loops don't set the
        // same opacity in turn.
        _cts.Cancel();
        _cts = new CancellationTokenSource();
        Fade(_root, _cts.Token).Forget();
    }

    /// <summary>The lines go; the count goes on.</summary>
    public void Clear() => _root.Clear();

    /// <summary>Lights the element up, and lets it sink back within half a second.</summary>
    public async Task Fade(Element element, CancellationToken cancellation)
    {
        // With updates off the loop is never entered and the element keeps its opacity.
        var opacity = _update ? 1f : 0f;
        while (opacity > LogFoldout.MinimumLogOpacity)
        {
            element.Style.Opacity = opacity;
            await Frames.Next(cancellation);
            // Scaled by the real time since the last frame, so the fade takes as long at any frame
            // rate. The loop ends before it would set a value at or below the minimum.
            opacity -= LogFoldout.LogFadeSpeed * GameClock.RealDelta;
        }
    }

    private static string Describe(T result) => result is IRewardedAdResult rewarded
        ? $"Finished Success:{result.WasSuccess} Rewarded:{rewarded.WasRewarded} Clicked:{result.WasClicked} \n{result.ProviderType?.Name}"
        : $"Finished Success:{result.WasSuccess} Clicked:{result.WasClicked}  \n{result.ProviderType?.Name}";

    private void ShowCount() => _root.Text = $"Logs ({_logCount})";
}
