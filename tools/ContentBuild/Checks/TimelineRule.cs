using Engine.Timelines;

namespace ContentBuild.Checks;

/// <summary>Every timeline that a document holds must find its marks, clips, fields and methods from a director of that document.</summary>
public sealed class TimelineRule : DocumentRule
{
    public override void Check(CheckedDocument document)
    {
        var directors = document.All<TimelineDirector>().ToList();
        foreach (var (holder, timeline) in document.Values<TimelineAsset>().ToList())
        {
            // Who plays a timeline from a list of clips is decided by code, so the director that fits best is taken.
            var problems = (holder is TimelineDirector own ? [own] : directors)
                .Select(director => director.BindsLate ? [] : director.Check(timeline))
                .MinBy(found => found.Count);
            foreach (var problem in problems ?? [])
            {
                document.Report(holder, $"{(timeline.Address is "" ? "Its timeline" : timeline.Address)}: {problem}");
            }
        }
    }
}
