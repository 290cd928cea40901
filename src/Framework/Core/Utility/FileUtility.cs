using System.Text;
using System.Text.RegularExpressions;
using Engine.Storage;
using Kestrum.Vantry;

namespace Kestrum.Utility;

public enum TargetDirectory
{
    /// <summary>The path is absolute already.</summary>
    Global = 0,

    DataPath = 1,
    PersistentDataPath = 2,
    Cache = 3,

    /// <summary>Packaged with the game, and read-only.</summary>
    StreamingAssets = 4,
}

/// <summary>
/// Files under the device's fixed folders. What a device may do at any time (no such file, no permission, a file in use, a full
/// disk) ends an operation quietly; any other I/O error reaches the caller. Any thread.
/// </summary>
public static partial class FileUtility
{
    private const int Win32Facility = unchecked((int)0x80070000);
    private const string NoWriting = "You can't write to Streaming assets in runtime!";
    private const string NoChanging = "You can't modify Streaming Assets in runtime!";

    private static string StreamingAssetsBase => Application.DataPath.EndsWith(".apk", StringComparison.Ordinal)
        ? PackageReader.AssetsOf(Application.DataPath)
        : Application.StreamingAssetsPath;

    public static string GetGlobalPathToFile(string relativeFilePath, TargetDirectory targetDirectory) => targetDirectory switch
    {
        TargetDirectory.Global => relativeFilePath,
        TargetDirectory.DataPath => Path.Combine(Application.DataPath, relativeFilePath),
        TargetDirectory.PersistentDataPath => Path.Combine(Application.PersistentDataPath, relativeFilePath),
        TargetDirectory.Cache => Path.Combine(Application.TemporaryCachePath, relativeFilePath),
        TargetDirectory.StreamingAssets => Path.Combine(StreamingAssetsBase, relativeFilePath),
        _ => throw new ArgumentOutOfRangeException(nameof(targetDirectory)),
    };

    public static bool FileExists(string path, TargetDirectory directory)
    {
        var file = GetGlobalPathToFile(path, directory);
        return PackageReader.IsAddress(file) ? PackageReader.Exists(file) : File.Exists(file);
    }

    public static bool DirectoryExists(string path, TargetDirectory directory) => Directory.Exists(GetGlobalPathToFile(path, directory));

    public static byte[]? ReadBinaryFile(string path, TargetDirectory directory)
    {
        try
        {
            var file = GetGlobalPathToFile(path, directory);
            return PackageReader.IsAddress(file) ? PackageReader.ReadBytes(file) : File.ReadAllBytes(file);
        }
        catch (Exception failure) when (HandleIoException(failure))
        {
            return null;
        }
    }

    public static string? ReadTextFile(string path, TargetDirectory directory)
    {
        try
        {
            var file = GetGlobalPathToFile(path, directory);
            return PackageReader.IsAddress(file) ? PackageReader.ReadText(file) : File.ReadAllText(file);
        }
        catch (IOException failure) when (HandleIoException(failure))
        {
            return null;
        }
    }

    /// <summary>The file gets all of the bytes or stays as it was; false in that case.</summary>
    public static bool WriteBinaryFile(string path, byte[] bytes, TargetDirectory directory) => Change(path, directory, NoWriting, file =>
    {
        if (string.IsNullOrEmpty(Path.GetDirectoryName(file)))
        {
            Log.Error("Can't get parent directory of target path " + file);
            return false;
        }

        Files.ReplaceFile(file, bytes);
        return true;
    });

    /// <inheritdoc cref="WriteBinaryFile"/>
    public static bool WriteTextFile(string path, string text, TargetDirectory directory) =>
        WriteBinaryFile(path, Encoding.UTF8.GetBytes(text), directory);

    /// <summary>Calls back on the worker, and only when the file was written.</summary>
    public static void WriteBinaryFileAsync(
        string path, byte[] bytes, TargetDirectory directory, Action? callback = null) => BackgroundWork.Run(() =>
    {
        if (WriteBinaryFile(path, bytes, directory))
        {
            callback?.Invoke();
        }
    }).Forget();

    /// <inheritdoc cref="WriteBinaryFileAsync"/>
    public static void WriteTextFileAsync(string path, string text, TargetDirectory directory, Action? callback = null) =>
        WriteBinaryFileAsync(path, Encoding.UTF8.GetBytes(text), directory, callback);

    public static void DeleteFile(string path, TargetDirectory directory)
    {
        try
        {
            if (MayChange(directory, NoChanging) && FileExists(path, directory))
            {
                File.Delete(GetGlobalPathToFile(path, directory));
            }
        }
        catch (IOException failure) when (HandleIoException(failure))
        {
        }
    }

    /// <summary>Never overwrites. False when nothing was moved.</summary>
    public static bool MoveFile(string oldPath, string newPath, TargetDirectory directory) => Change(newPath, directory, NoChanging, file =>
    {
        if (!FileExists(oldPath, directory))
        {
            return false;
        }

        if (File.Exists(file))
        {
            Log.Error("Cannot move file to the occupied path.");
            return false;
        }

        new FileInfo(file).Directory?.Create();
        File.Move(GetGlobalPathToFile(oldPath, directory), file);
        return true;
    });

    public static bool CreateDirectory(string path, TargetDirectory directory) =>
        Change(path, directory, NoChanging, folder => Directory.CreateDirectory(folder).Exists);

    /// <summary>With all that it holds.</summary>
    public static bool DeleteDirectory(string path, TargetDirectory directory) => Change(path, directory, NoChanging, folder =>
    {
        Directory.Delete(folder, recursive: true);
        return true;
    });

    public static string CombinePath(params string?[] parts) => string.Concat(
        parts.Select((part, index) => string.IsNullOrEmpty(part) || part.EndsWith('/') || index == parts.Length - 1 ? part : part + "/"));

    public static string FixPathFileProtocol(string path) => path.Contains("://", StringComparison.Ordinal) ? path : "file://" + path;

    public static int GetHResultFromErrorCode(int code) => code | Win32Facility;

    public static int GetErrorCodeFromHresult(int hResult) => hResult ^ Win32Facility;

    /// <summary>A split install keeps its streaming assets in the package named "base".</summary>
    public static string GetFilePathInBaseApk(string path) => PackageName().Replace(path, "base");

    /// <summary>Whether an error is one of those that end an operation quietly.</summary>
    private static bool HandleIoException(Exception failure) =>
        failure is not IOException or FileNotFoundException or DirectoryNotFoundException
        || Files.IsDiskFull(failure)
        || Files.IsInUse(failure)
        || GetErrorCodeFromHresult(failure.HResult) is 0 or 5 or 14 or 32 or 39;

    private static bool MayChange(TargetDirectory directory, string refusal)
    {
        if (directory == TargetDirectory.StreamingAssets)
        {
            Log.Error(refusal);
        }

        return directory != TargetDirectory.StreamingAssets;
    }

    private static bool Change(string path, TargetDirectory directory, string refusal, Func<string, bool> change)
    {
        try
        {
            return MayChange(directory, refusal) && change(GetGlobalPathToFile(path, directory));
        }
        catch (Exception failure) when (HandleIoException(failure))
        {
            return false;
        }
    }

    [GeneratedRegex(@"(?<=\/)([A-Za-z0-9_\.]*)(?=\.apk)")]
    private static partial Regex PackageName();
}
