using System.Runtime.InteropServices;

namespace Engine.Video;

/// <summary>The system's OpenH264, looked for when a video is first wanted. The game runs without it.</summary>
internal sealed class H264Library
{
    private const int NewestVersion = 12;
    private const int OldestVersion = 6;

    public H264Library() => Handle = FileNames().Select(name => NativeLibrary.TryLoad(name, out var handle) ? handle : 0)
        .FirstOrDefault(handle => handle != 0);

    /// <summary>0 where there is none. A test sets that to play such a machine.</summary>
    public nint Handle { get; set; }

    // Linux has the version in the file's name.
    private static IEnumerable<string> FileNames() =>
    [
        .. Enumerable.Range(OldestVersion, NewestVersion - OldestVersion + 1).Reverse().Select(version => $"libopenh264.so.{version}"),
        "libopenh264.dylib",
        "openh264.dll",
    ];
}
