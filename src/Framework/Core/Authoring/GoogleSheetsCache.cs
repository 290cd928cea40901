namespace Kestrum.Google.Sheets;

/// <summary>The spreadsheet from which an editing tool fills a node.</summary>
public sealed class GoogleSheetsCache
{
    public string? url;
    public string[]? sheetsNames;

    /// <summary>In the order of <see cref="sheetsNames"/>.</summary>
    public string[]? sheetsGuids;

    public string? preferredSheet;

    public string PreferredSheetGuid => sheetsGuids?.ElementAtOrDefault(Array.IndexOf(sheetsNames ?? [], preferredSheet)) ?? "";
}
