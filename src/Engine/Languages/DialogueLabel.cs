using Engine.Text;

namespace Engine.Languages;

/// <summary>The text tables as the dialogue engine sees them: in its own language, with one table that all its labels share.</summary>
public static class DialogueTexts
{
    public const string SharedTable = "Dialogue";

    internal static event Action? LanguageChanged
    {
        add => Session.State<State>().Changed += value;
        remove => Session.State<State>().Changed -= value;
    }

    /// <summary>A locale code in any case. Setting the dialogue's language sets this too; a language without texts shows English.</summary>
    public static string Language
    {
        get => Session.State<State>().Language;
        set
        {
            var state = Session.State<State>();
            if (state.Language != value)
            {
                state.Language = value;
                state.Changed?.Invoke();
            }
        }
    }

    internal static string Code => Locales.Find(Language)?.Code ?? Locales.English;

    internal static string? Find(string table, string key) => StringTables.Find(table, key, Code)?.Text;

    private sealed class State
    {
        public string Language = "";
        public Action? Changed;
    }
}

/// <summary>Shows a key of its own table, or else of the shared one, in its object's label. An unknown key shows as it is.</summary>
public sealed class DialogueLabel : Component
{
    public string Table { get; set; } = "";

    /// <summary>Documents write <see cref="Text"/> instead, which the content build checks.</summary>
    public string Key
    {
        get;
        set
        {
            field = value;
            Rewrite();
        }
    } = "";

    /// <summary>Short for documents: the table and the key.</summary>
    public LocalisedText Text { set => (Table, Key) = (value.Table, value.Key); }

    public bool Has(string key) => StringTables.Has(Table, key) || StringTables.Has(DialogueTexts.SharedTable, key);

    public void Rewrite()
    {
        if (IsLive && Key is not "" && Owner.Get<Label>() is { } label)
        {
            var code = DialogueTexts.Code;
            var found = StringTables.Find(Table, Key, code) ?? StringTables.Find(DialogueTexts.SharedTable, Key, code);
            label.Culture = found?.Culture;
            label.Text = found?.Text ?? Key;
        }
    }

    protected internal override void OnEnabled()
    {
        DialogueTexts.LanguageChanged += Rewrite;
        Rewrite();
    }

    protected internal override void OnDisabled() => DialogueTexts.LanguageChanged -= Rewrite;
}
