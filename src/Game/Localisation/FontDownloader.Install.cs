/*
 * Loads a language's font holders and puts their fonts behind the base fonts as fallbacks.
 * LoadAndApply gets the holders from LoadAsync and gives each to SetFallback, which pairs base and
 * language slots by place, adds the regular font to the project-wide list and has the text
 * rebuilt. A label counts as completed only after something was installed, and that is what ends
 * the retries. The fallbacks are shared by all languages, so the one applied last wins.
 */
using Game.Base.Device;

namespace Game.Localisation;

// Putting the bundle's fonts behind the base fonts.
public sealed partial class FontDownloader
{
    /// <summary>Never released: a language's fonts stay for the rest of the run.</summary>
    private readonly Dictionary<string, ContentHandle<IReadOnlyList<FontAssetsHolder>>> _loads = [];

    /// <summary>False when the holder has no regular font.</summary>
    public static bool AddToGlobalFallback(FontAssetsHolder language)
    {
        var fallbacks = Fonts.ProjectFallbacks ??= [];
        // A font that is already listed is not added twice, but the result is still true.
        if (language.regular is { } font && !fallbacks.Contains(font))
        {
            fallbacks.Add(font);
        }

        return language.regular != null;
    }

    public static void RebuildAllText()
    {
        // Inactive labels are included, so that a page opened later does not show text made
        // without the new fonts.
        var labels = Finder.All<RichLabel>(inactive: true);
        labels.ForEach(label => label.MarkDirty());
        EngineLog.Info(Invariant($"== Font fallback applied -- {labels.Count} text object(s) marked for regeneration =="));
        Locales.CheckFonts();
        RtlTextFixer.ApplyToAll();
    }

    /// <summary>False when nothing could be installed.</summary>
    public bool SetFallback(FontAssetsHolder? language)
    {
        if (language == null)
        {
            EngineLog.Warning("[Font] holder is null -- nothing to install.");
            return false;
        }

        // Without base fonts there are no pairs, and only the project-wide list can make this
        // succeed.
        var baseSlots = fontAssetsHolder?.GetArray() ?? [];
        var slots = language.GetArray();
        var installed = 0;
        // The map describes one language at a time, so the entries of the one before must go
        // first.
        LanguageFontMap.Clear();
        foreach (var (baseFont, helper) in baseSlots.Zip(slots))
        {
            // A pair with an empty side is passed over, and that base font keeps the fallbacks it
            // had.
            if (baseFont != null && helper != null)
            {
                // Replaces the helper of the language before. If two slots share a base font, the
                // later slot's helper stays, and both count as installed.
                baseFont.Fallbacks.Clear();
                baseFont.Fallbacks.Add(helper);
                LanguageFontMap.Register(baseFont, helper);
                installed++;
            }
        }

        LanguageFontMap.SetDefault(language.bold ?? language.regular);
        language.regular?.Bold ??= language.bold;
        var isGlobal = AddToGlobalFallback(language);
        var code = language.locale?.Code ?? "unknown";
        // Either way of installing is enough; this fails only when no slot was paired and there is
        // no regular font.
        if (installed == 0 && !isGlobal)
        {
            EngineLog.Error(Invariant($"[Font] '{code}' loaded but NOTHING was installed -- {baseSlots.Length} base slot(s) against ")
                + Invariant($"{slots.Length} language slot(s), regular={language.regular?.Name ?? "null"}. ")
                + "Text in this language would render as blank boxes, so this is treated as a failure.");
            return false;
        }

        var andList = isGlobal ? " plus the project-wide list" : "";
        EngineLog.Info(Invariant($"[Font] fallback installed on {installed} base font(s){andList}."));
        RebuildAllText();
        MemoryReport.Report($"font applied: {code}");
        return true;
    }

    private async Task LoadAndApply(string label)
    {
        if (await LoadAsync(label) is not { } holders)
        {
            return;
        }

        var any = false;
        foreach (var holder in holders)
        {
            EngineLog.Info("== Adding in fallBack ==");
            // Each holder is installed, even after one has succeeded, and one success is enough
            // for the label.
            any |= SetFallback(holder);
        }

        if (!any)
        {
            EngineLog.Warning(Invariant(
                $"[Font] '{label}' loaded {holders.Count} holder(s) but installed no fallback -- leaving it eligible for a retry."));
            return;
        }

        _completedLabels.Add(label);
        EngineLog.Info($"[Font] '{label}' is applied.");

        // A latecomer has just pushed aside the fonts of the language that the player went on to.
        if (label != _wanted && _completedLabels.Contains(_wanted))
        {
            // If "hi" lands after the player went on to "ja", "ja" is installed once more. That
            // inner call carries the wanted label itself, so it goes no deeper unless the wish
            // changes meanwhile.
            await LoadAndApply(_wanted);
        }
    }

    private async Task<IReadOnlyList<FontAssetsHolder>?> LoadAsync(string label)
    {
        EngineLog.Info($"== Loading From Addressable {label} ==");
        // Only a failed load is started anew. One that is running or done is used again, which
        // makes applying a completed language a second time cheap.
        if (!_loads.TryGetValue(label, out var load) || load.Status == ContentStatus.Failed)
        {
            _loads[label] = load = ContentSystem.LoadAll<FontAssetsHolder>(label);
        }

        try
        {
            // The time-out ends the waiting, not the load, whose handle stays in the dictionary.
            await load.Done.Within(LoadTimeoutSeconds);
        }
        catch (TimeoutException failure)
        {
            EngineLog.Warning(Invariant($"[Font] '{label}' did not finish loading within {LoadTimeoutSeconds:F0}s ")
                + $"({failure.GetType().Name}) -- carrying on without it. "
                + "The load keeps running; the next call for this label picks up the same operation.");
            return null;
        }

        EngineLog.Info($"== Loading Setting {load.Status} ==");
        if (load.Status == ContentStatus.Failed)
        {
            EngineLog.Warning($"[Font] '{label}' bundle load failed -- fallback not installed.\n{load.Error}");
        }

        return load.Result;
    }
}
