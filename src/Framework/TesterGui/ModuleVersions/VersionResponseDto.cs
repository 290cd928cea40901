namespace Kestrum.TesterGui;

/// <summary>The installer backend's answer to a version report.</summary>
public sealed class VersionResponseDto
{
    public CoreModuleDataWithStatus[]? entries;
}

/// <summary>What the backend knows about one installed module.</summary>
public sealed class CoreModuleDataWithStatus
{
    public string? moduleId;
    public string? currentStream;
    public string? currentVersion;
    public DateTime currentVersionReleaseDate;
    public string? latestNewerPublicVersion;
    public DateTime latestNewerPublicVersionReleaseDate;
    public int newerPublicVersionsCount;

    /// <summary>0: no major issue is known. 1 and 2 are warnings, 3 is an error.</summary>
    public int status;

    public string? statusDetails;
}
