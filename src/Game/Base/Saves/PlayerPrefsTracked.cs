using System.Globalization;
using System.Text.Json;

namespace Game.Base.Saves;

/// <summary>
/// The player's progress: the device's preferences, with a list of the keys written through here. Exactly those keys are
/// saved to the cloud and wiped by a restart; what must stay on the device is written to <see cref="Preferences"/> directly.
/// </summary>
public static class PlayerPrefsTracked
{
    public const string ListKey = "__TRACKED_KEYS__";

    private const string NoText = "__NULL__";

    private static readonly string[] TypePrefixes = ["int:", "str:", "float:", "bool:"];

    /// <summary>The live list, in the order in which the keys were first written.</summary>
    public static List<string> Keys => List.Keys;

    /// <summary>While set, no single key changes. It protects a restored save from the scene that still plays the old one.</summary>
    public static bool IsSealed
    {
        get => List.IsSealed;
        set => List.IsSealed = value;
    }

    private static TrackedList List => Session.State<TrackedList>();

    /// <summary>The stored list; a damaged one reads as empty.</summary>
    public static List<string> LoadKeys()
    {
        try
        {
            return [.. Json.Read<List<string?>>(Preferences.GetString(ListKey, "[]"))?.OfType<string>() ?? []];
        }
        catch (JsonException)
        {
            return [];
        }
    }

    public static void SaveKeys()
    {
        if (!List.IsChangingMany)
        {
            Preferences.SetString(ListKey, Json.Write(Keys));
        }
    }

    /// <summary>Many changes as one, saved at the end of the frame. When one throws, keys and values are as they were.</summary>
    public static void AllOrNothing(Action change)
    {
        var before = GetAllKeys();
        Preferences.Store.AllOrNothing(() =>
        {
            List.IsChangingMany = true;
            try
            {
                change();
            }
            catch
            {
                Keys.Clear();
                Keys.AddRange(before);
                throw;
            }
            finally
            {
                List.IsChangingMany = false;
            }

            Save();
        });
    }

    public static void Track(string key)
    {
        if (!Keys.Contains(key))
        {
            Keys.Add(key);
            SaveKeys();
        }
    }

    public static void Untrack(string key)
    {
        if (Keys.Remove(key))
        {
            SaveKeys();
        }
    }

    public static void SetInt(string key, int value) => Write(key, value, Preferences.SetInt);

    public static void SetFloat(string key, float value) => Write(key, value, Preferences.SetFloat);

    public static void SetString(string key, string value) => Write(key, value, Preferences.SetString);

    public static int GetInt(string key, int fallback = 0) => Preferences.GetInt(key, fallback);

    public static float GetFloat(string key, float fallback = 0f) => Preferences.GetFloat(key, fallback);

    public static string GetString(string key, string fallback = "") => Preferences.GetString(key, fallback);

    /// <summary>True for untracked keys too.</summary>
    public static bool HasKey(string key) => Preferences.HasKey(key);

    public static void DeleteKey(string key)
    {
        if (!IsSealed)
        {
            Untrack(key);
            Preferences.DeleteKey(key);
        }
    }

    /// <summary>Brings everything written so far to disk at the end of the frame.</summary>
    public static void Save()
    {
        SaveKeys();
        Preferences.Flush();
    }

    public static void DeleteAll() => DeleteAllExcept(null);

    /// <summary>Deletes the tracked keys that <paramref name="keep"/> doesn't spare, saves, and says how many went.</summary>
    public static int DeleteAllExcept(Predicate<string>? keep)
    {
        var doomed = GetAllKeys().FindAll(key => keep?.Invoke(key) != true);
        foreach (var key in doomed)
        {
            Preferences.DeleteKey(key);
            Keys.Remove(key);
        }

        Save();
        return doomed.Count;
    }

    public static List<string> GetAllKeys() => [.. Keys];

    /// <summary>The cloud save's form: each value as text behind "str:", "float:" or "int:".</summary>
    public static Dictionary<string, string> ToDictionary()
    {
        var export = new Dictionary<string, string>();
        foreach (var key in Keys)
        {
            if (TypedText(key) is { } text)
            {
                export[key] = text;
            }
        }

        return export;
    }

    public static string? StripTypePrefix(string? value) =>
        value is not null && Array.Find(TypePrefixes, prefix => value.StartsWith(prefix, StringComparison.Ordinal)) is { } found
            ? value[found.Length..]
            : value;

    private static void Write<T>(string key, T value, Action<string, T> set)
    {
        if (!IsSealed)
        {
            Track(key);
            set(key, value);
        }
    }

    // The store answers a read of the wrong type with the caller's default, so the type is found by trial.
    private static string? TypedText(string key) =>
        GetString(key, NoText) is var text and not NoText ? "str:" + text
        : GetFloat(key, float.MinValue) is var number and not float.MinValue ? "float:" + NineDigits(number)
        : GetInt(key, int.MinValue) is var whole and not int.MinValue ? Invariant($"int:{whole}")
        : null;

    // The general format would write numbers from 0.00001 to 0.0001 with an exponent.
    private static string NineDigits(float number)
    {
        var text = number.ToString("G9", CultureInfo.InvariantCulture);
        return text.EndsWith("E-05", StringComparison.Ordinal)
            ? Invariant($"{decimal.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture)}")
            : text;
    }

    private sealed class TrackedList
    {
        public List<string> Keys { get; } = LoadKeys();

        public bool IsSealed { get; set; }

        public bool IsChangingMany { get; set; }
    }
}
