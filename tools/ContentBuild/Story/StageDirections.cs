/*
 * Checks lines that begin with @ and writes their effect into a beat. ScreenplayReader asks
 * StepHook whether a line is a beat of its own or belongs to the one above, and calls Apply, which
 * fills the beat's scripts, directions or calls. A clip or call that the contract does not list,
 * or an argument of the wrong kind, throws with the number of the line.
 */
using System.Globalization;

namespace ContentBuild.Story;

/// <summary>Turns the lines that begin with @ into scripts and calls, as far as the contract allows them.</summary>
internal sealed class StageDirections(Screenplay play, StoryContract contract)
{
    /// <summary>The hook of a direction that is a step of its own; none for one that belongs to the line above.</summary>
    public HookContract? StepHook(SourceLine line) =>
        line.Text.Split(' ') is ["@day", var name, ..] && play.Day.Hooks.GetValueOrDefault(name) is { IsStep: true } hook ? hook : null;

    public void Apply(SourceLine line, Beat beat)
    {
        var (kind, rest) = LineReader.Cut(line.Text[1..]);
        switch (kind)
        {
            case "lua":
                beat.Scripts.Add(rest);
                break;
            case "clip":
                beat.Scripts.Add(
                    play.Day.Clips.Contains(rest) ? $"PlayClip(\"{rest}\")" : throw line.Fault($"this day has no clip '{rest}'"));
                break;
            case var _ when Direction.OfLine(line) is { } direction:
                beat.Directions.Add(direction);
                break;
            default:
                var (method, argument) = LineReader.Cut(rest);
                var call = Find(kind, method) ?? throw line.Fault($"unknown stage direction '{line.Text}'");
                beat.Calls.Add(
                    Fits(call.Takes, argument) ? call with { Argument = argument } : throw line.Fault($"{method} takes {call.Takes}"));
                break;
        }
    }

    /// <summary>
    /// An unknown kind fits nothing. Infinity and NaN can be parsed as floats, so a test of their
    /// own refuses them.
    /// </summary>
    private static bool Fits(string takes, string argument) => takes switch
    {
        "none" => argument.Length == 0,
        "int" => int.TryParse(argument, CultureInfo.InvariantCulture, out _),
        "float" => float.TryParse(argument, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && float.IsFinite(number),
        "flag" => argument is "true" or "false",
        "text" => argument.Length > 0,
        _ => false,
    };

    private StageCall? Find(string kind, string method)
    {
        if (kind == "day")
        {
            // For the day "Story/DAY01" the object is "DAY01(Clone)"; the argument stays empty
            // until Apply fills it in.
            return play.Day.Hooks.TryGetValue(method, out var hook)
                ? new(play.Day.Handler, $"{play.Title}(Clone)", method, hook.Takes)
                : null;
        }

        return contract.Targets.TryGetValue(kind, out var target) && target.Methods.TryGetValue(method, out var takes)
            ? new(target.Type, target.Object, method, takes)
            : null;
    }
}
