using System.Globalization;
using System.Text;

namespace Engine.Hosting;

/// <summary>
/// Every log line of this run in the profile's logs folder, beside those of the run before. Each line is on disk at once.
/// </summary>
internal sealed class LogFile : IDisposable
{
    private const long LargestSize = 16 << 20;

    private readonly Lock _gate = new();
    private StreamWriter? _writer;

    public LogFile(string profileFolder, string name = "game")
    {
        Path = System.IO.Path.Combine(profileFolder, "logs", name + ".log");
        Attempt(() =>
        {
            Directory.CreateDirectory(System.IO.Path.Combine(profileFolder, "logs"));
            StartAfresh();
        });
    }

    public string Path { get; }

    public void Write(LogLine line) => Attempt(() =>
    {
        if (_writer?.BaseStream.Position > LargestSize)
        {
            StartAfresh();
        }

        var whole = line.Stack.Length > 0 ? $"{line.Text}\n{line.Stack}" : line.Text;
        _writer?.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{DateTime.Now:HH:mm:ss.fff} {line.Kind,-9} {whole}"));
    });

    public void Dispose() => Attempt(() =>
    {
        _writer?.Dispose();
        _writer = null;
    });

    private void StartAfresh()
    {
        _writer?.Dispose();
        if (File.Exists(Path))
        {
            File.Move(Path, System.IO.Path.ChangeExtension(Path, ".previous.log"), overwrite: true);
        }

        var file = new FileStream(Path, FileMode.Create, FileAccess.Write, FileShare.ReadWrite, bufferSize: 0);

        // Lines quote servers, and the writer's own encoding throws at half a surrogate pair.
        _writer = new StreamWriter(file, new UTF8Encoding(encoderShouldEmitUTF8Identifier: false)) { AutoFlush = true };
    }

    // A full or read-only disk costs the log file, never the game.
    private void Attempt(Action action)
    {
        lock (_gate)
        {
            try
            {
                action();
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
            {
                _writer = null;
                Console.Error.WriteLine($"The log file {Path} can't be written; the game goes on without it. {failure.Message}");
            }
        }
    }
}
