/*
 * Writes the fields of one save summary into labels and remembers which summary it was.
 */
namespace Game.Accounts.Screens;

/// <summary>Shows a <see cref="SaveSummary"/>.</summary>
public sealed class SaveCard : Component
{
    public required Label ruravText;
    public required Label dayProgressText;
    public required Label gemText;
    public required Label bingPassText;
    public required Label aheadText;

    /// <summary>Takes the names of the stories.</summary>
    public LocalisedText aheadFormat = LocalisedText.Empty;

    /// <summary>
    /// Starts as a summary of empty texts, so a reader gets no null before the first `Show`.
    /// </summary>
    public SaveSummary Shown { get; private set; } = new("", "", "", "", "");

    public void Show(SaveSummary save)
    {
        Shown = save;
        ruravText.Text = save.Story;
        dayProgressText.Text = save.Day;
        gemText.Text = save.Gems;
        bingPassText.Text = save.SkipTokens;
        aheadText.Text = aheadFormat.Get(save.AheadIn);
        // With no story ahead, the formatted sentence would name nothing, so its label is switched
        // off. It comes back on when a later save has one.
        aheadText.Owner.SetActive(save.AheadIn is not "");
    }
}
