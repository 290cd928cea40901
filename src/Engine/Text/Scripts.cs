using System.Text;
using HarfBuzzSharp;

namespace Engine.Text;

/// <summary>What the layout asks about writing systems.</summary>
internal static class Scripts
{
    private const char FirstRightToLeft = '\u0590';

    /// <summary>The script of a cluster; <see cref="Script.Common"/> for digits, signs and emoji, which go with their neighbours.</summary>
    public static Script Of(ReadOnlySpan<char> cluster)
    {
        if (char.IsAscii(cluster[0]))
        {
            return char.IsAsciiLetter(cluster[0]) ? Script.Latin : Script.Common;
        }

        Rune.DecodeFromUtf16(cluster, out var first, out _);
        var script = UnicodeFunctions.Default.GetScript(first.Value);
        return script == Script.Inherited || script == Script.Unknown ? Script.Common : script;
    }

    /// <summary>Scripts whose letters join or stack: they take no letter spacing and need taller lines.</summary>
    public static bool IsJoinedOrStacked(Script script) => script == Script.Arabic || script == Script.Devanagari || script == Script.Thai;

    /// <summary>Whether any character may run right to left, and whether most letters do.</summary>
    public static (bool Any, bool Most) RightToLeftIn(ReadOnlySpan<char> paragraph)
    {
        if (!paragraph.HoldsRange(FirstRightToLeft, char.MaxValue))
        {
            return (false, false);
        }

        var any = false;
        var balance = 0;
        foreach (var rune in paragraph.EnumerateRunes())
        {
            var turned = rune.Value is (>= FirstRightToLeft and <= 0x08FF) or (>= 0xFB1D and <= 0xFDFF) or (>= 0xFE70 and <= 0xFEFC)
                or (>= 0x10800 and <= 0x10FFF) or (>= 0x1E800 and <= 0x1EFFF);
            any |= turned || rune.Value is 0x200F or 0x202B or 0x202E or 0x2067;
            balance += !Rune.IsLetter(rune) ? 0 : turned ? 1 : -1;
        }

        return (any, balance > 0);
    }

    /// <summary>Joiners, direction marks, variation selectors and tags: they steer the shaper and need no glyph.</summary>
    public static bool IsInvisible(int character) => character is < 0x20 or 0xAD or 0x34F or 0x61C or (>= 0x200B and <= 0x200F)
        or (>= 0x202A and <= 0x202E) or (>= 0x2060 and <= 0x206F) or (>= 0xFE00 and <= 0xFE0F) or 0xFEFF or (>= 0xE0000 and <= 0xE0FFF);
}
