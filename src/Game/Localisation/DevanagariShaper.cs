/*
 * Turns Devanagari from logical into visual order, for drawing that takes characters one after the
 * other. Reorder first asks NeedsReorder and hands back its argument when nothing moves. Otherwise
 * it walks the string, and AppendSyllable takes one syllable at a time and reports its length. A
 * syllable is a consonant cluster, then its vowel signs, then its modifiers, and each part is
 * found from where the one before it ends.
 */
using System.Diagnostics.CodeAnalysis;
using System.Text;

namespace Game.Localisation;

/// <summary>Puts Hindi syllables into visual order: the vowel sign I before its consonants, and a reph behind them.</summary>
public static class DevanagariShaper
{
    private const char Ra = '\u0930';
    private const char Nukta = '\u093C';
    private const char SignI = '\u093F';
    private const char Virama = '\u094D';
    private const char NonJoiner = '\u200C';
    private const char Joiner = '\u200D';

    public static bool HasDevanagari(ReadOnlySpan<char> s) => s.HoldsRange('\u0900', '\u097F');

    public static bool IsConsonant(char c) =>
        c is (>= '\u0915' and <= '\u0939') or (>= '\u0958' and <= '\u095F') or (>= '\u0978' and <= '\u097F');

    public static bool IsMatra(char c) => c is '\u093A' or '\u093B' or (>= '\u093E' and <= '\u094C') or '\u094E' or '\u094F'
        or (>= '\u0955' and <= '\u0957') or '\u0962' or '\u0963';

    public static bool IsSyllableModifier(char c) => c is >= '\u0900' and <= '\u0903';

    /// <summary>
    /// A null string gives false, because no index is less than a null length.
    /// </summary>
    public static bool NeedsReorder([NotNullWhen(true)] string? s)
    {
        for (var i = 0; i < s?.Length; i++)
        {
            if (s[i] == SignI || StartsWithReph(s.AsSpan(i)))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>The very same string when nothing has to move. A new one notes its origin, which is what a label shapes.</summary>
    [return: NotNullIfNotNull(nameof(s))]
    public static string? Reorder(string? s, StringBuilder? scratch)
    {
        if (!NeedsReorder(s))
        {
            return s;
        }

        // A scratch builder that is passed in loses its content; without one, a new builder is
        // made.
        scratch = scratch?.Clear() ?? new StringBuilder(s.Length);
        for (var at = 0; at < s.Length;)
        {
            at += AppendSyllable(s.AsSpan(at), scratch);
        }

        var ordered = scratch.ToString();
        TextOrigin.Note(ordered, s);
        return ordered;
    }

    /// <returns>How many units it has taken.</returns>
    private static int AppendSyllable(ReadOnlySpan<char> s, StringBuilder output)
    {
        if (!IsConsonant(s[0]))
        {
            output.Append(s[0]);
            return 1;
        }

        var clusterEnd = ClusterLength(s);
        var signsEnd = Skip(s, clusterEnd, IsMatra);
        var end = Skip(s, signsEnd, IsSyllableModifier);
        var signs = s[clusterEnd..signsEnd];
        // For 0930 094D 0915 093F the cluster is three units long and the reph its first two. The
        // output is 093F 0915 0930 094D.
        var reph = StartsWithReph(s) ? s[..2] : [];
        output.Append(SignI, signs.Contains(SignI) ? 1 : 0).Append(s[reph.Length..clusterEnd]);
        foreach (var sign in signs)
        {
            output.Append(sign, sign == SignI ? 0 : 1);
        }

        // The reph stands behind the vowel signs but before the modifiers.
        output.Append(reph).Append(s[signsEnd..end]);
        return end;
    }

    /// <summary>Consonants tied together by viramas. A virama that ties nothing still belongs to them, with its joiner.</summary>
    private static int ClusterLength(ReadOnlySpan<char> s)
    {
        for (var end = 1; ; end++)
        {
            // A nukta belongs to the consonant before it; left out, it would hide the virama that
            // follows and cut the cluster short.
            end += s[end..] is [Nukta, ..] ? 1 : 0;
            if (s[end..] is not [Virama, ..])
            {
                return end;
            }

            // Now the end is just behind the virama and its joiner. If a consonant stands there,
            // the loop's own step passes it: 0915 094D 0937 gives 3, and 0924 094D at the end of
            // the text gives 2.
            end += s[end..] is [_, Joiner or NonJoiner, ..] ? 2 : 1;
            if (end == s.Length || !IsConsonant(s[end]))
            {
                return end;
            }
        }
    }

    /// <summary>
    /// A joiner after the virama is no consonant, so such a Ra stays in its place.
    /// </summary>
    private static bool StartsWithReph(ReadOnlySpan<char> s) => s is [Ra, Virama, var next, ..] && IsConsonant(next);

    private static int Skip(ReadOnlySpan<char> s, int at, Func<char, bool> belongs)
    {
        while (at < s.Length && belongs(s[at]))
        {
            at++;
        }

        return at;
    }
}
