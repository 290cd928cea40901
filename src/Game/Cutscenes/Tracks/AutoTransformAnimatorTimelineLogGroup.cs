/*
 * Collects log lines per object in session state and writes them as one message when the group
 * ends. Begin opens a group under the object's instance id, Add appends to it, and End removes it
 * and logs it.
 */
using System.Text;

namespace Game.Cutscenes.Tracks;

/// <summary>Gathers the log lines about one object, to write them as one message.</summary>
public static class AutoTransformAnimatorTimelineLogGroup
{
    private const string Prefix = "[AutoTransformAnimatorTimeline]";

    private static Dictionary<int, StringBuilder> Sessions => Session.State<OpenGroups>().ById;

    /// <summary>
    /// Compares the bare reference, so a destroyed object still finds its group. Null shares id 0.
    /// </summary>
    public static int GetId(Thing? context) => ReferenceEquals(context, null) ? 0 : context.InstanceId;

    /// <summary>Replaces a group of that object that is still open.</summary>
    public static void Begin(Thing? context, string header) => Sessions[GetId(context)] = new StringBuilder().AppendLine(header);

    public static void Add(Thing? context, string line, bool fallbackIfNoSession)
    {
        if (Sessions.TryGetValue(GetId(context), out var group))
        {
            group.AppendLine(line);
        }
        else if (fallbackIfNoSession)
        {
            EngineLog.Info($"{Prefix} {line}");
        }
    }

    /// <summary>
    /// Without an open group, only the footer is logged.
    /// </summary>
    public static void End(Thing? context, string footer) =>
        EngineLog.Info(Sessions.Remove(GetId(context), out var group) ? $"{Prefix}\n{group.AppendLine(footer)}" : $"{Prefix} {footer}");

    private sealed class OpenGroups
    {
        public Dictionary<int, StringBuilder> ById { get; } = [];
    }
}
