/*
 * Builds a displayed text from one entry, a service key or a raw string, and from parameters that
 * are entries themselves. The setters go through Change, which marks the text dirty and recomputes
 * it at once unless a batch is open. Recompute works only on a dirty text, stores the result and
 * raises ValueUpdated. Code that alters the public entry or the parameter list directly has to
 * call MarkDirty, or Value keeps its cached string.
 */
namespace Kestrum.Localization;

/// <summary>A key of the localisation service, or a raw text. Without that service a key shows as itself.</summary>
public sealed class LocalizedEntry
{
    public bool isValueLocalizedStringKey;
    public string localizedStringKey = "";
    public string rawString = "";

    public string Value => GetTranslatedString();

    public string GetTranslatedString(params object?[] parameters)
    {
        if (isValueLocalizedStringKey)
        {
            return Core.GetService<ILocalizationService>()?.GetString(localizedStringKey, parameters) ?? localizedStringKey;
        }

        // Without parameters the raw text skips string.Format, so braces in it survive; with them,
        // "{0} of {1}" and the values 2 and 5 give "2 of 5".
        return parameters.Length == 0 ? rawString : string.Format(CultureInfo.CurrentCulture, rawString, parameters);
    }
}

/// <summary>An entry with its parameters, put together again after each change.</summary>
public class LocalizedText
{
    public LocalizedEntry localizedEntry = new();
    public List<LocalizedEntry> localizedTextParams = [];

    private readonly Semaphore _batchEdit = new();
    private bool _isDirty = true;
    private string _value = "";

    public event Action? BecameDirty;

    public event Action? ValueUpdated;

    public string Value
    {
        get
        {
            // A read brings the text up to date even inside a batch, and so can raise
            // ValueUpdated.
            Recompute();
            return _value;
        }
    }

    public void SetKey(string? key) => Change(localizedEntry, key, isKey: true);

    public void SetText(string? text) => Change(localizedEntry, text, isKey: false);

    /// <summary>Missing parameters before the index are added empty.</summary>
    public void SetParameter(int index, string? text, bool isKey = false)
    {
        if (index < 0)
        {
            Exceptions.Throw(new ArgumentException("Index has to be greater than 0"));
            return;
        }

        while (localizedTextParams.Count <= index)
        {
            localizedTextParams.Add(new LocalizedEntry());
        }

        Change(localizedTextParams[index], text, isKey);
    }

    public void MarkDirty()
    {
        _isDirty = true;
        BecameDirty?.Invoke();
        RecomputeUnlessBatched();
    }

    /// <summary>Changes wait for the matching <see cref="EndBatchEdit"/>.</summary>
    public void BeginBatchEdit() => _batchEdit.Raise();

    public void EndBatchEdit()
    {
        _batchEdit.Release();
        // Several changes in a batch raise BecameDirty each time but ValueUpdated once, here.
        RecomputeUnlessBatched();
    }

    private void Change(LocalizedEntry entry, string? text, bool isKey)
    {
        if (text is null)
        {
            Log.WarningFormat("Setting null reference as a {0}. Make sure this was intended!", isKey ? "key" : "text");
        }

        // The entry keeps the string of the other kind; the flag alone decides which one is read.
        entry.isValueLocalizedStringKey = isKey;
        (isKey ? ref entry.localizedStringKey : ref entry.rawString) = text ?? "";
        MarkDirty();
    }

    private void RecomputeUnlessBatched()
    {
        if (_batchEdit.IsUnlocked)
        {
            Recompute();
        }
    }

    private void Recompute()
    {
        if (_isDirty)
        {
            _value = localizedEntry.GetTranslatedString([.. localizedTextParams.Select(parameter => parameter.Value)]);
            // Cleared before the event, so that a handler which reads Value gets the stored string
            // instead of recomputing without end.
            _isDirty = false;
            ValueUpdated?.Invoke();
        }
    }
}

public static class LocalizationCommands
{
    public static void SetActiveLanguage(string language) => Core.Localization?.SetActiveLanguage(language);
}

/// <summary>The older name of <see cref="LocalizationCommands"/>.</summary>
public static class LocaleCommands
{
    public static void SetActiveLanguage(string language) => LocalizationCommands.SetActiveLanguage(language);
}
