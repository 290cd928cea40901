/*
 * Compares a pattern with a path by recursion, taking one folder name off the front of each at a
 * time. Letter case counts.
 */
using System.IO.Enumeration;

namespace ContentBuild.Frame;

/// <summary>Path patterns: <c>*</c> and <c>?</c> stay within a folder, <c>**</c> stands for any number of folders.</summary>
public static class Glob
{
    public static bool Matches(ReadOnlySpan<char> pattern, ReadOnlySpan<char> path)
    {
        var wanted = Split(pattern, out var restOfPattern);
        var found = Split(path, out var restOfPath);
        if (wanted is "**")
        {
            return !path.IsEmpty && (restOfPattern.IsEmpty || Matches(restOfPattern, path) || Matches(pattern, restOfPath));
        }

        return FileSystemName.MatchesSimpleExpression(wanted, found, ignoreCase: false)
            && (restOfPattern.IsEmpty ? restOfPath.IsEmpty : Matches(restOfPattern, restOfPath));
    }

    private static ReadOnlySpan<char> Split(ReadOnlySpan<char> path, out ReadOnlySpan<char> rest)
    {
        var slash = path.IndexOf('/');
        rest = slash < 0 ? [] : path[(slash + 1)..];
        return slash < 0 ? path : path[..slash];
    }
}
