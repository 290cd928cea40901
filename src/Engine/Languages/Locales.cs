using Engine.Text;

namespace Engine.Languages;

/// <summary>The available languages and the selected one. The start-up selectors run when it is first asked for.</summary>
public static class Locales
{
    /// <summary>The language in which every text is written first, and in which a missing one shows.</summary>
    public const string English = "en";

    /// <summary>Not raised for the choice at start-up, nor when the selected language is selected again.</summary>
    public static event Action<Locale>? SelectedChanged
    {
        add => Current.Listeners += value;
        remove => Current.Listeners -= value;
    }

    /// <summary>Ends when the start-up language is chosen.</summary>
    public static Task Ready
    {
        get
        {
            Current.Start();
            return Task.CompletedTask;
        }
    }

    public static LanguageSettings Settings => Current.Settings;

    public static IReadOnlyList<Locale> Available => Settings.Locales;

    /// <summary>Setting it stores nothing; that is up to whoever lets the player choose.</summary>
    public static Locale Selected
    {
        get => Current.Start();
        set
        {
            var locale = Find(value.Code) ?? value;
            if (!string.Equals(locale.Code, Selected.Code, StringComparison.OrdinalIgnoreCase))
            {
                Current.Select(locale);
            }
        }
    }

    /// <summary>The language that texts come in: the selected one, but English for as long as no font has its letters.</summary>
    public static Locale Shown => Current.Shown;

    private static State Current => Session.State<State>();

    /// <summary>To be called after fonts were added. If the selected language can be read now, the listeners hear of it again.</summary>
    public static void CheckFonts()
    {
        if (Shown != Selected && CanBeRead(Selected))
        {
            Current.Select(Selected);
        }
    }

    /// <summary>The available locale with this code in any case.</summary>
    public static Locale? Find(string? code) => Find(Available, code);

    internal static Locale? Find(IReadOnlyList<Locale> locales, string? code) =>
        locales.FirstOrDefault(locale => string.Equals(locale.Code, code, StringComparison.OrdinalIgnoreCase));

    private static bool CanBeRead(Locale locale) =>
        locale.Code == English
        || (Typography.Current.FindStyle(Typography.Current.DefaultStyle)?.Font?.HasAll(locale.Name + locale.Telltale) ?? true);

    private sealed class State
    {
        public Action<Locale>? Listeners;

        private Locale? _selected;
        private Locale? _shown;

        public Locale Shown => _shown ??= CanBeRead(Start()) ? Start() : Find(English) ?? Locale.Parse(English);

        public LanguageSettings Settings =>
            field ??= Assets.Load<LanguageSettings>(LanguageSettings.Location)
                ?? new LanguageSettings { Locales = [Locale.Parse(English)] };

        public Locale Start() => _selected ?? Choose();

        public void Select(Locale locale)
        {
            _selected = locale;
            _shown = null;
            foreach (var listener in Delegate.EnumerateInvocationList(Listeners))
            {
                // A listener that selects yet another language has told the rest already.
                if (_selected == locale)
                {
                    EngineLog.Guard(() => listener(locale));
                }
            }
        }

        private Locale Choose()
        {
            // Set first, for a selector that asks.
            _selected = Find(English) ?? Locale.Parse(English);
            Locale? chosen = null;
            foreach (var selector in Settings.StartupSelectors)
            {
                EngineLog.Guard(() => chosen ??= selector.GetStartupLocale(Settings.Locales));
            }

            _shown = null;
            return _selected = Find(chosen?.Code) ?? _selected;
        }
    }
}
