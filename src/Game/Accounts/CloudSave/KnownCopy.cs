using Game.Accounts.Sdks;

namespace Game.Accounts.CloudSave;

/// <summary>
/// The copy of the cloud file that this run last compared, restored or wrote. A push replaces no other: a game that was left open
/// would else lay its old save over what another device has played since.
/// </summary>
internal sealed class KnownCopy
{
    private DateTime? _modified;

    /// <summary>A commit without an answer may have landed, so a changed file proves nothing.</summary>
    private bool _awaitsCommit;

    public static KnownCopy Current => Session.State<KnownCopy>();

    /// <summary>Makes this the known copy; with none, no copy is known.</summary>
    public void See(SavedGameMetadata? file)
    {
        _modified = file?.LastModified;
        _awaitsCommit = false;
    }

    /// <summary>Whether a push may replace this file. After a yes, pass the file that the commit gives to <see cref="See"/>.</summary>
    public bool TryBeginCommit(SavedGameMetadata file)
    {
        _awaitsCommit |= file.LastModified == _modified;
        return _awaitsCommit;
    }
}
