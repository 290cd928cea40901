/*
 * Keeps one typed setting both in memory and in the preferences. The constructor loads the stored
 * text if there is any; afterwards Value reads the copy in memory and writes a changed value
 * through SaveValue. ReadValue and SaveValue both use the invariant culture, so 0.5 is "0.5"
 * whatever the device's language.
 */
using Engine.Storage;

namespace Kestrum.TesterGui;

/// <summary>A tester's small choice, kept as invariant text among the preferences. It reads them only when it is made.</summary>
public class PrefsParam<T>
{
    private readonly string _key;
    private T _lastValue;

    public PrefsParam(string key, T defaultValue)
    {
        _key = GetKey(key);
        // The default goes in first, so it stays when the stored text can't be parsed.
        _lastValue = defaultValue;
        try
        {
            _lastValue = HasValue ? ReadValue() : defaultValue;
        }
        catch (Exception failure) when (failure is FormatException or InvalidCastException or OverflowException)
        {
            Log.ErrorFormat(
                "[TesterGUI:PrefsParam] Failed to parse stored value for key {0}={1} with exception '{2}'. " +
                "This issue should be transient - will dissapear when new values are serialized",
                _key, Preferences.GetString(_key), failure);
        }
    }

    /// <summary>Raised after a changed value was stored.</summary>
    public Action? onChanged { get; set; }

    public bool HasValue => Preferences.HasKey(_key);

    public T Value
    {
        get => _lastValue;
        set
        {
            // Assigning the current value does nothing, so a default set again isn't stored and
            // HasValue stays false. A null current value doesn't count as equal, so even null is
            // then saved.
            if (_lastValue?.Equals(value) != true)
            {
                SaveValue(value);
                onChanged?.Invoke();
            }
        }
    }

    /// <summary>
    /// The prefix is part of the stored key; changing it loses the choices already saved.
    /// </summary>
    public string GetKey(string key) => "TesterGuiPrefs_" + key;

    public T ReadValue() => (T)Convert.ChangeType(Preferences.GetString(_key), typeof(T), CultureInfo.InvariantCulture);

    /// <summary>
    /// An override has to call this one, since _lastValue is private and Value would otherwise go
    /// on returning the old value.
    /// </summary>
    protected virtual void SaveValue(T newValue)
    {
        _lastValue = newValue;
        Preferences.SetString(_key, Convert.ToString(newValue, CultureInfo.InvariantCulture));
        Preferences.Flush();
    }
}

public sealed class BoolParam(string key, bool defaultValue = false) : PrefsParam<bool>(key, defaultValue);

public sealed class FloatParam(string key, float defaultValue = 0f) : PrefsParam<float>(key, defaultValue);

public sealed class StringParam(string key, string? defaultValue = null) : PrefsParam<string?>(key, defaultValue);
