namespace Game.Minigames.Rides.Looks;

/// <summary>A marker that pops up when it is switched on, and then bobs, turns or throbs.</summary>
public sealed class Bobbing : Component
{
    private const float BeatsASecond = 1.3f;

    /// <summary>Metres, or the units of the canvas.</summary>
    public float height;

    /// <summary>Degrees a second.</summary>
    public float spin;

    /// <summary>A share of its size.</summary>
    public float throb;

    private Spring _size = new(3f, 0.4f);
    private (Vector3 Position, Vector3 Scale) _rest;
    private float _time;

    protected override void OnWake() => _rest = (Placement.LocalPosition, Placement.LocalScale);

    protected override void OnEnabled()
    {
        _time = 0f;
        _size.Rest(0.3f);
    }

    protected override void OnLateFrame()
    {
        _time += GameClock.Delta;
        var wave = float.SinPi(_time * BeatsASecond * 2f);
        Placement.LocalScale = _rest.Scale * (_size.Follow(1f) + (wave * throb));
        if (height != 0f || spin != 0f)
        {
            Placement.SetLocal(
                _rest.Position + (Vector3.UnitY * wave * height), Rotations.Euler(0f, _time * spin, 0f), Placement.LocalScale);
        }
    }
}
