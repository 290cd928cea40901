/*
 * Wraps one preferences entry: the getter reads and converts the stored text each time, and the
 * setter stores, flushes and then raises onChanged.
 */
using Engine.Storage;

namespace Kestrum.TesterGui;

/// <summary>A stored value that, unlike a <see cref="PrefsParam{T}"/>, goes to the preferences at every access and logs it.</summary>
public sealed class PrefsParamPrefs<T>(string key, T? defaultValue = default)
{
    private readonly string _key = "PrefsParam_" + key;
    private T? _value = defaultValue;

    public Action? onChanged { get; set; }

    public bool HasValue => Preferences.HasKey(_key);

    public bool IsSet => HasValue;

    public T? Value
    {
        get
        {
            // Without a stored entry, the value last held, or the default, is returned. Text that
            // doesn't convert throws to the caller.
            if (HasValue)
            {
                _value = (T)Convert.ChangeType(Preferences.GetString(_key), typeof(T), CultureInfo.CurrentCulture);
            }

            EngineLog.Info($"returning Value {_value}");
            return _value;
        }

        set
        {
            EngineLog.Info($"Writing {_key} = {value}");
            _value = value;
            Preferences.SetString(_key, value?.ToString());
            Preferences.Flush();
            // Raised even when the value is the same as before, as nothing is compared.
            onChanged?.Invoke();
        }
    }
}
