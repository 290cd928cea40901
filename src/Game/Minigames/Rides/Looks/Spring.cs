namespace Game.Minigames.Rides.Looks;

/// <summary>A value that swings after a target. With a damping of 1 it just doesn't overshoot.</summary>
internal struct Spring(float frequency, float damping)
{
    private const float LongestStep = 0.02f;

    public float Value { get; set; }

    public float Velocity { get; set; }

    public void Rest(float value = 0f)
    {
        Value = value;
        Velocity = 0f;
    }

    public float Follow(float target)
    {
        var rate = frequency * MathF.Tau;
        for (var left = GameClock.Delta; left > 0f; left -= LongestStep)
        {
            var step = MathF.Min(left, LongestStep);
            Velocity += ((rate * rate * (target - Value)) - (2f * damping * rate * Velocity)) * step;
            Value += Velocity * step;
        }

        return Value;
    }
}
