/*
 * Brings one label into the state that the language asks for: its direction, font, weight and
 * preprocessor, in that order. With rtl false the same steps run backwards, from notes that the
 * earlier call left in the shared state or in LanguageFontMap. Each step reports whether it
 * changed the label, and callers use the sum to decide on a new layout. Repeated calls are
 * expected, so a step that finds its work done must report false.
 */
namespace Game.Localisation;

// What happens to one label.
public static partial class RtlTextFixer
{
    private const string DirectionField = "m_isRightToLeft";

    public static void Apply(RichLabel? text) => Apply(text, ShouldApply);

    /// <summary>True when anything has changed.</summary>
    public static bool Apply(RichLabel? text, bool rtl)
    {
        if (text is null)
        {
            return false;
        }

        // An exempt label takes the same path as one in a left-to-right language, so changes made
        // before its exemption are undone.
        var shape = rtl && !IsExempt(text);
        var arabic = HoldsArabic(text.Characters);
        var direction = DirectionIsLocalized(text) ? LocalizedDirection(text, arabic) : shape && arabic;
        var changed = direction != text.RightToLeft;
        text.RightToLeft = direction;
        // The |= evaluates its right side even when changed is already true; a short-circuiting ||
        // would skip the remaining steps. A localized label gets the language's font even without
        // Arabic in it, so its Latin text matches its neighbours.
        changed |= shape && (arabic || ParticipatesInLocalization(text)) ? LanguageFontMap.Apply(text) : LanguageFontMap.Revert(text);
        changed |= shape ? ClearBold(text) : RestoreBold(text);
        changed |= SetPreprocessor(text, shape && direction);
        return changed;
    }

    /// <summary>
    /// The count is tested first so that no answers are cached while there are no roots. A cached
    /// answer stands until ExemptTree adds a root, even if the label is moved in the tree.
    /// </summary>
    public static bool IsExempt(RichLabel text) => Current.ExemptRoots.Count > 0 && Current.ExemptCache.Recall(
        text, static text => Current.ExemptRoots.Exists(root => root != null && text.Placement.IsWithin(root.Placement)));

    /// <summary>Whether a document sets the label's direction language by language.</summary>
    public static bool DirectionIsLocalized(RichLabel text) =>
        Current.DirectionOwnerCache.Recall(text, static text => text.Owner.Get<LocalisedObject>()?.Tracks(text, DirectionField) ?? false);

    public static bool ParticipatesInLocalization(RichLabel text) => Current.LocalizedObjectCache.Recall(
        text, static text => text.Owner.Components.Any(component => component is LocalisedObject or LocalisedLabel or DialogueLabel));

    /// <summary>As the document says, but a text without Arabic is not turned round.</summary>
    private static bool LocalizedDirection(RichLabel text, bool arabic)
    {
        if (text.RightToLeft && !arabic)
        {
            // The note is needed because the next call finds the label already turned to the left.
            // "123" in a right-to-left label adds it; when Arabic text follows, Remove succeeds
            // and the direction comes back.
            Current.ForcedLeftToRight.Add(text);
            return false;
        }

        return text.RightToLeft || (arabic && Current.ForcedLeftToRight.Remove(text));
    }

    private static bool ClearBold(RichLabel text)
    {
        if (!text.FontStyle.HasFlag(FontStyle.Bold))
        {
            return false;
        }

        // TryAdd keeps the first style noted, should bold be set again before RestoreBold has run.
        Current.OriginalStyles.TryAdd(text, text.FontStyle);
        text.FontStyle &= ~FontStyle.Bold;
        return true;
    }

    private static bool RestoreBold(RichLabel text)
    {
        // The note is used up even when the style already matches, and then nothing counts as
        // changed.
        if (!Current.OriginalStyles.Remove(text, out var style) || style == text.FontStyle)
        {
            return false;
        }

        text.FontStyle = style;
        return true;
    }

    /// <summary>Replaces any other, but removes only its own.</summary>
    private static bool SetPreprocessor(RichLabel text, bool wanted)
    {
        if (wanted == (text.Preprocessor == Current.Preprocessor))
        {
            return false;
        }

        text.Preprocessor = wanted ? Current.Preprocessor : null;
        return true;
    }
}
