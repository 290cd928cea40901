/*
 * Checks the analysers against small pieces of code. Each case puts its members into a sample
 * class, which Compile builds in memory. The test first makes sure that the sample compiles, then
 * runs both analysers over it and compares the one finding with the expected rule. Cases with null
 * as their rule are the sound forms and must give no finding.
 */
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Analysers.Tests;

/// <summary>A rule that has gone blind breaks no build, so only these tests would notice.</summary>
public sealed class RuleTests
{
    /// <summary>
    /// Many mistakes stand near a sound form that differs in one point, such as Primes.Contains
    /// beside Seen.Add, or a list filled in the static constructor beside one filled in a method. A
    /// change to a rule should keep both sides.
    /// </summary>
    [Theory]
    [InlineData("Component? _kept; string? Name() => _kept?.ToString();", "GAME001")]
    [InlineData("Component? _kept; bool IsThere() => _kept is not null;", "GAME001")]
    [InlineData("Component? Find() => null; string? Name() => Find()?.ToString();", null)]
    [InlineData("void Begin() { Task.Delay(1); }", "GAME002")]
    [InlineData("void Begin() { _ = Task.Delay(1); }", "GAME002")]
    [InlineData("async Task BeginAsync() { await Task.Delay(1); }", null)]
    [InlineData("async void Begin() { await Task.Delay(1); }", "GAME003")]
    [InlineData("Action Begin() => async () => await Task.Delay(1);", "GAME003")]
    [InlineData("static int _count;", "GAME004")]
    [InlineData("static int Count { get; set; }", "GAME004")]
    [InlineData("static event Action? Changed;", "GAME004")]
    [InlineData("static readonly List<int> Seen = []; void See() => Seen.Add(1);", "GAME004")]
    [InlineData("static List<int> Seen { get; } = []; void Forget() => Seen.Clear();", "GAME004")]
    [InlineData("static readonly int[] Counts = [0]; void Count() => Counts[0]++;", "GAME004")]
    [InlineData("static readonly Dictionary<int, int> Best = []; void Note() => Best[1] = 2;", "GAME004")]
    [InlineData("static readonly Stack<int> Cards = new([1]); int Draw() => Cards.Pop();", "GAME004")]
    [InlineData("static readonly Queue<int> Cards = new([1]); int Draw() => Cards.Dequeue();", "GAME004")]
    [InlineData("static readonly HashSet<int> Seen = []; void See() => Seen.UnionWith([1]);", "GAME004")]
    [InlineData("static readonly List<int>[] Rows = [[]]; void See() => Rows[0].Add(1);", "GAME004")]
    [InlineData("static readonly int[][] Grid = [[0]]; void Mark() => Grid[0][0] = 1;", "GAME004")]
    [InlineData("static readonly List<int> Primes = [2]; const int One = 1; bool Has() => Primes.Contains(One);", null)]
    [InlineData("static readonly List<int> Primes = []; static Sample() => Primes.Add(2);", null)]
    [InlineData("static List<int> OfSession => []; void See() => OfSession.Add(1);", null)]
    public async Task Mistakes_are_refused_and_their_sound_forms_pass(string members, string? rule)
    {
        var compilation = Compile(members);
        // A typing error in a case could otherwise look like a rule that finds nothing. Only
        // errors count, since samples such as an unused field bring compiler warnings of their
        // own.
        Assert.DoesNotContain(compilation.GetDiagnostics(), found => found.Severity == DiagnosticSeverity.Error);

        // Both analysers run on every case, so a sample for one rule also shows that the others
        // stay quiet.
        var findings = await compilation.WithAnalyzers([new GameCodeAnalyser(), new MutableStaticAnalyser()]).GetAnalyzerDiagnosticsAsync();

        // SingleOrDefault throws on two or more findings, so a mistake must be reported exactly
        // once. No finding gives null, which equals the null of the sound forms.
        Assert.Equal(rule, findings.SingleOrDefault()?.Id);
    }

    private static CSharpCompilation Compile(string members)
    {
        // With two dollar signs a single brace is plain text. Of the three braces around members,
        // the inner two mark the value and the outer one is the class's own brace.
        var source = $$"""
            using System;
            using System.Collections.Generic;
            using System.Threading.Tasks;

            namespace Engine.Objects;

            class Component;

            class Sample { {{members}} }
            """;
        // Each type stands for the assembly it lives in: object for the core library, and Stack
        // for the collections outside it.
        Type[] libraries = [typeof(object), typeof(Stack<>)];
        // The collections assembly refers to its base types through System.Runtime, which forwards
        // them to the core library. Without it the samples would not compile.
        var facade = Path.Combine(System.Runtime.InteropServices.RuntimeEnvironment.GetRuntimeDirectory(), "System.Runtime.dll");
        // A library needs no Main method, which the samples lack. Nullable is on because they use
        // annotations such as "Component?".
        return CSharpCompilation.Create(
            "Sample",
            [CSharpSyntaxTree.ParseText(source)],
            libraries.Select(type => type.Assembly.Location).Append(facade).Select(path => MetadataReference.CreateFromFile(path)),
            new CSharpCompilationOptions(OutputKind.DynamicallyLinkedLibrary, nullableContextOptions: NullableContextOptions.Enable));
    }
}
