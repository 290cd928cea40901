namespace Game.Localisation;

/// <summary>Says under the language list how much of the game the chosen language has. In English it takes no room.</summary>
[Needs(typeof(RichLabel))]
public sealed class LanguageNote : Component
{
    public LocalisedText text = LocalisedText.Empty;

    protected override void OnWake()
    {
        Locales.SelectedChanged += Write;
        Write(Locales.Selected);
    }

    protected override void OnDestroyed() => Locales.SelectedChanged -= Write;

    private void Write(Locale locale)
    {
        Owner.Require<RichLabel>().Text = text.Get();
        Owner.SetActive(locale.Code != Locales.English);
    }
}
