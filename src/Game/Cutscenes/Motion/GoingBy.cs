namespace Game.Cutscenes.Motion;

/// <summary>Goes by again and again, however long a line is read: people in a corridor, or the houses beside a car.</summary>
public sealed class GoingBy : Component
{
    /// <summary>From where it was put to where it starts over, in its parent's space.</summary>
    public Vector3 way;

    public float seconds = 1f;

    /// <summary>The share of the way that is behind it.</summary>
    public float progress;

    private Vector3 _start;

    protected override void OnWake() => _start = Placement.LocalPosition;

    protected override void OnLateFrame()
    {
        progress = (progress + (GameClock.Delta / seconds)) % 1f;
        Placement.LocalPosition = _start + (way * progress);
    }
}
