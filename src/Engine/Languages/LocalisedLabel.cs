using Engine.Text;

namespace Engine.Languages;

/// <summary>
/// Writes a table's text into its object's label when enabled, and again after each change. Switched off, it writes nothing.
/// </summary>
public sealed class LocalisedLabel : Component
{
    public LocalisedText Text
    {
        get;
        set
        {
            field = value;
            Rewrite();
        }
    } = LocalisedText.Empty;

    /// <summary>What fills {0}, {1} and so on.</summary>
    [NotAuthored]
    public object?[] Arguments
    {
        get;
        set
        {
            field = value;
            Rewrite();
        }
    } = [];

    /// <summary>Puts the text back after someone else wrote into the label.</summary>
    public void Rewrite()
    {
        if (IsLive && !Text.IsEmpty && Owner.Get<Label>() is { } label)
        {
            // English that stands in for a Turkish text must not get Turkish capitals.
            label.Culture = StringTables.Find(Text.Table, Text.Key, Locales.Shown.Code)?.Culture;
            label.Text = Text.Get(Arguments);
        }
    }

    protected internal override void OnEnabled()
    {
        Locales.SelectedChanged += OnLocaleChanged;
        Rewrite();
    }

    protected internal override void OnDisabled() => Locales.SelectedChanged -= OnLocaleChanged;

    private void OnLocaleChanged(Locale locale) => Rewrite();
}
