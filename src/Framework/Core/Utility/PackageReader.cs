/*
 * Checks for and reads assets inside a zip package through addresses that join the package's path
 * to an entry's name. Exists, ReadBytes and ReadText each hand Find a delegate, which runs while
 * the archive is still open and so has to copy out what it needs. Find tries the address as given,
 * then the one that FileUtility names for the base package. Each lookup opens the archive anew.
 */
using System.IO.Compression;
using System.Text;

namespace Kestrum.Utility;

/// <summary>
/// Reads streaming assets where the game's data is a phone's package, a zip file, instead of a folder. Their addresses look like
/// "jar:file:///data/app/game.apk!/assets/Core/config.json".
/// </summary>
internal static class PackageReader
{
    private const string Scheme = "jar:file://";
    private const string Inside = "!/";

    public static string AssetsOf(string packageFile) => $"{Scheme}{packageFile}{Inside}assets";

    public static bool IsAddress(string path) => path.StartsWith(Scheme, StringComparison.Ordinal);

    public static bool Exists(string address) => Find(address, static entry => entry.FullName) is not null;

    public static byte[]? ReadBytes(string address) => Find(address, static entry =>
    {
        using var packed = entry.Open();
        using var bytes = new MemoryStream();
        packed.CopyTo(bytes);
        return bytes.ToArray();
    });

    /// <summary>Every line ends with a line feed, the last one too.</summary>
    public static string? ReadText(string address) => Find(address, static entry =>
    {
        using var reader = new StreamReader(entry.Open());
        var text = new StringBuilder();
        while (reader.ReadLine() is { } line)
        {
            // ReadLine also ends a line at "\r\n" or "\r", so "a\r\nb" comes out as "a\nb\n".
            text.Append(line).Append('\n');
        }

        return text.ToString();
    });

    private static T? Find<T>(string address, Func<ZipArchiveEntry, T> read) where T : class =>
        FindExactly(address, read) ?? FindExactly(FileUtility.GetFilePathInBaseApk(address), read);

    private static T? FindExactly<T>(string address, Func<ZipArchiveEntry, T> read) where T : class
    {
        // Cuts at the first "!/" only: the address in the summary gives the file
        // "/data/app/game.apk" and the entry "assets/Core/config.json". The address has to begin
        // with Scheme, which is cut off by its length.
        if (address[Scheme.Length..].Replace('\\', '/').Split(Inside, 2) is not [var file, var name])
        {
            return null;
        }

        try
        {
            using var package = ZipFile.OpenRead(file);
            return package.GetEntry(name) is { } entry ? read(entry) : null;
        }
        catch (Exception failure) when (failure is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            return null;
        }
    }
}
