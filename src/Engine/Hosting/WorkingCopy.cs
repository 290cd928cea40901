namespace Engine.Hosting;

/// <summary>The checked-out project that this program was built in, if it still lies there.</summary>
public static class WorkingCopy
{
    /// <summary>The folder with the solution file; none for a copy of the program that stands alone.</summary>
    public static string? Root { get; } = FindRoot();

    /// <summary>Where the content build leaves its results.</summary>
    public static string? BuiltContent => Root is null ? null : Path.Combine(Root, "artifacts", "content");

    private static string? FindRoot()
    {
        var options = new EnumerationOptions { IgnoreInaccessible = true };
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (folder is not null && !folder.EnumerateFiles("*.slnx", options).Any())
        {
            folder = folder.Parent;
        }

        return folder?.FullName;
    }
}
