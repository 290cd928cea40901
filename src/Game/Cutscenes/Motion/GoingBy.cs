namespace Game.Cutscenes.Motion;

/// <summary>Goes by again and again, however long a line is read: people in a corridor, or the houses beside a car.</summary>
public sealed class GoingBy : Component
{
    private const float TurnSeconds = 0.35f;

    /// <summary>From where it was put to where it starts over, in its parent's space.</summary>
    public Vector3 way;

    public float seconds = 1f;

    /// <summary>The share of the way that is behind it; beyond 1 it is on its way back.</summary>
    public float progress;

    /// <summary>Turns round at the end and comes back, where it would be seen to start over.</summary>
    public bool returns;

    private Vector3 _start;
    private Quaternion _ahead;

    protected override void OnWake()
    {
        _start = Placement.LocalPosition;
        _ahead = Placement.LocalRotation;
    }

    protected override void OnLateFrame()
    {
        progress = (progress + (GameClock.Delta / seconds)) % (returns ? 2f : 1f);
        Placement.LocalPosition = _start + (way * (progress > 1f ? 2f - progress : progress));
        if (returns)
        {
            var turned = Ease.InOutSine.At(progress % 1f * seconds / TurnSeconds);
            Placement.LocalRotation = _ahead * Rotations.Euler(0f, 180f * (progress < 1f ? turned - 1f : turned), 0f);
        }
    }
}
