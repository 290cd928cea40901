using System.Buffers;

namespace Engine.Storage;

/// <summary>The device has no room left, or a tester says so.</summary>
public sealed class DiskFullException(string path, Exception? cause = null)
    : IOException($"Disk full: \"{path}\" can't be written.", cause);

/// <summary>The game's own folders, and writing that survives a crash. Any thread.</summary>
public static class Files
{
    private const int SharingViolation = unchecked((int)0x80070020);

    private static readonly int WouldBlock = OperatingSystem.IsLinux() ? 11 : 35;
    private static readonly SearchValues<char> UnsafeInNames = SearchValues.Create("\\:*?\"<>|");

    // Between the making of a folder and of its first file, nobody may find the folder empty and delete it.
    private static readonly Lock Folders = new();

    /// <summary>What is packaged, read-only. None when nothing is.</summary>
    public static string? Data => Session.Current.Options.DataFolder;

    /// <summary>Kept between runs. Preferences lie outside it.</summary>
    public static string Persistent => Session.State<Disk>().Folder("files");

    /// <summary>What can be fetched again.</summary>
    public static string Cache => Session.State<Disk>().Folder("cache");

    /// <summary>A tester's switch: every write through this class fails as on a full disk.</summary>
    public static bool SimulateDiskFull
    {
        get => Session.Find<Disk>()?.IsFull ?? false;
        set => Session.State<Disk>().IsFull = value;
    }

    /// <summary>Whether a failure, or one inside it, says that the disk or the quota is full.</summary>
    public static bool IsDiskFull(Exception? failure) => failure switch
    {
        null => false,
        DiskFullException => true,

        // Unix reports its error number, Windows a result code.
        IOException { HResult: 28 or 122 or unchecked((int)0x80070027) or unchecked((int)0x80070070) } => true,
        _ => IsDiskFull(failure.InnerException),
    };

    /// <summary>Whether a failure says that somebody else holds the file and doesn't share it.</summary>
    public static bool IsInUse(Exception failure) =>
        failure is IOException && failure.HResult == (OperatingSystem.IsWindows() ? SharingViolation : WouldBlock);

    /// <summary>Whether a name from outside stays below any folder that it is joined to: forward slashes, no "..", no root.</summary>
    public static bool IsPlainRelativePath(string? path) =>
        path is { Length: <= 1024 } && !path.AsSpan().ContainsAny(UnsafeInNames) && !path.Any(char.IsControl)
        && path.Split('/').All(part => part.Length > 0 && part[^1] is not ('.' or ' '));

    /// <summary>Makes the file hold these bytes. After a crash at any moment it holds either them or what it held before.</summary>
    public static void ReplaceFile(string path, byte[] bytes)
    {
        var draft = path + ".tmp";
        try
        {
            Write(draft, file =>
            {
                file.Write(bytes);
                file.Flush(flushToDisk: true);
            });
            ReplaceFile(path, draft);
        }
        catch (IOException) when (File.Exists(draft))
        {
            File.Delete(draft);
            throw;
        }
    }

    /// <inheritdoc cref="ReplaceFile(string, byte[])"/>
    public static void ReplaceFile(string path, string withFile) => File.Move(withFile, path, overwrite: true);

    /// <summary>Creates a file with its folders. A full disk ends in a <see cref="DiskFullException"/>.</summary>
    public static void Write(string path, Action<FileStream> write) => Writing(path, () =>
    {
        using var file = Create(path);
        write(file);
    });

    /// <summary>Notes a cache hit, whatever the file system does about access times.</summary>
    public static void Touch(string path) => File.SetLastAccessTimeUtc(path, GameClock.DeviceUtc);

    /// <summary>A folder that holds something stays, and so does one in which this class is just making a file.</summary>
    public static void DeleteEmptyFolder(string folder)
    {
        lock (Folders)
        {
            if (Directory.Exists(folder) && !Directory.EnumerateFileSystemEntries(folder).Any())
            {
                Directory.Delete(folder);
            }
        }
    }

    /// <summary>Empties <see cref="Persistent"/>, <see cref="Cache"/> or a folder inside them. Any other is refused.</summary>
    public static void Clear(string folder)
    {
        var target = new DirectoryInfo(Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder)));
        string[] roots = [Persistent, Cache];
        for (var above = target; !roots.Contains(above.FullName); above = above.Parent)
        {
            if (above.Parent is null || above.LinkTarget is not null)
            {
                throw new ArgumentException($"\"{folder}\" is not one of the game's own folders.", nameof(folder));
            }
        }

        if (target.Exists)
        {
            Array.ForEach(target.GetDirectories(), inner => inner.Delete(recursive: true));
            Array.ForEach(target.GetFiles(), file => file.Delete());
        }
    }

    /// <summary>Unbuffered, so that a full disk shows in the write that meets it.</summary>
    internal static FileStream Create(string path)
    {
        lock (Folders)
        {
            new FileInfo(path).Directory?.Create();
            return new FileStream(path, FileMode.Create, FileAccess.Write, FileShare.Read, bufferSize: 0);
        }
    }

    internal static void Writing(string path, Action write)
    {
        if (SimulateDiskFull)
        {
            throw new DiskFullException(path);
        }

        try
        {
            write();
        }
        catch (IOException failure) when (failure is not DiskFullException && IsDiskFull(failure))
        {
            throw new DiskFullException(path, failure);
        }
    }

    // A session without a profile gets a temporary one when it first asks for a folder, and leaves nothing behind.
    private sealed class Disk : IDisposable
    {
        private readonly string? _profile = Session.Current.Options.ProfileFolder;
        private readonly Lazy<DirectoryInfo> _temporary = new(() => Directory.CreateTempSubdirectory("profile-"));

        public volatile bool IsFull;

        public string Folder(string name)
        {
            var folder = Path.GetFullPath(Path.Combine(_profile ?? _temporary.Value.FullName, name));
            try
            {
                Directory.CreateDirectory(folder);
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
            {
                // A full or read-only disk fails those who write there, not everybody who asks for the path.
            }

            return folder;
        }

        public void Dispose()
        {
            if (_temporary.IsValueCreated)
            {
                _temporary.Value.Delete(recursive: true);
            }
        }
    }
}
