using System.Globalization;
using System.Text;
using System.Text.Json;
using Game.Accounts.Sdks;

namespace Game.Accounts.CloudSave;

public sealed class TrackedPrefItem
{
    public string? key;

    /// <summary>See <see cref="TypedValue"/>.</summary>
    public string? val;
}

/// <summary>The cloud file: every tracked key, and the UTC time at which a push wrote them down.</summary>
public sealed class TrackedPrefsPackage
{
    /// <summary>Many times what a finished game has.</summary>
    private const int MostKeys = 20_000;

    public string? timestamp;
    public List<TrackedPrefItem?>? data = [];

    public static TrackedPrefsPackage Of(IReadOnlyDictionary<string, string> save, DateTime utc) => new()
    {
        timestamp = utc.ToString("o", CultureInfo.InvariantCulture),
        data = [.. save.Select(pair => new TrackedPrefItem { key = pair.Key, val = pair.Value })],
    };

    /// <summary>A file that was never written gives an empty package.</summary>
    /// <exception cref="JsonException">The file is damaged: too large, malformed, or with a day or a balance that is no number.</exception>
    public static TrackedPrefsPackage Read(byte[] bytes)
    {
        var package = bytes.Length <= SavedGames.MostBytes
            ? Json.Read<TrackedPrefsPackage>(Encoding.UTF8.GetString(bytes).TrimStart('\uFEFF')) ?? new()
            : throw new JsonException("The file is too large.");
        return package.data?.Count > MostKeys ? throw new JsonException("The file has too many keys.")
            : SaveChecks.FindMistypedKey(package.ToDictionary()) is { } key ? throw new JsonException($"{key} is no whole number.")
            : package;
    }

    public byte[] ToBytes() => Encoding.UTF8.GetBytes(Json.Write(this, indented: true));

    /// <summary>In the file's order. Of two items with one key the later counts.</summary>
    public Dictionary<string, string> ToDictionary()
    {
        var save = new Dictionary<string, string>();
        foreach (var item in data ?? [])
        {
            if (item is { key.Length: > 0, val: not null })
            {
                save[item.key] = item.val;
            }
        }

        return save;
    }
}
