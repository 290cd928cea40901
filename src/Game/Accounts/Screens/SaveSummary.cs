using Game.Accounts.CloudSave;
using Game.Base.Extensions;
using Game.Base.Saves;
using Game.DayPlay.Runner;
using Game.DayPlay.Stats;
using Game.Shell;
using Save = System.Collections.Generic.IReadOnlyDictionary<string, string>;

namespace Game.Accounts.Screens;

/// <summary>A save as the player is shown it. <paramref name="AheadIn"/> names the stories in which it is further than the other.</summary>
public sealed record SaveSummary(string Story, string Day, string Gems, string SkipTokens, string AheadIn)
{
    private const string LastChosenKey = "LAST_CHOSEN_RURAV";
    private const string DayLabelKey = "current_s_day";
    private const string Local = "local";

    private static readonly LocalisedText PlainDay = new("Account", "day");

    public static SaveSummary OfDevice(Save save, Save other) => Of(save, other, Local);

    public static SaveSummary OfCloud(Save save, Save other) => Of(save, other, "server");

    /// <summary>The story that the player chose last, else the selected one.</summary>
    public static Rurav ResolveSaveRurav(Save save) =>
        Read(save, LastChosenKey).ToEnumOrDefault(Rurav.None) is not Rurav.None and var chosen ? chosen : SelectedIn(save);

    private static SaveSummary Of(Save save, Save other, string source)
    {
        var story = ResolveSaveRurav(save);

        // A story that was only opened stands at day 1, which is nothing to tell the player.
        var leads = CloudSaveCompare.StoriesAhead(save, other).Where(ahead => CloudSaveCompare.Furthest(save, ahead) > 1);
        return new SaveSummary(
            NameOf(story),
            GetDayProgressText(save, story, source),
            Invariant($"{CloudSaveCompare.Gems(save)}"),
            Invariant($"{CloudSaveCompare.ReadInt(save, StatId.SkipTokens)}"),
            string.Join(", ", leads.Select(NameOf)));
    }

    private static string GetDayProgressText(Save save, Rurav story, string source)
    {
        var label = Read(save, RuravPlayerPrefs.GetRuravSpecificKey(DayLabelKey, story));
        label = string.IsNullOrWhiteSpace(label) && story == SelectedIn(save) ? Read(save, DayLabelKey) : label;
        var day = CloudSaveCompare.ReadInt(save, RuravPlayerPrefs.GetRuravSpecificKey(SaveKey.CurrentDay, story));

        // All stories write the plain label, so for the main story it may be another story's.
        if (!string.IsNullOrWhiteSpace(label) && (story == SelectedIn(save) || !story.IsMain()))
        {
            return InOwnWords(label, story, day);
        }

        if (day < 1 && source != Local)
        {
            EngineLog.Routine(LogKind.Warning, $"[Conflict] No {source} day for {story} — showing empty");
            return "";
        }

        day = Math.Max(day, 1);
        if (TitleOf(story, day) is { Length: > 0 } title)
        {
            return title;
        }

        EngineLog.Routine(LogKind.Warning, Invariant($"[Conflict] No saved {source} day label for {story} — showing plain day {day}"));
        return PlainDay.Get(day);
    }

    /// <summary>Known only for the story that is being played.</summary>
    private static string? TitleOf(Rurav story, int day) =>
        ScriptRegistry.Instance?.ruravSelection.selectedRurav == story ? LevelManager.Instance?.GetDayLocalize(day - 1) : null;

    /// <summary>A saved label is in the language of its day. Where this game has words for the same figures, it uses its own.</summary>
    private static string InOwnWords(string label, Rurav story, int day) =>
        Array.Find([TitleOf(story, Math.Max(day, 1)), PlainDay.Get(day)], own => FiguresOf(own) == FiguresOf(label))
            is { Length: > 0 } words ? words : RichText.Escape(label);

    private static string FiguresOf(string? text) => string.Concat((text ?? "").Where(char.IsAsciiDigit));

    private static Rurav SelectedIn(Save save) => Read(save, SaveKey.SelectedRurav).ToEnumOrDefault(Rurav.Marvane).OrMain();

    private static string? Read(Save save, string key) => PlayerPrefsTracked.StripTypePrefix(save.GetValueOrDefault(key));

    /// <summary>As the list of stories names it.</summary>
    private static string NameOf(Rurav story) =>
        ScriptRegistry.Instance?.ruravSelection.GetRuravDetails(story)?.ruravTitle_localized.Get() ?? story.ToStringValue();
}
