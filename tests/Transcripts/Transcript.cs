using Engine.Testing;

namespace Transcripts;

/// <summary>A way through one day, with all that must come out. README.md beside the files has the form.</summary>
public sealed record Transcript(string Name, string Day, IReadOnlyList<string> Lines)
{
    public const string Offered = "  - ";
    public const string Picked = "  > ";
    public const string Call = "  @ ";

    private static string Folder => Path.Combine(ProjectFolders.Root, "tests", "Transcripts");

    public static TheoryData<string> Names =>
        [.. Directory.GetFiles(Folder, "*.txt").Select(file => Path.GetFileNameWithoutExtension(file)).Order()];

    /// <summary>The answer taken in each menu, counted from 0.</summary>
    public IEnumerable<int> Picks => Lines.Index()
        .Where(line => line.Item.StartsWith(Picked, StringComparison.Ordinal))
        .Select(pick => Lines.Take(pick.Index).Reverse().TakeWhile(line => line.StartsWith(Offered, StringComparison.Ordinal)).Count());

    /// <summary>The lines for a run in which nobody reports the calls.</summary>
    public IEnumerable<string> WithoutCalls => Lines.Where(line => !line.StartsWith(Call, StringComparison.Ordinal));

    public static Transcript Read(string name)
    {
        var lines = File.ReadAllLines(PathOf(name));
        return new Transcript(name, lines[0]["# ".Length..], lines[1..]);
    }

    public void Write() => File.WriteAllText(PathOf(Name), $"# {Day}\n{string.Join('\n', Lines)}\n");

    private static string PathOf(string name) => Path.Combine(Folder, $"{name}.txt");
}
