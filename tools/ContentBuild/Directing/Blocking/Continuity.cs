using ContentBuild.Story;

namespace ContentBuild.Directing.Blocking;

/// <summary>One line with all that its directions, and those before it, have set up.</summary>
internal sealed record BlockedLine(Beat Beat, Tableau Tableau, Business Business);

/// <summary>
/// Takes the blocking from line to line. A line goes on from the last one that every player who reads it has seen, so whatever an
/// answer or a line with a condition changes is undone where the branches meet.
/// </summary>
internal static class Continuity
{
    /// <summary>All lines that show something, in the order of the file.</summary>
    public static List<BlockedLine> Follow(Screenplay play, Blocker blocker, List<ScriptFault> faults)
    {
        var reachedWithout = play.Beats.ToDictionary(beat => beat, beat => play.Start.Reached(without: beat));
        var blocked = new Dictionary<Beat, BlockedLine>();
        return [.. play.Beats.Where(beat => !beat.IsSilent).Select(Block)];

        BlockedLine Block(Beat beat)
        {
            if (blocked.TryGetValue(beat, out var known))
            {
                return known;
            }

            // Of the lines that nobody gets past, the nearest cuts off the least.
            var before = play.Beats.Where(other => other != beat && !reachedWithout[other].Contains(beat))
                .MaxBy(other => reachedWithout[other].Count);
            var tableau = before is null ? new Tableau() : After(Block(before));
            var business = new Business();
            foreach (var direction in beat.Directions.OrderBy(direction => direction.Verb[0] == '['))
            {
                try
                {
                    tableau = blocker.Apply(direction, tableau, business);
                }
                catch (ScriptException failure)
                {
                    faults.Add(failure.Fault);
                }
            }

            return blocked[beat] = new BlockedLine(beat, tableau, business);
        }
    }

    private static Tableau After(BlockedLine line) =>
        line.Business.Walks.Where(walk => walk.Value.Leaves).Aggregate(line.Tableau, (sofar, walk) => sofar.Without(walk.Key));
}
