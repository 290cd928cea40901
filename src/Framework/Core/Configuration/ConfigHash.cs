namespace Kestrum.Data.Config;

/// <summary>
/// The MD5 of the configuration text as the content build made it. That build reads this assembly's default records, so it leaves
/// the value in a file of its own instead of a constant here.
/// </summary>
public static class ConfigHash
{
    public const string ResourcePath = "Core/config_hash.txt";

    /// <summary>Empty when the package has none.</summary>
    public static string HashValue => Packaged.Load<TextAsset>(ResourcePath)?.Text.Trim() ?? "";
}
