/*
 * Lays the gem prices from the database asset over the entries of Dialogue.Master, in memory.
 * LoadAndPatch goes through each conversation's choices, and PatchEntry writes two fields per
 * entry: the mark that gems pay for it, and the price as a negative change. Values are set, not
 * added up, so a second run leaves the same prices.
 */
using Game.DayPlay.Import;
using Game.DayPlay.Stats;

namespace Game.DayPlay.Choices;

/// <summary>Writes the gem prices into the loaded dialogue. The day runner asks again for each day's database.</summary>
public sealed class DiamondChoiceLoader : Component
{
    public DiamondChoiceDatabase? diamondDatabase;
    public bool loadOnAwake = true;
    public bool verboseLog = true;

    public static DiamondChoiceLoader? Instance => Singleton.Of<DiamondChoiceLoader>();

    public void LoadAndPatch()
    {
        if (diamondDatabase == null)
        {
            EngineLog.Error("[DiamondChoiceLoader] No DiamondChoiceDatabase assigned!");
            return;
        }

        var conversations = diamondDatabase.conversations;
        var total = conversations.Sum(conversation => conversation.choices.Count);
        // The count does the patching as it goes. Choices that are switched off are never looked
        // up but stay in the total: of three, one off and one with an unknown id, the log says
        // 1/3.
        var patched = conversations.Sum(conversation =>
            conversation.choices.Count(choice => choice.isDiamondChoice && PatchEntry(conversation.conversationTitle, choice)));
        EngineLog.Info(
            Invariant($"[DiamondChoiceLoader] Patched {patched}/{total} diamond entries across {conversations.Count} conversations."));
    }

    /// <summary>
    /// Doesn't look at isDiamondChoice; the caller has to. A missing conversation or entry gives a
    /// warning and false, and the other choices go on.
    /// </summary>
    public bool PatchEntry(string conversationTitle, DiamondChoiceEntry choice)
    {
        if (Dialogue.Master.GetConversation(conversationTitle) is not { } conversation)
        {
            EngineLog.Warning($"[DiamondChoiceLoader] Conversation '{conversationTitle}' not found.");
            return false;
        }

        if (conversation.GetEntry(choice.entryId) is not { } entry)
        {
            EngineLog.Warning(Invariant($"[DiamondChoiceLoader] Entry id {choice.entryId} not found in '{conversationTitle}'."));
            return false;
        }

        entry.Fields.Set(EntryFields.PaidBy + StatId.Gems, "true", FieldType.Boolean);
        // The field holds a change, not a price: a cost of 30 is written as -30.
        SetGems(entry, -choice.diamondCost);
        if (verboseLog)
        {
            EngineLog.Info(Invariant($"[DiamondChoiceLoader] ✓ '{conversationTitle}' entry {choice.entryId} — {choice.diamondCost} 💎"));
        }

        return true;
    }

    /// <summary>For authors: lists where an entry leads, and writes the amount into each of those entries as it is.</summary>
    public void GetNodeLinks(DialogueEntry entry, int diamondCost)
    {
        EngineLog.Info(Invariant($"--- Outgoing Links for Node {entry.Id} ---"));
        // Links whose target isn't found give null, which OfType drops.
        foreach (var destination in entry.Links.Select(Dialogue.Master.GetEntry).OfType<DialogueEntry>())
        {
            EngineLog.Info(Invariant($"Links to Node ID: {destination.Id} | Text: '{destination.DialogueText}'"));
            SetGems(destination, diamondCost);
        }
    }

    protected override void OnWake()
    {
        // Registered even with loadOnAwake off, so others can reach it and call LoadAndPatch
        // themselves.
        Singleton.Set(this);
        if (loadOnAwake)
        {
            LoadAndPatch();
        }
    }

    /// <summary>
    /// Formatted invariantly, so the minus sign doesn't depend on the device's culture.
    /// </summary>
    private static void SetGems(DialogueEntry entry, int change) => entry.Fields.Set(StatId.Gems, Invariant($"{change}"), FieldType.Number);
}
