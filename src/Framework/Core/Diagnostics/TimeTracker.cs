namespace Kestrum.Utility;

/// <summary>The time since it was made, by the device's clock.</summary>
public sealed class TimeTracker
{
    private readonly DateTime _start = GameClock.DeviceUtc;

    public long Millis => (long)(GameClock.DeviceUtc - _start).TotalMilliseconds;

    public string ElapsedMs => $"{Millis}ms";

    public override string ToString() => ElapsedMs;
}
