/*
 * Looks for Devanagari, Japanese and Cyrillic characters in a text and loads a font pack for each
 * script it finds. EnsureFor picks the labels, Load starts the loading, and Install runs on
 * completion: it adds the pack's regular fonts to the project's fallback list and tells the
 * subscribers of Installed if that list grew. The requested labels and the subscribers live in the
 * session's Packs, while the fallback list belongs to Fonts.
 */
using Game.Localisation;

namespace Game.Companion.Typing;

/// <summary>Fetches a script's font when a text of the chat first needs it. Each is asked for once a run, and then stays.</summary>
public static class AumiScriptFonts
{
    public static event Action? Installed
    {
        add => Session.State<Packs>().Installed += value;
        remove => Session.State<Packs>().Installed -= value;
    }

    public static IReadOnlyCollection<string> Requested => Session.State<Packs>().Requested;

    public static void EnsureFor(string? text)
    {
        // A null text becomes an empty span, so nothing is loaded for it.
        var units = text.AsSpan();
        if (units.ContainsAnyInRange('\u0900', '\u097F'))
        {
            Load("hi");
        }

        // Half-width katakana, then hiragana with katakana, then Han characters. One Han character
        // is enough, such as U+65E5.
        if (units.ContainsAnyInRange('\uFF66', '\uFF9F')
            || units.ContainsAnyInRange('\u3040', '\u30FF')
            || units.ContainsAnyInRange('\u4E00', '\u9FFF'))
        {
            Load("ja");
        }

        if (units.ContainsAnyInRange('\u0400', '\u04FF'))
        {
            Load("ru");
        }
    }

    public static void Load(string label)
    {
        // The label is added before the load starts, so calls made during the load stop here, and
        // so do calls after a failed one.
        if (!Session.State<Packs>().Requested.Add(label))
        {
            return;
        }

        try
        {
            ContentSystem.LoadAll<FontAssetsHolder>(label).Completed += pack => Install(label, pack);
        }
        catch (InvalidOperationException failure)
        {
            EngineLog.Warning($"[AumiChat] font pack '{label}' could not start loading: {failure.Message}");
        }
    }

    /// <summary>Behind all others, so that the font of the player's language keeps its letters.</summary>
    public static bool AddFallback(Font? font)
    {
        var fallbacks = Fonts.ProjectFallbacks ??= [];
        if (font == null || fallbacks.Contains(font))
        {
            return false;
        }

        fallbacks.Add(font);
        return true;
    }

    private static void Install(string label, ContentHandle<IReadOnlyList<FontAssetsHolder>> pack)
    {
        if (pack.Result is not { Count: > 0 } holders)
        {
            EngineLog.Warning($"[AumiChat] font pack '{label}' did not load -- {pack.Error?.Message}");
            return;
        }

        var isNew = false;
        foreach (var holder in holders)
        {
            // The |= operator still calls AddFallback once isNew is true, so no later font of the
            // pack is skipped. A holder that is gone gives null, which AddFallback turns down.
            isNew |= AddFallback(holder.Alive()?.regular);
        }

        if (isNew)
        {
            EngineLog.GuardEach(Session.State<Packs>().Installed);
        }
    }

    private sealed class Packs
    {
        public Action? Installed;

        public HashSet<string> Requested { get; } = [];
    }
}
