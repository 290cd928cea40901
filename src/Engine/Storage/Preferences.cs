/*
 * Forwards static calls to the session's store, so callers need no reference to it. Nothing is
 * kept here: locking, type checks and the timing of saves are the store's work.
 */
namespace Engine.Storage;

/// <summary>The front of the session's <see cref="PreferenceStore"/>.</summary>
public static class Preferences
{
    /// <summary>
    /// Asked of the session at each use and not cached. Members without a forwarder, such as
    /// AllOrNothing, are reached through it.
    /// </summary>
    public static PreferenceStore Store => Session.State<PreferenceStore>();

    public static bool HasKey(string key) => Store.HasKey(key);

    public static int GetInt(string key, int fallback = 0) => Store.GetInt(key, fallback);

    public static float GetFloat(string key, float fallback = 0f) => Store.GetFloat(key, fallback);

    public static string GetString(string key, string fallback = "") => Store.GetString(key, fallback);

    public static void SetInt(string key, int value) => Store.SetInt(key, value);

    public static void SetFloat(string key, float value) => Store.SetFloat(key, value);

    public static void SetString(string key, string? value) => Store.SetString(key, value);

    public static void DeleteKey(string key) => Store.DeleteKey(key);

    public static void DeleteAll() => Store.DeleteAll();

    /// <inheritdoc cref="PreferenceStore.Flush"/>
    public static void Flush() => Store.Flush();
}
