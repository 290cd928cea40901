using Engine.Objects;
using Engine.Sound;

namespace Simulation.Ads.Screens;

/// <summary>An ad's video: the <see cref="AdCue"/>s below it. It has no clock; the cues behind its length make the end card.</summary>
public sealed class AdFilm : Component
{
    public float length = 7f;
    public required SoundSource speaker;

    private List<AdCue> _cues = [];

    public void Show(float time)
    {
        foreach (var cue in _cues)
        {
            if (cue.PoseAt(time) && cue.sound is not null)
            {
                speaker.PlayOnce(cue.sound);
            }
        }
    }

    protected override void OnWake() => _cues = Owner.AllInChildren<AdCue>(inactive: true);
}
