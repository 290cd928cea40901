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

    /// <summary>None forgets it.</summary>
    public void See(SavedGameMetadata? file) => (_modified, _awaitsCommit) = (file?.LastModified, false);

    /// <summary>After a yes, the commit's answer is owed to <see cref="See"/>.</summary>
    public bool TryBeginCommit(SavedGameMetadata file) => _awaitsCommit |= file.LastModified == _modified;
}
