using System.Text;
using static Game.DayPlay.Import.EntryFields;

namespace ContentBuild.Story;

/// <summary>Adds what no author should have to think of: ids, choice numbers, voice keys, progress points.</summary>
internal static class Dressing
{
    /// <summary>The call that makes the continue button tappable.</summary>
    public const string ReadOn = "CutScene_hideEllipsis";

    private const int FirstMadeId = 1_000_000;

    public static void Apply(Screenplay play, StoryContract contract)
    {
        GiveIds(play);
        NumberChoices(play);
        var start = play.Start;
        var scene = contract.Targets["scene"];
        foreach (var beat in play.Beats)
        {
            if (beat.HasVoice)
            {
                beat.Fields[VoiceKey] = $"VO/{play.Name}/{beat.Id}";
            }

            // One progress point for each text bubble that every player sees: the day's bar ends exactly full.
            if (!beat.IsSilent && !beat.Fields.ContainsKey(Picture) && !beat.Fields.ContainsKey(DayNumber)
                && !start.CanEndDay(without: beat))
            {
                beat.Fields[Progress] = "1";
            }

            // Analytics numbers those bubbles, to show how far into the day players get.
            if (beat == start)
            {
                beat.Calls.Add(new StageCall(scene.Type, scene.Object, "ResetAnalyticsCounter"));
            }
            else if (beat.Fields.ContainsKey(Progress))
            {
                beat.Scripts.Add("DayEvents()");
            }

            // Whatever a clip, a hook or a handler did to the continue button: here the player may read on.
            if (beat.IsAnswer || beat.Calls.Count > 0 || beat.Id < FirstMadeId
                || beat.Script.Contains("PlayClip", StringComparison.Ordinal))
            {
                beat.Calls.Add(new StageCall(scene.Type, scene.Object, ReadOn));
            }
        }
    }

    private static void GiveIds(Screenplay play)
    {
        var repeats = new Dictionary<string, int>();
        var taken = new HashSet<int>();
        foreach (var beat in play.Beats)
        {
            var repeat = repeats[beat.Key] = repeats.GetValueOrDefault(beat.Key) + 1;
            if (!taken.Add(beat.Id ??= StableId(repeat == 1 ? beat.Key : $"{beat.Key}#{repeat}")))
            {
                throw new ScriptException(beat.Line, "change a word: two lines got one id");
            }
        }
    }

    /// <summary>FNV-1a over the text: seven digits, the same wherever the line stands. Recordings and translations hang on it.</summary>
    private static int StableId(string key)
    {
        var hash = Encoding.UTF8.GetBytes(key).Aggregate(2166136261, (value, next) => unchecked((value ^ next) * 16777619));
        return FirstMadeId + (int)(hash % 9_000_000);
    }

    private static void NumberChoices(Screenplay play)
    {
        foreach (var (menu, (prompt, answers)) in play.Menus.Index())
        {
            var group = $"{menu + 1}";
            if (prompt.Fields.TryAdd(ChoiceStart, group))
            {
                prompt.Scripts.Add($"DayChoiceGroupStart(\"{group}\")");
            }

            foreach (var (index, answer) in answers.Index())
            {
                answer.Fields[ChoiceGroup] = group;
                answer.Fields[ChoiceIndex] = $"{index + 1}";
                answer.Fields[ChoiceEnd] = group;
                answer.Scripts.Add($"DayChoiceGroupEnd(\"{group}\")");
            }
        }
    }
}
