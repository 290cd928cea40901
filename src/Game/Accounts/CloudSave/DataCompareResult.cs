namespace Game.Accounts.CloudSave;

/// <summary>The outcome of a compare.</summary>
public enum RestoreCondition
{
    NoAction = 0,

    /// <summary>The cloud has progress and this fresh install none. The player chooses.</summary>
    NewDevice = 1,

    /// <summary>The cloud's save is restored without a question.</summary>
    ServerIsNewer = 2,

    /// <summary>The device's save is pushed without a question.</summary>
    LocalIsNewer = 3,

    /// <summary>The player chooses.</summary>
    DataConflict = 4,
}

/// <summary>An outcome, with the two saves that it was decided on: key to value text.</summary>
public sealed class DataCompareResult
{
    public RestoreCondition condition;

    /// <summary>The cloud's side is the account's legacy data, and neither side's values have type prefixes.</summary>
    public bool fromPlayFab;

    /// <summary>Only for a compare that counts keys and recommends an action in words. Neither of the present two does.</summary>
    public int localKeyCount, serverKeyCount, differentKeyCount;

    /// <inheritdoc cref="localKeyCount"/>
    public string? recommendedAction;

    public Dictionary<string, string> localData = [];
    public Dictionary<string, string> serverData = [];
    public CloudTrouble trouble;
}
