namespace Game.Minigames.Rides.Looks;

/// <summary>Shows whether the rider rolls. It is no button of its own: a press anywhere rides.</summary>
public sealed class HoldButton : Component
{
    private const float PressedSize = 0.82f;
    private const float PressedOpacity = 0.5f;

    public required DelivaryMinigameController rides;
    public required OpacityGroup group;

    private Spring _pressed = new(4f, 0.6f);

    protected override void OnLateFrame()
    {
        if (rides.Rider.Alive() is { } rider)
        {
            var pressed = _pressed.Follow(rider.splineFollower.Speed > 0f ? 1f : 0f);
            Placement.LocalScale = new Vector3(float.Lerp(1f, PressedSize, pressed));
            group.Opacity = rides.HasFailed ? 0f : Maths.Lerp(1f, PressedOpacity, pressed);
        }
    }
}
