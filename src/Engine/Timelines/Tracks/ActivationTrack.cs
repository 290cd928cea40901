namespace Engine.Timelines.Tracks;

/// <summary>Keeps an object switched on during some stretches, such as "2-5, 8-", and off at all other times.</summary>
public sealed class ActivationTrack : Track
{
    public List<Stretch> During { get; set; } = [];

    /// <summary>Puts the switch back when the run ends, instead of leaving it as it is then.</summary>
    public bool Restores { get; set; }

    public override float End => LastOf(During, static stretch => stretch.To ?? stretch.From);

    protected internal override int Order => -10;

    protected internal override TrackMixer? CreateMixer(Staging stage) =>
        stage.Find<SceneObject>(Of, During.FirstOrDefault().From).Alive() is { } item ? new Switch(this, item) : null;

    private sealed class Switch(ActivationTrack track, SceneObject item) : TrackMixer
    {
        private readonly bool _wasActive = item.ActiveSelf;

        protected internal override void Evaluate(in TimelineFrame frame)
        {
            var active = false;
            foreach (var stretch in track.During)
            {
                active |= frame.Time >= stretch.From && !(frame.Time >= stretch.To && stretch.To < Run.Duration);
            }

            item.Alive()?.SetActive(active);
        }

        protected internal override void OnRunStopped()
        {
            if (track.Restores && !item.IsMarked)
            {
                item.ActiveSelf = _wasActive;
            }
        }
    }
}

/// <summary>Seconds from and to, written "2-5", or "8-" for up to the end.</summary>
public readonly record struct Stretch(float From, float? To)
{
    public static Stretch Parse(string text) => text.Split('-', StringSplitOptions.TrimEntries) is [var from, var to]
        ? new Stretch(ValueText.Number(from), to is "" ? null : ValueText.Number(to))
        : throw new FormatException($"\"{text}\" is no stretch of time like 2-5 or 8-.");
}
