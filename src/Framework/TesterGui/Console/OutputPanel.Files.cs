using System.Text;
using Engine.Storage;

namespace Kestrum.TesterGui;

// Recordings, and showing one in place of the live messages.
public sealed partial class OutputPanel
{
    private readonly MessageList _filteredFileMessages = new([]);
    private MessageList _fileMessages = new([]);
    private StreamWriter? _logWriter;
    private bool _liveFeed = true;

    public bool IsRecording => _logWriter is not null;

    /// <summary>Writes every message to a new file in the persistent folder at once, so that a crash loses none.</summary>
    /// <param name="previous">Whether the file begins with the history.</param>
    public void StartRecordingLog(bool previous)
    {
        if (IsRecording)
        {
            DisplayStatusViaService("Already in record");
            CloseRecording();
        }

        var kind = previous ? "Log" : "Partial";
        var name = string.Create(CultureInfo.InvariantCulture, $"{kind} {GameClock.DeviceLocal:yy-MM-dd HH-mm-ss}.log");
        var file = new FileStream(Path.Combine(Files.Persistent, name), FileMode.Create, FileAccess.Write, FileShare.Read, bufferSize: 0);
        _logWriter = new StreamWriter(file, new UTF8Encoding(encoderShouldEmitUTF8Identifier: false)) { AutoFlush = true };

        var handler = TesterGUIDocumentHandler.Instance;
        handler.onApplicationQuitEvent -= Finish;
        handler.onApplicationQuitEvent += Finish;
        if (previous && allMessages.Count > 0)
        {
            Record(string.Join(Environment.NewLine, allMessages.List.Select(message => message.Message)));
        }

        if (IsRecording)
        {
            DisplayStatusViaService($"Wrote {allMessages.Count} messages to {name}, will carry on writing");
        }
    }

    public void StopRecordingLog()
    {
        DisplayStatusViaService(IsRecording ? "Stopped recording log." : "Was stopped already.");
        CloseRecording();
    }

    /// <summary>Ends a recording when the application quits. A file without this last line was cut short.</summary>
    public void Finish()
    {
        Record("Log closed normally");
        CloseRecording();
    }

    /// <summary>Shows a file's lines. Messages are still captured and recorded meanwhile.</summary>
    public void OpenFile(string path)
    {
        if (!File.Exists(path))
        {
            Log.Error("File not found: " + path);
            return;
        }

        Log.Info("Opening file: " + path);
        _fileMessages = new MessageList(ReadLines(path));
        _liveFeed = false;
        FilterFileMessages();
        SetListView(GetList());
    }

    public void StartLiveFeed()
    {
        _liveFeed = true;
        SetListView(GetList());
        DisplayStatusViaService("Live feed started");
    }

    public void FilterFileMessages() => Sift(_fileMessages, _filteredFileMessages);

    // The file may be the one that is being recorded.
    private static IEnumerable<string> ReadLines(string path)
    {
        using var reader = new StreamReader(new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite));
        while (reader.ReadLine() is { } line)
        {
            yield return line;
        }
    }

    // This runs inside somebody's call to the log, which a full disk must not break.
    private void Record(string text)
    {
        try
        {
            _logWriter?.WriteLine(text);
        }
        catch (IOException failure)
        {
            CloseRecording();
            DisplayStatusViaService($"The recording has stopped: {failure.Message}");
        }
    }

    // Every line is flushed, so there is nothing for the writer to finish.
    private void CloseRecording()
    {
        _logWriter?.BaseStream.Dispose();
        _logWriter = null;
    }
}
