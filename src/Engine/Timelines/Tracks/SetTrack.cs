namespace Engine.Timelines.Tracks;

/// <summary>
/// Shows one child of an object at a time: the place where the scene plays. Other tracks look for their marks there first.
/// </summary>
public sealed class SetTrack : CueTrack<SetTrack.Set>
{
    /// <summary>An object whose children are the people and props of all clips; those without an actor track here are hidden.</summary>
    public string Cast { get; set; } = "";

    protected internal override int Order => -20;

    protected internal override TrackMixer? CreateMixer(Staging stage)
    {
        if (stage.Find<Placement>(Of).Alive() is not { } sets)
        {
            return null;
        }

        foreach (var cue in Sorted<Set>())
        {
            if (sets.Find(cue.Name).Alive() is { } set)
            {
                stage.AddSet(cue.At, set.Owner);
            }
            else
            {
                stage.Report($"\"{Of}\" holds no set \"{cue.Name}\".");
            }
        }

        return new Changer(stage, sets, Cast is "" ? null : stage.Find<Placement>(Cast));
    }

    public sealed class Set : Cue
    {
        public string Name { get; set; } = "";
    }

    private sealed class Changer(Staging stage, Placement sets, Placement? cast) : TrackMixer
    {
        protected internal override void OnCreated()
        {
            foreach (var member in cast.Alive()?.Children.ToArray() ?? [])
            {
                if (!stage.Routes.Exists(route => route.Placement == member))
                {
                    member.Owner.ActiveSelf = false;
                }
            }
        }

        protected internal override void Evaluate(in TimelineFrame frame)
        {
            var current = stage.SetAt(frame.Time);

            // The old set goes first, so that whatever the new one claims on waking stays its own.
            for (var i = 0; i < sets.Children.Count; i++)
            {
                if (sets.Children[i].Owner != current)
                {
                    sets.Children[i].Owner.ActiveSelf = false;
                }
            }

            current.Alive()?.SetActive(true);
        }
    }
}
