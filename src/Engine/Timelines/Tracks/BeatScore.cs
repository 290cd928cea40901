/*
 * Turns the beats of a BeatTrack into sets, camera, sound, signal, actor and property tracks. The
 * constructor walks the stretches in order and shifts each cue from beat time to timeline time.
 * Actors share one track per name and changes one per object and field, so what a later beat adds
 * continues the same track. Property keys depend on those already added, so changes must arrive in
 * time order.
 */
namespace Engine.Timelines.Tracks;

/// <summary>Sorts the cues of a row of beats into ordinary tracks, at the times of the whole timeline.</summary>
internal sealed class BeatScore
{
    /// <summary>A change without a length still needs its two keys in order.</summary>
    private const float Instant = 0.0005f;

    private readonly SetTrack _sets;
    private readonly CameraTrack _camera;
    private readonly SoundTrack _sounds = new();
    private readonly SignalTrack _signals = new();
    private readonly OrderedDictionary<string, ActorTrack> _actors = [];
    private readonly OrderedDictionary<(string Of, string Field), PropertyTrack> _properties = [];

    public BeatScore(BeatTrack track)
    {
        _sets = new SetTrack { Of = track.Of, Cast = track.Cast };
        _camera = new CameraTrack { Of = track.Camera };
        foreach (var stretch in track.Stretches)
        {
            if (stretch.Beat.Set is not "")
            {
                _sets.Cues.Add(new SetTrack.Set { At = stretch.Start, Name = stretch.Beat.Set });
            }

            stretch.Beat.Cues.ForEach(cue => Add(cue, stretch));
        }
    }

    public List<Track> Tracks => [.. Filled(_sets), .. _actors.Values, .. _properties.Values, .. Filled(_camera), _sounds, _signals];

    private static Track[] Filled<T>(CueTrack<T> track) where T : Cue => track.Cues is [] ? [] : [track];

    private void Add(Cue cue, BeatTrack.Stretch stretch)
    {
        var at = stretch.Start + cue.At;
        switch (cue)
        {
            case Beat.Actor actor:
                _actors.TryAdd(actor.Of, new ActorTrack { Of = actor.Of });
                // Acts count from their Actor cue, so both offsets apply: a beat at 10, an actor
                // cue at 2 and an act at 1 give 13.
                _actors[actor.Of].Cues.AddRange(actor.Acts.Select(act => act.Later<ActorTrack.Act>(at)));
                break;
            case CameraTrack.Shot shot:
                // Its movement ends with its beat, so that the camera is at rest while the player reads.
                var moved = shot.Later<CameraTrack.Shot>(stretch.Start);
                var next = stretch.Beat.Cues.OfType<CameraTrack.Shot>().FirstOrDefault(other => other.At > shot.At);
                // Only the beat's last shot gets a length here. With a shot at 1 in a beat from 10
                // to 15, that is 4 seconds; one followed by a later shot keeps its null.
                moved.For ??= next is null ? stretch.End - at : null;
                _camera.Cues.Add(moved);
                break;
            case Signal signal:
                _signals.Cues.Add(signal.Later<Signal>(stretch.Start));
                break;
            case Beat.Sound sound:
                var length = sound.For ?? (sound.Loop ? stretch.End - at : null);
                _sounds.Cues.Add(
                    new() { At = at, For = length, Clip = sound.Clip, Volume = sound.Volume, Loop = sound.Loop, Fade = sound.Fade });
                break;
            case Beat.Change change:
                Add(change, at);
                break;
            default:
                throw new FormatException($"A beat can't hold a {cue.GetType().Name} by itself.");
        }
    }

    private void Add(Beat.Change change, float at)
    {
        _properties.TryAdd((change.Of, change.Field), new PropertyTrack { Of = change.Of, Field = change.Field });
        var keys = _properties[(change.Of, change.Field)].Cues;
        if (keys is [.., var start, var before])
        {
            // A change that lasts until this one begins has to be over just before, or their keys would change places.
            before.At = Math.Max(start.At, Math.Min(before.At, at - (2 * Instant)));
            // Repeats the old value just before the new change, so that it holds through the gap
            // instead of drifting. If the earlier change runs from 2 to 5 and this one begins at
            // 4, its end is pulled back to 3.999 and this key lands there too.
            keys.Add(new() { At = Math.Max(before.At, at - (2 * Instant)), Value = before.Value });
        }

        // Without From it starts at the last key's value; the very first change has no such key
        // and starts at To, so nothing moves.
        keys.Add(new() { At = at - Instant, Value = change.From ?? keys.LastOrDefault()?.Value ?? change.To });
        keys.Add(new() { At = at + (change.For ?? 0f), Value = change.To, Ease = change.Ease });
    }
}
