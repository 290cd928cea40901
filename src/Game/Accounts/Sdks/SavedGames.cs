namespace Game.Accounts.Sdks;

public enum SavedGameRequestStatus
{
    Success,
    TimeoutError,
    InternalError,
    AuthenticationError,
}

public enum DataSource
{
    ReadCacheOrNetwork,
    ReadNetworkOnly,
}

public enum ConflictStrategy
{
    UseLongestPlaytime,
    UseLastKnownGood,
}

public sealed record SavedGameMetadata(string Filename, DateTime LastModified)
{
    public override string ToString() => Filename;
}

/// <summary>Each operation fills what it has: an open and a commit the file, a read the bytes, a listing the files.</summary>
public sealed record SavedGameAnswer(SavedGameRequestStatus Status)
{
    public bool IsSuccess => Status == SavedGameRequestStatus.Success;

    /// <summary>None unless the file was opened.</summary>
    public SavedGameMetadata? File { get; init; }

    public byte[] Bytes { get; init; } = [];

    public IReadOnlyList<SavedGameMetadata> Files { get; init; } = [];

    public override string ToString() => Invariant($"{Status}, {Bytes.Length} bytes");
}

/// <summary>The store's saved games. A failed answer that has a <see cref="SavedGameAnswer.File"/> failed behind the open.</summary>
public static class SavedGames
{
    public const string ClassName = "com.google.games.SavedGames";

    /// <summary>The service takes no larger file.</summary>
    public const int MostBytes = 3 << 20;

    private static readonly SavedGameAnswer Refused = new(SavedGameRequestStatus.InternalError);
    private static readonly SavedGameAnswer Late = new(SavedGameRequestStatus.TimeoutError);

    /// <summary>The newest copy, from the network, within the time limit.</summary>
    public static Task<SavedGameAnswer> DownloadAsync(string name) =>
        DownloadAsync(name, DataSource.ReadNetworkOnly, ConflictStrategy.UseLastKnownGood);

    public static Task<SavedGameAnswer> DownloadAsync(string name, DataSource source, ConflictStrategy strategy)
    {
        return OpenAndReadAsync().OrWhenLate(Late);

        async Task<SavedGameAnswer> OpenAndReadAsync()
        {
            var opened = await OpenAsync(name, source, strategy);
            return opened.File is { } file ? await Ask("readBinaryData", file) with { File = file } : opened;
        }
    }

    /// <summary>Replaces the file whole. It has no time limit.</summary>
    /// <param name="name">The file.</param>
    /// <param name="description">What the store shows beside it.</param>
    /// <param name="bytes">The new content.</param>
    /// <param name="mayReplace">Asked when the file is open; a no commits nothing.</param>
    public static async Task<SavedGameAnswer> UploadAsync(
        string name, string description, byte[] bytes, Predicate<SavedGameMetadata>? mayReplace = null)
    {
        var opened = await OpenAsync(name, DataSource.ReadCacheOrNetwork, ConflictStrategy.UseLongestPlaytime);
        if (opened.File is not { } file)
        {
            return opened;
        }

        var committed = mayReplace?.Invoke(file) == false ? Late : await Ask("commitUpdate", file, description, bytes);
        return committed with { File = committed.File ?? file };
    }

    public static Task<SavedGameAnswer> OpenAsync(string name, DataSource source, ConflictStrategy strategy) =>
        Ask("open", name, source, strategy);

    public static Task<SavedGameAnswer> FetchAllAsync() => Ask("fetchAll", DataSource.ReadNetworkOnly).OrWhenLate(Late);

    public static void Delete(SavedGameMetadata file) => SdkCall.Send(ClassName, "delete", file);

    private static Task<SavedGameAnswer> Ask(string method, params object?[] args) => SdkCall.Ask(ClassName, method, Refused, args);
}
