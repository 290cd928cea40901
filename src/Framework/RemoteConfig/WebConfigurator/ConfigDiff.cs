using Kestrum.Serialization.Json;

namespace Kestrum.WebConfigurator;

/// <summary>The text of a diff: a JSON object laid out like the configuration. An empty text leaves the patch in force as it is.</summary>
internal static class ConfigDiff
{
    /// <summary>The diff that brings the packaged configuration back.</summary>
    public const string NoChanges = "{}";

    public static bool IsReadable(string diff) => diff.Length == 0 || Read(diff) is not null;

    /// <summary>None for anything but a JSON object.</summary>
    public static PropertyTree? Read(string? diff)
    {
        try
        {
            return diff.AsSpan().Trim() is ['{', .., '}'] ? Json.GetPropertyTreeFromJson(diff) : null;
        }
        catch (Exception failure) when (failure is InvalidJsonFormatException or ArgumentException)
        {
            return null;
        }
    }

    /// <summary>Where both name a value, that of <paramref name="over"/> wins.</summary>
    public static string? Merge(string? under, string over)
    {
        if (over.Length == 0 || over == under)
        {
            return under;
        }

        if (Read(under) is not { } tree)
        {
            return over;
        }

        tree.Update(Read(over) ?? new PropertyTree());
        return Json.GetJsonFromPropertyTree(tree);
    }
}
