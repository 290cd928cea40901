using Game.Minigames.Missions.Courier;

namespace Game.Minigames.Missions.Looks;

/// <summary>On a two-wheeler: says which clips its rider needs, turns its pedals, and lays it down in a crash.</summary>
public sealed class Saddle : Component
{
    private const float FallDegrees = -82f;
    private const float FallSpeed = 420f;

    private Placement? _crank;

    public required PlayerDeliveryController courier;

    /// <summary>Of both bodies.</summary>
    public List<Animator> riders = [];

    /// <summary>What their states of the same names play on this vehicle.</summary>
    public string ride = "Ride";

    public string stop = "Stop";

    protected override void OnEnabled()
    {
        _crank = Placement.FindBelow("Crank");
        foreach (var state in riders.SelectMany(rider => rider.States))
        {
            state.Clip = state.Name == nameof(PlayerDeliveryController.BicycleStates.Ride) ? ride : stop;
        }
    }

    protected override void OnLateFrame()
    {
        Placement.LocalRotation = courier.IsDead
            ? Rotations.TurnTowards(Placement.LocalRotation, Rotations.Euler(0f, 25f, FallDegrees), FallSpeed * GameClock.Delta)
            : Quaternion.Identity;
        if (courier.currentPlayerModel.animator.Alive() is { Current: "Ride" } rider && rider.FindClip(ride) is { } clip)
        {
            _crank.Alive()?.LocalRotation = Rotations.Euler(rider.Time / clip.Length * 360f, 0f, 0f);
        }
    }
}
