using System.Text.Json;

namespace TestRunner;

internal enum Outcome
{
    Passed,
    Failed,
    Skipped,
}

/// <summary>A test case as a worker lists it. A theory whose rows can't be listed ahead is one case with many results.</summary>
internal sealed record TestCase(string Id, string Name);

internal sealed record TestResult(string Name, Outcome Outcome, string Detail = "");

/// <summary>What a worker says: first the cases that it has found, then the results of each one that it was given.</summary>
internal sealed record Reply(List<TestCase> Cases, List<TestResult> Results)
{
    // Tests and native libraries print to the same stream.
    private const string Mark = "\u001ereply ";

    /// <summary>None for a line that something else has printed.</summary>
    public static Reply? Parse(string line) =>
        line.StartsWith(Mark, StringComparison.Ordinal) ? JsonSerializer.Deserialize<Reply>(line.AsSpan(Mark.Length)) : null;

    public void Send(TextWriter output) => output.WriteLine($"\n{Mark}{JsonSerializer.Serialize(this)}");
}
