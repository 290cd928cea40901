namespace Game.StandIns;

/// <summary>No font is downloaded: every language is drawn with the fonts that ship with the game.</summary>
public sealed class FontDownloader
{
    public Task<bool> DownloadAndApplyFont(string label, FontAssetsHolder fontAssetsHolder, bool showProgressUI, float waitBudgetSeconds) =>
        Task.FromResult(IsApplied(label));

    public bool IsApplied(string label) => label is not "";
}

/// <summary>The base fonts, to which a downloaded one would become a fallback.</summary>
public sealed class FontAssetsHolder : DataAsset
{
    public Font[] fonts = [];
}

/// <summary>Nothing to fix: the engine shapes right-to-left text by itself.</summary>
public static class RtlTextFixer
{
    public static void Initialize() { }

    public static void Refresh() { }

    public static void ExemptTree(SceneObject root) { }
}

/// <summary>Nothing to fix: the engine shapes Devanagari by itself.</summary>
public static class DevanagariTextFixer
{
    public static void Initialize() { }
}
