using System.Runtime.InteropServices;

namespace Engine.Text;

/// <summary>
/// The system's ICU, for line breaks and bidirectional levels. The runtime has it in memory already for its culture data, so
/// binding these few functions takes two milliseconds, where a full wrapper costs over a hundred at start.
/// </summary>
internal sealed unsafe class Icu : IDisposable
{
    private const int LineIterator = 2;
    private const int NewestVersion = 99;
    private const int OldestVersion = 55;

    private readonly nint _library;
    private readonly string _suffix = "";
    private readonly delegate* unmanaged<nint, char*, int, int*, void> _setText;
    private readonly delegate* unmanaged<nint, int> _next;
    private readonly delegate* unmanaged<nint, char*, int, byte, byte*, int*, void> _setParagraph;
    private readonly delegate* unmanaged<nint, int, byte> _levelAt;
    private nint _breaker;
    private nint _bidi;

    public Icu()
    {
        // Windows and macOS export plain names; Linux puts the version into the file's name and into every function's.
        if (OperatingSystem.IsLinux())
        {
            for (var version = NewestVersion; version >= OldestVersion && _library == 0; version--)
            {
                NativeLibrary.TryLoad($"libicuuc.so.{version}", out _library);
                _suffix = $"_{version}";
            }
        }
        else
        {
            NativeLibrary.TryLoad(OperatingSystem.IsWindows() ? "icu.dll" : "libicucore.dylib", out _library);
        }

        if (_library == 0)
        {
            throw new DllNotFoundException("Text cannot be laid out without the ICU library. On Debian it is the package libicu.");
        }

        _setText = (delegate* unmanaged<nint, char*, int, int*, void>)Find("ubrk_setText");
        _next = (delegate* unmanaged<nint, int>)Find("ubrk_next");
        _setParagraph = (delegate* unmanaged<nint, char*, int, byte, byte*, int*, void>)Find("ubidi_setPara");
        _levelAt = (delegate* unmanaged<nint, int, byte>)Find("ubidi_getLevelAt");
    }

    /// <summary>Marks every character before which a line may end.</summary>
    public void FindBreaks(ReadOnlySpan<char> text, Span<Letter> letters)
    {
        var status = 0;
        if (_breaker == 0)
        {
            byte rootLocale = 0;
            var open = (delegate* unmanaged<int, byte*, char*, int, int*, nint>)Find("ubrk_open");
            _breaker = open(LineIterator, &rootLocale, null, 0, &status);
            Check(status);
        }

        fixed (char* start = text)
        {
            _setText(_breaker, start, text.Length, &status);
            Check(status);
            for (var at = _next(_breaker); at > 0 && at < text.Length; at = _next(_breaker))
            {
                // No hyphen is ever drawn, so a soft one must not part a word.
                letters[at].BreakBefore = text[at - 1] != '\u00AD';
            }
        }
    }

    /// <summary>Gives each character of one paragraph its embedding level; odd ones run right to left.</summary>
    public void FindLevels(ReadOnlySpan<char> paragraph, bool rightToLeft, Span<Letter> letters)
    {
        if (_bidi == 0)
        {
            _bidi = ((delegate* unmanaged<nint>)Find("ubidi_open"))();
        }

        var status = 0;
        fixed (char* start = paragraph)
        {
            _setParagraph(_bidi, start, paragraph.Length, rightToLeft ? (byte)1 : (byte)0, null, &status);
            Check(status);
            for (var i = 0; i < paragraph.Length; i++)
            {
                letters[i].Level = _levelAt(_bidi, i);
            }
        }
    }

    public void Dispose()
    {
        ((delegate* unmanaged<nint, void>)Find("ubrk_close"))(_breaker);
        ((delegate* unmanaged<nint, void>)Find("ubidi_close"))(_bidi);
        _breaker = 0;
        _bidi = 0;
    }

    private static void Check(int status)
    {
        if (status > 0)
        {
            throw new InvalidOperationException($"ICU failed with error {status}.");
        }
    }

    private nint Find(string name) => NativeLibrary.GetExport(_library, name + _suffix);
}
