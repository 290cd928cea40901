namespace Game.Localisation;

// Stand-in
/// <summary>No font is downloaded: every language is drawn with the fonts that ship with the game.</summary>
public sealed class FontDownloader
{
    public Task<bool> DownloadAndApplyFont(string label, FontAssetsHolder fontAssetsHolder, bool showProgressUI, float waitBudgetSeconds) =>
        Task.FromResult(IsApplied(label));

    public bool IsApplied(string label) => label is not "";
}
