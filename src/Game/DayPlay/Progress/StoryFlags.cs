using System.Text.Json;
using Game.Base.Saves;
using Game.DayPlay.Import;
using Game.DayPlay.Stats;
using Flags = System.Collections.Generic.Dictionary<string, double>;

namespace Game.DayPlay.Progress;

/// <summary>
/// The flags that answers set are dialogue variables, which nothing resets or saves. This saves, for each story, what each finished day
/// has changed. So a day always begins with what the days before it left: not with its own last run, nor with another story's.
/// </summary>
public sealed class StoryFlags : Component
{
    private const string Key = "STORY_FLAGS";

    /// <summary>Every number that is no stat and that the cast's database doesn't declare.</summary>
    private static string[] Names =>
        [.. Dialogue.Variables.NumberNames.Where(name => Counters.Find(name) == null && !IsDeclared(name))];

    /// <summary>The day is over. This replaces what an earlier run of it left; later days keep theirs.</summary>
    public void Keep(Rurav story, int day)
    {
        var days = Load(story);
        var morning = Morning(days, day);
        var changed = Names.ToDictionary(name => name, Dialogue.Variables.GetNumber).Except(morning);
        days[day] = new Flags(changed.Where(flag => double.IsFinite(flag.Value)));
        PlayerPrefsTracked.SetString(KeyOf(story), Json.Write(days.Where(kept => kept.Value is { Count: > 0 }).ToDictionary()));
    }

    public void Begin(Rurav story, int day)
    {
        Array.ForEach(Names, Dialogue.Variables.Remove);
        foreach (var (name, value) in Morning(Load(story), day))
        {
            Dialogue.Variables.Set(name, value);
        }
    }

    private static Flags Morning(Dictionary<int, Flags?> days, int day)
    {
        var flags = new Flags();
        foreach (var (name, value) in days.Where(kept => kept.Key < day).OrderBy(kept => kept.Key).SelectMany(kept => kept.Value ?? []))
        {
            flags[name] = value;
        }

        return flags;
    }

    /// <summary>A damaged record costs a few callbacks, never the day.</summary>
    private static Dictionary<int, Flags?> Load(Rurav story)
    {
        try
        {
            return PlayerPrefsTracked.GetString(KeyOf(story)) is { Length: > 0 } text ? Json.Read<Dictionary<int, Flags?>>(text) ?? [] : [];
        }
        catch (JsonException)
        {
            return [];
        }
    }

    private static string KeyOf(Rurav story) => RuravPlayerPrefs.GetRuravSpecificKey(Key, story);

    private static bool IsDeclared(string name) =>
        name == DialogueContract.DayVariable || (DialogueHost.Instance?.InitialDatabase.Alive()?.Variables.Has(name) ?? false);
}
