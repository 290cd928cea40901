using System.Globalization;

namespace Engine.Languages;

/// <summary>A language that the game can be played in. Documents name one by its code.</summary>
public sealed class Locale
{
    /// <summary>Such as "de", "fil-PH" or "zh-Hans".</summary>
    public string Code { get; set; } = "";

    /// <summary>What the language calls itself.</summary>
    public string Name { get => field ?? Culture.NativeName; set; }

    /// <summary>Letters that tell its own font from another's, where that could spell its <see cref="Name"/> but not its texts.</summary>
    public string Telltale { get; set; } = "";

    /// <summary>For capitals, and for numbers and dates that a player reads; the invariant one when the system lacks it.</summary>
    public CultureInfo Culture => field ??= FindCulture(Code);

    public bool IsRightToLeft => Culture.TextInfo.IsRightToLeft;

    /// <summary>A locale that carries only its code; <see cref="Locales.Find"/> gives the available one for it.</summary>
    public static Locale Parse(string code) => new() { Code = code };

    public override string ToString() => Code;

    private static CultureInfo FindCulture(string code)
    {
        try
        {
            return CultureInfo.GetCultureInfo(code);
        }
        catch (CultureNotFoundException)
        {
            return CultureInfo.InvariantCulture;
        }
    }
}
