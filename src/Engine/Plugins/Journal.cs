using System.Text.RegularExpressions;
using Engine.Hosting;

namespace Engine.Plugins;

/// <summary>
/// What the game asked of the simulated phone and its SDKs, and what they answered: one line each, also in the profile's
/// logs/journal.log. Any thread.
/// </summary>
public static partial class Journal
{
    /// <summary>What stands in place of a secret or a mail address.</summary>
    public const string Hidden = "<hidden>";

    private const int MostLines = 5000;

    /// <summary>The latest lines, oldest first.</summary>
    public static IReadOnlyList<string> Lines => Session.State<Book>().Read();

    public static void Write(string line)
    {
        line = line.ReplaceLineEndings(@"\n");
        Session.State<Book>().Add(line.Contains('@') ? MailAddress().Replace(line, Hidden) : line);
    }

    [GeneratedRegex(@"[\w.+\-]+@[\w\-]+(\.[\w\-]+)+")]
    private static partial Regex MailAddress();

    private sealed class Book : IDisposable
    {
        private readonly Queue<string> _lines = new();
        private readonly LogFile? _file = Session.Current.Options.ProfileFolder is { } profile ? new LogFile(profile, "journal") : null;

        public string[] Read()
        {
            lock (_lines)
            {
                return [.. _lines];
            }
        }

        public void Add(string line)
        {
            lock (_lines)
            {
                if (_lines.Count == MostLines)
                {
                    _lines.Dequeue();
                }

                _lines.Enqueue(line);
                _file?.Write(new LogLine(LogKind.Log, line, ""));
            }
        }

        public void Dispose() => _file?.Dispose();
    }
}
