/*
 * Offers scripts a check and a charge, registered with Lua under the C# method names for as long
 * as the component is enabled. Both find the entry by its id, read the price from its gem field
 * and compare it with the gem counter. Neither leaves a mark for the other, so a script has to
 * call both, with the same id.
 */
using Game.DayPlay.Import;
using Game.DayPlay.Stats;
using Game.Shell;

namespace Game.DayPlay.Choices;

/// <summary>Lets a script test and take the gem price of an entry. What is paid this way is not in the day's ledger.</summary>
public sealed class DiamondDialogueHandler : Component
{
    public string diamondVariableName = "Diamonds";
    public bool verboseLog = true;

    /// <summary>True also for an entry that is free or unknown.</summary>
    public bool CheckDiamondChoice(double entryId)
    {
        if (PriceOf(entryId) is not { } price)
        {
            return true;
        }

        var gems = GetCurrentDiamonds();
        Log(Invariant($"[Diamond] Entry {entryId} costs {price}. Have {gems}. CanAfford={gems >= price}"));
        return gems >= price;
    }

    public void DeductDiamondCost(double entryId)
    {
        if (PriceOf(entryId) is not { } price)
        {
            return;
        }

        // Compares again, since nothing shows that the check was made; a price equal to the gems
        // held can be paid.
        if (GetCurrentDiamonds() < price)
        {
            EngineLog.Warning(Invariant($"[Diamond] Cannot deduct {price} — only {GetCurrentDiamonds()} diamonds available!"));
            return;
        }

        ScriptRegistry.Current.textGameController.DynamicDiamondDialogue(price);
        Log(Invariant($"[Diamond] Spent {price} diamonds. Remaining: {GetCurrentDiamonds()}"));
    }

    /// <summary>Entry ids repeat across conversations, so the running one is asked first.</summary>
    public DialogueEntry? GetEntry(int entryId)
    {
        if (!Dialogue.Master.Databases.Any())
        {
            EngineLog.Error("[DiamondDialogueHandler] No master database found.");
            return null;
        }

        // True sorts first and ties keep their order, so with no conversation active the first one
        // that holds the id wins.
        var entry = Dialogue.Master.Conversations
            .OrderByDescending(conversation => Dialogue.IsActive && conversation.Title == Dialogue.LastConversationTitle)
            .Select(conversation => conversation.GetEntry(entryId))
            .FirstOrDefault(found => found is not null);
        if (entry is null)
        {
            EngineLog.Warning(Invariant($"[DiamondDialogueHandler] Entry {entryId} not found in database."));
        }

        return entry;
    }

    /// <summary>
    /// The field's sign is ignored and halves round to the even number: -4.6 costs 5, -2.5 costs 2.
    /// </summary>
    public int GetDiamondCost(DialogueEntry entry) => (int)MathF.Abs(MathF.Round(entry.Fields.Number(StatId.Gems)));

    public int GetCurrentDiamonds() => Counters.Of(StatId.Gems).currentValue;

    protected override void OnEnabled()
    {
        Lua.Register(nameof(CheckDiamondChoice), CheckDiamondChoice);
        Lua.Register(nameof(DeductDiamondCost), DeductDiamondCost);
    }

    protected override void OnDisabled()
    {
        Lua.Unregister(nameof(CheckDiamondChoice));
        Lua.Unregister(nameof(DeductDiamondCost));
    }

    /// <summary>
    /// Null stands for an unknown id as well as an entry not paid by gems. A fraction in the
    /// script's number is cut off: 12.9 looks up 12.
    /// </summary>
    private int? PriceOf(double entryId) =>
        GetEntry((int)entryId) is { } entry && entry.IsPaidBy(StatId.Gems) ? GetDiamondCost(entry) : null;

    private void Log(string msg)
    {
        if (verboseLog)
        {
            EngineLog.Info(msg);
        }
    }
}
