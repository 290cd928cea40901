using System.Text.RegularExpressions;
using Engine.Plugins;

namespace Kestrum.Firebase;

/// <summary>The members of remote records that hold keys. Testers see that there is one, not what it is.</summary>
public static class RemoteSecrets
{
    public static void Add(params ReadOnlySpan<string> members) => Session.State<Book>().Members.UnionWith(members.ToArray());

    /// <summary>The record without them. A text that breaks off inside one loses it too.</summary>
    public static string Hide(string json) => Session.State<Book>().Members.Aggregate(json, static (text, member) => Regex.Replace(
        text, $"""("{Regex.Escape(member)}"\s*:\s*)"([^"\\]|\\.)*("|\\?\z)""", $"$1\"{Journal.Hidden}\"", RegexOptions.Singleline));

    private sealed class Book
    {
        public HashSet<string> Members { get; } = [];
    }
}
