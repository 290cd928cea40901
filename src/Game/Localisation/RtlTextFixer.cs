/*
 * Keeps rich labels in step with the selected language on three occasions. A change of locale and
 * a loaded scene run ApplyToAll, which prunes the notes, writes the held texts and then visits the
 * labels; a regenerated label is handled alone, by the _rtl flag of the last full pass. Initialize
 * must run once to hook these events. None of them reports an installed font, so whoever installs
 * one has to call Refresh or ApplyToAll. Notes and caches live in the session's State, which the
 * whole partial class shares.
 */
namespace Game.Localisation;

/// <summary>
/// In a right-to-left language whose font is installed, turns every rich label round and puts it on that font; in any other, undoes
/// it all. After <see cref="Initialize"/> it follows languages, scenes and texts by itself.
/// </summary>
public static partial class RtlTextFixer
{
    private static readonly string[] RtlLanguages = ["ar", "he", "iw", "fa", "ur"];

    /// <summary>
    /// Both halves matter: with Arabic selected and no font registered this is false, and a full
    /// pass undoes instead of shaping.
    /// </summary>
    public static bool ShouldApply => IsRtl(Locales.Selected) && LanguageFontMap.Count > 0;

    private static bool IsWaitingForFont => IsRtl(Locales.Selected) && LanguageFontMap.Count == 0;

    private static State Current => Session.State<State>();

    public static void Initialize()
    {
        // A second subscription would handle each event twice.
        if (Current._hooked)
        {
            return;
        }

        Current._hooked = true;
        Locales.SelectedChanged += OnLocaleChanged;
        RichLabel.Regenerated += OnTextRegenerated;
        Scenes.Loaded += OnSceneLoaded;
        ApplyToAll();
    }

    /// <summary>
    /// Regions are ignored, so "ar-EG" counts as "ar"; no locale counts as left-to-right.
    /// </summary>
    public static bool IsRtl(Locale? locale) => locale is not null && RtlLanguages.Contains(BaseLanguage(locale.Code));

    /// <summary>"ar" for "AR-EG".</summary>
    public static string BaseLanguage(string? code) =>
        (code?.IndexOf('-', StringComparison.Ordinal) is > 0 and var hyphen ? code[..hyphen] : code ?? "").ToLowerInvariant();

    public static void Refresh() => ApplyToAll();

    public static void ApplyToAll()
    {
        var state = Current;
        // OnTextRegenerated goes by this stored answer until the next full pass.
        var rtl = state._rtl = ShouldApply;
        LanguageFontMap.Prune();
        PruneStyles();
        PruneExempt();

        // Until such a language is chosen there is nothing to do or to undo, and no start has to pay for the search.
        state.wasEverAsked |= IsRtl(Locales.Selected);
        // Once raised, the flag stays up: going from Arabic back to English needs the full pass to
        // undo the changes.
        if (!state.wasEverAsked)
        {
            return;
        }

        if (rtl)
        {
            // Held texts go in before the search below, so the same pass shapes them.
            FlushHeldText();
        }

        // Count is used for its side effect as well: it visits every label found, where Any would
        // stop at the first change.
        var changed = Finder.All<RichLabel>(inactive: true).Count(text => ApplyAndRebuild(text, rtl));
        if (IsWaitingForFont)
        {
            EngineLog.Info("[RTL] Right-to-left locale, but the language font is not installed yet -- leaving the text alone. "
                + "Shaping it now would hand Barlow a string of Arabic presentation forms it has no glyphs for, which is the boxes. "
                + "FontDownloader calls back here the moment the pack lands.");
        }

        if (changed > 0)
        {
            EngineLog.Info(Invariant(
                $"[RTL] {(rtl ? "Enabled" : "Disabled")} for '{Locales.Selected.Code}' -- {changed} text object(s) updated."));
        }
    }

    /// <summary>True when the caller must not write the value: it is written when the font lands.</summary>
    public static bool HoldUntilFontInstalled(Label? text, string value)
    {
        if (text is null)
        {
            return false;
        }

        // An earlier held value goes first, whatever the new one is. Otherwise the flush would
        // later write the old Arabic over a newer text. With the key gone, TryAdd succeeds, so a
        // waiting Arabic value gives true.
        Current.HeldText.Remove(text);
        return HoldsArabic(value) && IsWaitingForFont && Current.HeldText.TryAdd(text, value);
    }

    /// <summary>The labels below the root stay as they were authored.</summary>
    public static void ExemptTree(SceneObject? root)
    {
        if (root is not null && !Current.ExemptRoots.Contains(root))
        {
            Current.ExemptRoots.Add(root);
            // Labels below the new root may have been cached as not exempt, and later passes would
            // shape them again.
            Current.ExemptCache.Clear();
            root.AllInChildren<RichLabel>(inactive: true).ForEach(text => Apply(text, rtl: false));
        }
    }

    private static void OnLocaleChanged(Locale locale) => ApplyToAll();

    private static void OnSceneLoaded(Scene scene, SceneMode mode) => ApplyToAll();

    private static void OnTextRegenerated(RichLabel text)
    {
        var state = Current;
        // The rebuild in ApplyAndRebuild regenerates the label too; without this check the handler
        // could answer its own event.
        if (state._rebuilding)
        {
            return;
        }

        if (state._rtl)
        {
            // A new text may have gained or lost its Arabic, so the label is judged afresh.
            ApplyAndRebuild(text, rtl: true);
        }
        else if (text.RightToLeft || text.Preprocessor == state.Preprocessor)
        {
            Apply(text, rtl: false);
        }
    }

    private static bool ApplyAndRebuild(RichLabel text, bool rtl)
    {
        var changed = Apply(text, rtl);
        if (changed)
        {
            text.RebuildUnder(ref Current._rebuilding);
        }

        return changed;
    }

    private static void FlushHeldText()
    {
        foreach (var (text, value) in Current.HeldText)
        {
            // A label destroyed while its text was held is passed over, and its entry goes with
            // the rest.
            text.Alive()?.Text = value;
        }

        Current.HeldText.Clear();
    }

    private static void PruneStyles()
    {
        // Notes keyed by destroyed labels would otherwise pile up from scene to scene.
        Current.ForcedLeftToRight.RemoveWhere(text => text.IsDestroyed);
        Current.OriginalStyles.DropDestroyed();
    }

    private static void PruneExempt()
    {
        Current.ExemptRoots.RemoveAll(root => root.IsDestroyed);
        Current.LocalizedObjectCache.DropDestroyed();
        Current.ExemptCache.DropDestroyed();
        Current.DirectionOwnerCache.DropDestroyed();
    }

    private sealed class State
    {
        public readonly RtlPreprocessor Preprocessor = new();
        /// <summary>
        /// The style each label had before its bold was taken away.
        /// </summary>
        public readonly Dictionary<RichLabel, FontStyle> OriginalStyles = [];
        public readonly HashSet<RichLabel> ForcedLeftToRight = [];
        public readonly List<SceneObject> ExemptRoots = [];
        public readonly Dictionary<RichLabel, bool> ExemptCache = [];
        public readonly Dictionary<RichLabel, bool> LocalizedObjectCache = [];
        public readonly Dictionary<RichLabel, bool> DirectionOwnerCache = [];
        /// <summary>
        /// One value for each label, the latest, until the font is there.
        /// </summary>
        public readonly Dictionary<Label, string> HeldText = [];
        public readonly List<char> LegacyOutput = new(BufferCapacity);
        public readonly List<int> LegacyPlaces = new(BufferCapacity);
        public bool _hooked;
        public bool _rebuilding;
        public bool _rtl;
        public bool wasEverAsked;
    }
}
