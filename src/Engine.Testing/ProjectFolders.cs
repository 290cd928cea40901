using Engine.Hosting;

namespace Engine.Testing;

/// <summary>The places of the working copy that this program was built in.</summary>
public static class ProjectFolders
{
    /// <summary>The folder with the solution file; for a copy that stands alone, the program's own.</summary>
    public static string Root => WorkingCopy.Root ?? AppContext.BaseDirectory;

    /// <summary>What authors edit.</summary>
    public static string Content => Path.Combine(Root, "content");

    /// <summary>The packaged content, as the content build leaves it.</summary>
    public static string Data => Path.Combine(Root, "artifacts", "content", "data");

    /// <summary>What the local backend serves.</summary>
    public static string Server => Path.Combine(Root, "artifacts", "content", "server");

    public static string Pictures => Path.Combine(Root, "artifacts", "pictures");

    public static string Journeys => Path.Combine(Root, "tests", "Journeys");
}
