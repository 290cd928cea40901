/*
 * Builds the panel that starts and stops recordings of the console and opens the *.log files under
 * the persistent folder. The buttons call OutputPanel, which does the writing and reading and
 * switches between live and file messages, while this class keeps track of which buttons can be
 * pressed. The live button is created first and handed to AddFiles, because opening a file is what
 * enables it.
 */
using Engine.Storage;
using Engine.Ui.Elements;

namespace Kestrum.TesterGui;

/// <summary>Records the console to files, and shows recorded files in it. The list of files is that of the overlay's opening.</summary>
[DefaultVisibility(false)]
public sealed class ConsoleLogReplayFoldout : ITesterGUIFoldout
{
    private const int LongName = 20;
    /// <summary>
    /// From this many files on the list starts folded: 9 are shown at once, 10 are not.
    /// </summary>
    private const int TooManyToUnfold = 10;

    public string Name => "Console Log Files";

    public void FillContent(IElementFactory factory)
    {
        if (factory.Foldout is null || Core.GetService<TesterGUIService>() is not { Console: var console })
        {
            return;
        }

        factory.AddLabel("Record control");
        AddRecordButtons(factory, console);
        var live = factory.AddButton("Switch to live console", console.StartLiveFeed);
        live.AddClass(UIStyles.cancelButton);
        live.Enabled = false;
        AddFiles(factory.AddSubFactory("Log files"), console, live);
    }

    private static void AddRecordButtons(IElementFactory factory, OutputPanel console)
    {
        // The three buttons without an action get theirs below, because the handlers reach Offer,
        // which uses all four buttons and so needs each of them assigned first.
        var withHistory = factory.AddButton("Save current and record", null);
        var fromNow = factory.AddButton("Record from now on", null);
        var stop = factory.AddButton("Stop and back to live", null);
        var marker = factory.AddButton("Log a marker", () => EngineLog.Info($"[Manual log marker placed] {GameClock.DeviceLocal}"));
        withHistory.AddClass(UIStyles.confirmButton);
        fromNow.AddClass(UIStyles.confirmButton);
        withHistory.Clicked += () => Start(previous: true);
        fromNow.Clicked += () => Start(previous: false);
        stop.Clicked += () =>
        {
            console.StopRecordingLog();
            console.StartLiveFeed();
            Offer(isRecording: false);
        };
        Offer(isRecording: false);

        void Start(bool previous)
        {
            console.StartRecordingLog(previous);
            // A failure to write the history ends the recording inside StartRecordingLog, so the
            // buttons follow the console's state and not the click.
            Offer(console.IsRecording);
            // Logged after the start, so that this line can go into the new file too.
            EngineLog.Info("Started writing log");
        }

        void Offer(bool isRecording)
        {
            withHistory.Enabled = fromNow.Enabled = !isRecording;
            stop.Enabled = marker.Enabled = isRecording;
        }
    }

    private static void AddFiles(IElementFactory section, OutputPanel console, Element liveButton)
    {
        var paths = Directory.GetFiles(Files.Persistent, "*.log", SearchOption.AllDirectories);
        section.Content.AddClass("logFiles");
        // GetFiles guarantees no order. Recordings carry their time in the name, from year down to
        // second, so ordinal order lists those of one kind in one folder from oldest to newest.
        foreach (var path in paths.Order(StringComparer.Ordinal))
        {
            var name = Path.GetFileName(path);
            var button = section.AddButton(name, () =>
            {
                console.DisplayStatusViaService($"Loading {path}");
                console.OpenFile(path);
                liveButton.Enabled = true;
            });
            // The names that OutputPanel gives have at least 25 characters with the extension, so
            // they take the smaller size.
            button.Style.FontSize = name.Length > LongName ? 9f : 11f;
            button.Style.MarginLeft = -30f;
        }

        section.AddLabel($"Found {paths.Length} *.log files in {Files.Persistent}");
        section.IsExpanded = paths.Length < TooManyToUnfold;
    }
}
