namespace Game.Localisation;

/// <summary>What the services that keep notes about labels have in common.</summary>
internal static class LabelNotes
{
    public static void DropDestroyed<TLabel, TNote>(this Dictionary<TLabel, TNote> notes) where TLabel : Label
    {
        foreach (var label in notes.Keys.Where(label => label.IsDestroyed))
        {
            notes.Remove(label);
        }
    }

    /// <summary>Asks only once for each label.</summary>
    public static bool Recall(this Dictionary<RichLabel, bool> answers, RichLabel label, Func<RichLabel, bool> ask)
    {
        if (!answers.TryGetValue(label, out var answer))
        {
            answers[label] = answer = ask(label);
        }

        return answer;
    }

    /// <summary>Lays the label out now. The flag is up meanwhile, so that its owner can tell its own events from the others.</summary>
    public static void RebuildUnder(this RichLabel label, ref bool flag)
    {
        flag = true;
        try
        {
            label.Rebuild(reparse: true);
        }
        finally
        {
            flag = false;
        }
    }
}
