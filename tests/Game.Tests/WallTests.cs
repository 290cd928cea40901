/*
 * Reads the game's source files as text to keep its layers apart. Files under a path starting with
 * Base form one side and the rest the other; the namespaces each side declares are collected and
 * built into patterns that are searched for in the code. The test fails with the names of the
 * offending files. A last check by reflection keeps the root namespace down to a single type.
 */
using System.Text.RegularExpressions;
using Engine.Testing;

namespace Game.Tests;

public sealed class WallTests
{
    private static readonly string GameFolder = Path.Combine(ProjectFolders.Root, "src", "Game");

    // With nothing global and nothing in the root namespace to fall back on, a tie has to be spelt out, and then it is seen here.
    [Fact]
    public void The_base_uses_no_feature_and_no_namespace_of_the_game_is_global()
    {
        // Everything from a double slash to the end of its line is dropped first, so a comment may
        // mention a feature without counting as a use of it.
        var files = Directory.GetFiles(GameFolder, "*.cs", SearchOption.AllDirectories)
            .Select(path => (Name: Path.GetRelativePath(GameFolder, path), Code: Regex.Replace(File.ReadAllText(path), "//.*", "")))
            .ToLookup(file => file.Name.StartsWith("Base", StringComparison.Ordinal));
        var baseSpaces = files[true].SelectMany(file => NamespacesOf(file.Code)).ToHashSet();
        var featureSpaces = files[false].SelectMany(file => NamespacesOf(file.Code)).Except(baseSpaces).Except(["Game"]).ToArray();
        // Only the first part after the root counts: Game.Economy.DailyRewards gives Economy.
        var featureRoots = featureSpaces.Select(space => space.Replace("Game.", "", StringComparison.Ordinal).Split('.')[0]).Distinct();
        // Matches Economy.DailyRewards or Game.Economy; but not a name that follows a letter, a
        // dot or a quote, so longer names and strings that begin with the word pass.
        var namesFeature = new Regex($@"(?<![\w.""])(Game\.)?({string.Join('|', featureRoots)})(\.[A-Z]|;)");
        var isGlobal = new Regex($@"global using (static )?({string.Join('|', featureSpaces.Concat(baseSpaces))})[.;]");

        // Without any base files the next check would pass with nothing examined.
        Assert.NotEmpty(files[true]);
        Assert.Empty(files[true].Where(file => namesFeature.IsMatch(file.Code)).Select(file => file.Name));
        Assert.Empty(files.SelectMany(side => side).Where(file => isGlobal.IsMatch(file.Code)).Select(file => file.Name));
        Assert.Equal([nameof(GameAssemblies)], typeof(GameAssemblies).Assembly.GetTypes()
            .Where(type => type is { Namespace: "Game", IsNested: false })
            .Select(type => type.Name));
    }

    /// <summary>
    /// Only a declaration at the very start of a line is found, so an indented one would be missed.
    /// </summary>
    private static IEnumerable<string> NamespacesOf(string code) =>
        Regex.Matches(code, @"^namespace ([\w.]+)", RegexOptions.Multiline).Select(match => match.Groups[1].Value);
}
