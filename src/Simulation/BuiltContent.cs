using Engine.Hosting;

namespace Simulation;

/// <summary>A folder with the results of the content build.</summary>
public sealed record BuiltContent(string Folder)
{
    private static readonly BuiltContent BesideProgram = new(Path.Combine(AppContext.BaseDirectory, "content"));

    /// <summary>The one beside the program, else the working copy's. With neither, the place where it should have been.</summary>
    public static BuiltContent Nearest { get; } =
        !BesideProgram.Exists && WorkingCopy.BuiltContent is { } folder ? new(folder) : BesideProgram;

    /// <summary>What is packaged with the game.</summary>
    public string Data => Path.Combine(Folder, "data");

    /// <summary>What the local backend serves.</summary>
    public string Server => Path.Combine(Folder, "server");

    public bool Exists => Directory.Exists(Data) && Directory.Exists(Server);
}
