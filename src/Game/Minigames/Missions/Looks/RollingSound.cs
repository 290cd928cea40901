namespace Game.Minigames.Missions.Looks;

/// <summary>What a vehicle sounds like: silent while it stands, and louder and higher the faster it goes.</summary>
[Needs(typeof(SoundSource))]
public sealed class RollingSound : Component
{
    private const float LagSeconds = 0.15f;

    private Vector3 _place;
    private float _effort;

    /// <summary>Metres a second at which it is heard in full.</summary>
    public float fullSpeed = 10f;

    /// <summary>The share of its pitch with which it sets off.</summary>
    public float lowPitch = 0.7f;

    protected override void OnEnabled()
    {
        _place = Placement.Position;
        _effort = 0f;
    }

    protected override void OnLateFrame()
    {
        var place = Placement.Position;
        var speed = GameClock.Delta > 0f ? Vector3.Distance(place, _place) / GameClock.Delta : 0f;
        _place = place;
        _effort = float.Lerp(Maths.Clamp01(speed / fullSpeed), _effort, MathF.Exp(-GameClock.RealDelta / LagSeconds));

        var sound = Owner.Require<SoundSource>();
        sound.Volume = _effort;
        sound.Pitch = float.Lerp(lowPitch, 1f, _effort);
    }
}
