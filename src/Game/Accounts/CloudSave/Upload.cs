using Game.Accounts.Sdks;

namespace Game.Accounts.CloudSave;

/// <summary>One push on its way, which may outlast the wait for it.</summary>
internal sealed record Upload(TrackedPrefsPackage Package, int Count)
{
    public bool IsDone { get; set; }

    public string? Error { get; set; }

    /// <summary>Nothing was committed: the cloud has another copy by now, or a newer push has begun.</summary>
    public bool IsRefused { get; private set; }

    /// <summary>No newer push has started, and the save has not been wiped.</summary>
    public bool IsCurrent => CloudSaveState.PushStarted == Package.timestamp;

    public bool MayReplace(SavedGameMetadata file)
    {
        IsRefused = !IsCurrent || !KnownCopy.Current.TryBeginCommit(file);
        return !IsRefused;
    }
}
