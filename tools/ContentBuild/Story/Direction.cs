namespace ContentBuild.Story;

/// <summary>Something that a screenplay tells the director, still as it was written; docs/directing.md has them all.</summary>
/// <param name="Line">Where it stands in the file.</param>
/// <param name="Verb">Without its @. That of a note keeps its brackets: "[mood]".</param>
/// <param name="Rest">What follows the verb.</param>
internal sealed record Direction(int Line, string Verb, string Rest)
{
    private static readonly string[] HeadVerbs = ["about", "recap", "bed", "in", "music", "cast", "home"];

    private static readonly string[] LineVerbs =
        ["place", "meanwhile", "walk", "light", "put", "prop", "enter", "go", "leave", "exit", "wear", "pose", "mood",
            "do", "on", "insert", "sound"];

    public string[] Words => Rest.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>What stands between its commas, each as a direction with the same verb.</summary>
    public IEnumerable<Direction> Items =>
        Rest.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries).Select(item => this with { Rest = item });

    public static Direction? OfHead(SourceLine line) => Read(line, HeadVerbs);

    public static Direction? OfLine(SourceLine line) => Read(line, LineVerbs);

    public ScriptException Fault(string message) => new(Line, message);

    /// <summary>For a name that is none of those there are.</summary>
    public ScriptException Unknown(string what, IEnumerable<string> known) => Fault($"{what}; there are: {string.Join(", ", known)}");

    private static Direction? Read(SourceLine line, string[] verbs) =>
        line.Starts("@") && LineReader.Cut(line.Text[1..]) is var (verb, rest) && verbs.Contains(verb)
            ? new(line.Number, verb, rest)
            : null;
}
