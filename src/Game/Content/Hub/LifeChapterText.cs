using System.Collections.Frozen;
using System.Globalization;
using System.Text;
using Game.Base.Saves;
using Game.DayPlay.Days;

namespace Game.Content.Hub;

/// <summary>The texts of the list of stories: from the string table, else built in, else the key itself.</summary>
public static class LifeChapterText
{
    private const string Table = "LifeChaptersTable";
    private const char ShortI = '\u093F';
    private const char Nukta = '\u093C';
    private const char Virama = '\u094D';

    private static readonly FrozenDictionary<string, string> English = new Dictionary<string, string>
    {
        ["lc_title"] = "STORIES",
        ["lc_caption_early"] = "REGULAR PLAYER • EARLY GAME",
        ["lc_caption_complete"] = "MAIN RURAV COMPLETE",
        ["lc_title_vozaz_ezovi"] = "Dozave Vadir",
        ["lc_main_rurav_part2"] = "MAIN RURAV • PART 2",
        ["lc_explore_title"] = "EXPLORE JACK'S LIFE",
        ["lc_continue_level"] = "CONTINUE • LEVEL {0}",
        ["lc_continue_season_day"] = "CONTINUE • S{0} - DAY {1}",
        ["lc_start_rurav"] = "START RURAV",
        ["lc_play"] = "PLAY",
        ["lc_replay"] = "REPLAY",
        ["lc_completed"] = "Completed",
        ["lc_coming_soon"] = "COMING SOON",
        ["lc_new_content_soon"] = "NEW LEVELS SOON",
        ["lc_new"] = "NEW",
    }.ToFrozenDictionary();

    /// <summary>Without arguments, placeholders stay as they are written.</summary>
    public static string Get(string key, params ReadOnlySpan<object?> arguments)
    {
        if (new LocalisedText(Table, key).TryGet(out var translated, arguments) && translated is not "")
        {
            return translated;
        }

        var text = English.GetValueOrDefault(key, key);
        return arguments.IsEmpty ? text : string.Format(CultureInfo.InvariantCulture, text, arguments);
    }

    public static bool Has(string key) => StringTables.Has(Table, key);

    /// <summary>The layout is told the logical text, so that Hindi is ordered only once.</summary>
    public static void Set(Label? field, string value)
    {
        var ordered = HindiForDisplay(value);
        TextOrigin.Note(ordered, value);
        field.Alive()?.Text = ordered;
    }

    public static string WithSeason(RuravSeasonData? seasons, int day, string seasonKey, string levelKey) =>
        seasons?.ruravInfo.GetSeason(day) is { } season ? Get(seasonKey, season.listIndex, season.GetRelativeDay(day)) : Get(levelKey, day);

    public static string ContinueAt(RuravSeasonData? seasons, int day) =>
        WithSeason(seasons, day, "lc_continue_season_day", "lc_continue_level");

    /// <summary>None where the card uses the story's own title.</summary>
    public static string? CardTitle(Rurav rurav) => rurav == Rurav.Vozaz_Ezovi ? IfKnown("lc_title_vozaz_ezovi") : null;

    /// <summary>None where the card uses the story's own description.</summary>
    public static string? CardDescription(Rurav rurav, bool playable)
    {
        var key = rurav switch
        {
            Rurav.DadOravuz => "lc_desc_the_prison",
            Rurav.Vozaz_Ezovi => "lc_desc_vozaz_ezovi",
            _ => null,
        };
        return key is null ? null : (playable ? IfKnown(key + "_unlocked") : null) ?? IfKnown(key);
    }

    /// <summary>Moves each short-i sign in front of its cluster of consonants.</summary>
    public static string HindiForDisplay(string text)
    {
        if (!text.Contains(ShortI))
        {
            return text;
        }

        var ordered = new StringBuilder(text);
        for (var index = 1; index < ordered.Length; index++)
        {
            if (ordered[index] == ShortI && ConsonantBefore(ordered, index) is { } start)
            {
                while (start > 1 && ordered[start - 1] == Virama && ConsonantBefore(ordered, start - 1) is { } joined)
                {
                    start = joined;
                }

                ordered.Remove(index, 1).Insert(start, ShortI);
            }
        }

        return ordered.ToString();
    }

    public static bool IsDevanagariConsonant(char letter) =>
        letter is (>= '\u0915' and <= '\u0939') or (>= '\u0958' and <= '\u095F') or (>= '\u0978' and <= '\u097F');

    private static string? IfKnown(string key) => Has(key) ? Get(key) : null;

    /// <summary>Where the consonant stands that the sign at this index belongs to. A nukta may lie between them.</summary>
    private static int? ConsonantBefore(StringBuilder text, int sign)
    {
        var index = text[sign - 1] == Nukta ? sign - 2 : sign - 1;
        return index >= 0 && IsDevanagariConsonant(text[index]) ? index : null;
    }
}
