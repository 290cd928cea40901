using Game.DayPlay.Choices;
using Game.DayPlay.Import;
using Game.DayPlay.Stats;

namespace Game.DayPlay.Bubbles;

public sealed partial class TextDialogueUIElement
{
    /// <summary>The row of badges. It moves to whichever layout is in use.</summary>
    public required SceneObject parametersContentHolder;

    public List<TextDialogueParameterUIElement> parameterUIElements = [];

    /// <summary>A line's change: shows it and applies it. Gems for an answer that was paid earlier today are not taken again.</summary>
    public void EnableParameterUIElement(string id, int value, DialogueLine subtitle)
    {
        if (Reveal(id, value) is not { } badge)
        {
            return;
        }

        if (value > 0)
        {
            badge.SetParticleAttractor();
            badge.PlayParticle();
            return;
        }

        var counter = Counters.Of(id);
        if (id != StatId.Gems || value == 0)
        {
            counter.UpdateUIElement(value);
        }
        else if (DayChargeLedger.SkipGemCharge())
        {
            EngineLog.Info(Invariant($"[DayChargeLedger] {-(long)value} gems already paid for this choice today -- not charged again."));
        }
        else
        {
            // Balance and ledger change in one frame, so the store writes both or neither.
            counter.UpdateUIElement(value);
            DayChargeLedger.OnGemsCharged();
        }

        counter.ShakeFx();
    }

    /// <summary>The change of a message of the game's own: a loss is applied, a gain is the caller's to pay.</summary>
    public void EnableParameterUIElement(string id, int value)
    {
        if (Reveal(id, value) != null && value < 1 && Counters.Find(id) is { } counter)
        {
            counter.UpdateUIElement(value);
            counter.ShakeFx();
        }
    }

    /// <summary>Leaves the counters alone.</summary>
    public void ShowBadge(string id, int value) => Reveal(id, value);

    private static void ForEachChange(FieldList fields, Action<string, int> act)
    {
        foreach (var id in EntryFields.Stats)
        {
            if (fields.Whole(id) is not 0 and var value)
            {
                act(id, value);
            }
        }
    }

    private TextDialogueParameterUIElement? Reveal(string id, int value)
    {
        if (parameterUIElements.Find(badge => badge.id == id) is not { } found)
        {
            return null;
        }

        parametersContentHolder.SetActive(true);
        found.Owner.SetActive(true);
        found.UpdateElement(value);
        return found;
    }
}
