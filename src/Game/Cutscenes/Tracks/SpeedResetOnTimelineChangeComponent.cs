namespace MyTimelineUtility.TimelineSpeedUtility;

/// <summary>Puts its director back to normal speed when it changes to a timeline without a speed track among its root tracks.</summary>
[Needs(typeof(TimelineDirector))]
public sealed class SpeedResetOnTimelineChangeComponent : Component
{
    private TimelineDirector? _playableDirector;
    private TimelineAsset? _previousAsset;

    protected override void OnWake() => _playableDirector = Owner.Get<TimelineDirector>();

    protected override void OnFrame()
    {
        if (_playableDirector == null || _playableDirector.Asset == null || _playableDirector.Asset == _previousAsset)
        {
            return;
        }

        _previousAsset = _playableDirector.Asset;
        if (!_previousAsset.Tracks.Exists(track => track is TimelineSpeedTrack))
        {
            _playableDirector.Run?.Root.Speed = 1;
        }
    }
}
