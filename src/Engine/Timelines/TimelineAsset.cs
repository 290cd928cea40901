using Engine.Timelines.Tracks;

namespace Engine.Timelines;

/// <summary>What a timeline does at its end.</summary>
public enum Wrap
{
    /// <summary>Time stays at the end and the director goes on playing, so people keep breathing.</summary>
    Hold,
    Loop,
    Stop,
}

/// <summary>Tracks over a stretch of game time. It names what it moves, so any director that has those things can play it.</summary>
public sealed class TimelineAsset : DataAsset
{
    public Wrap Wrap { get; set; }

    /// <summary>In seconds. Left out, the timeline ends with its last cue.</summary>
    public float? Length { get; set; }

    /// <summary>Where a looping timeline goes on after its end; what lies before is played once.</summary>
    public float LoopFrom { get; set; }

    /// <summary>The root tracks; groups hold more.</summary>
    [Items]
    public List<Track> Tracks { get; set; } = [];

    public double Duration => Length ?? Track.LastOf(Tracks, static track => track.End);

    /// <summary>Every track that is not muted, those in groups and beats included.</summary>
    public IEnumerable<Track> AllTracks => Flatten(Tracks);

    private static IEnumerable<Track> Flatten(List<Track> tracks) =>
        tracks.Where(track => !track.Muted).SelectMany(track => track switch
        {
            GroupTrack group => Flatten(group.Tracks),
            BeatTrack beats => [beats, .. beats.Parts],
            _ => [track],
        });
}
