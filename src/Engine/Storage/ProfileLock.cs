namespace Engine.Storage;

/// <summary>Another running copy of the game has the profile. The message is a sentence for the player.</summary>
public sealed class ProfileInUseException(string folder, Exception cause)
    : Exception($"The game is already running on the profile \"{folder}\". Use that window, or start with another --profile.", cause);

/// <summary>
/// Keeps other copies of the game off a profile, where each would save its own past over the other's. The lock is the system's
/// and not the file's being there, so it ends with the process, however that ends.
/// </summary>
internal sealed class ProfileLock : IDisposable
{
    private readonly FileStream? _file;

    /// <exception cref="ProfileInUseException">Another copy holds it.</exception>
    public ProfileLock(string folder)
    {
        try
        {
            Directory.CreateDirectory(folder);
            _file = new FileStream(Path.Combine(folder, "running.lock"), FileMode.OpenOrCreate, FileAccess.Read, FileShare.None);
        }
        catch (IOException failure) when (Files.IsInUse(failure))
        {
            throw new ProfileInUseException(folder, failure);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning($"The profile can't be locked; the game goes on without. {failure.Message}");
        }
    }

    public void Dispose() => _file?.Dispose();
}
