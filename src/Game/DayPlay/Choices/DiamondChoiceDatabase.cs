namespace Game.DayPlay.Choices;

/// <summary>Gem prices that are laid over the story, so that they can be tuned without touching a screenplay.</summary>
public sealed class DiamondChoiceDatabase : DataAsset
{
    [Items]
    public List<DiamondConversationSO> conversations = [];
}

public sealed class DiamondConversationSO : DataAsset
{
    public string conversationTitle = "";

    [Items]
    public List<DiamondChoiceEntry> choices = [];
}

public sealed class DiamondChoiceEntry
{
    public int entryId;

    /// <summary>Off, the record is kept but changes nothing.</summary>
    public bool isDiamondChoice;

    public int diamondCost;
}
