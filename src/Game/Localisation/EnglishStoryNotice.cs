namespace Game.Localisation;

/// <summary>Tells the player, once for each language, that the story goes on in English. It takes no turn away from the day.</summary>
public sealed class EnglishStoryNotice : Component
{
    private const string ToldKey = "ToldThatStoryIsEnglish.";

    public required ContentRef<SceneObject> banner;

    private Conversation? _judged;

    protected override void OnWake() => Dialogue.AddScreen(this);

    protected override void OnEnabled() => Locales.SelectedChanged += OnLocaleChanged;

    protected override void OnDisabled() => Locales.SelectedChanged -= OnLocaleChanged;

    private void OnLocaleChanged(Locale locale) => _judged = null;

    private void OnConversationLine(DialogueLine line)
    {
        var day = Dialogue.Master.GetConversation(line.Entry.ConversationId);
        if (day == _judged || day is null || Locales.Shown.Code == Locales.English)
        {
            return;
        }

        _judged = day;
        var key = ToldKey + Locales.Shown.Code;
        if (Preferences.GetInt(key) == 0 && !LineTranslations.Covers(day))
        {
            Preferences.SetInt(key, 1);
            ContentSystem.Spawn(banner, Placement);
        }
    }
}

/// <summary>A banner that leaves by itself, or sooner when it is dismissed.</summary>
public sealed class PassingBanner : Component
{
    public float seconds = 12f;

    public void Dismiss() => Things.Destroy(Owner);

    protected override void OnFirstFrame() => Things.Destroy(Owner, seconds);
}
