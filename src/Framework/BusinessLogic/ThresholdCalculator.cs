namespace Kestrum.BusinessLogic;

public sealed class ThresholdCalculatorConfiguration
{
    /// <summary>US dollars, ascending. The leading 0 is where an install starts, and is never reported.</summary>
    public List<float>? thresholds = [];
    public bool eventsEnabled = true;

    /// <summary>Sorts the list and makes it begin at 0. True when that changed it.</summary>
    public bool Validate()
    {
        List<float> sorted = [.. (thresholds ?? []).Order()];
        if (sorted is not [0, ..])
        {
            sorted.Insert(0, 0);
        }

        var corrected = !sorted.SequenceEqual(thresholds ?? []);
        thresholds = sorted;
        return corrected;
    }
}

/// <summary>Tells each threshold once, as the revenue passes it. Those that it passes while events are off are never told.</summary>
public sealed class ThresholdCalculator
{
    private readonly LifetimeRevenue _lifetimeRevenue;
    private ThresholdCalculatorConfiguration _configuration;
    private int _actualThresholdIndex;

    public ThresholdCalculator(LifetimeRevenue lifetimeRevenue, ThresholdCalculatorConfiguration? configuration)
    {
        _lifetimeRevenue = lifetimeRevenue;
        _configuration = configuration ?? new();
        CalculateThreshold(null);
    }

    /// <summary>The highest that was reached.</summary>
    public float ActualThreshold => _configuration.thresholds?.ElementAtOrDefault(_actualThresholdIndex) ?? 0;

    public bool EventsEnabled
    {
        get => _configuration.eventsEnabled;
        set => _configuration.eventsEnabled = value;
    }

    /// <summary>What the revenue has already passed in the new list is not told.</summary>
    public void UpdateConfiguration(ThresholdCalculatorConfiguration configuration)
    {
        _configuration = configuration;
        _actualThresholdIndex = 0;
        CalculateThreshold(null);
    }

    public void CalculateThreshold(Action<float>? callback)
    {
        var thresholds = _configuration.thresholds ?? [];

        // Compared as floats: as a double, the threshold 0.1 lies a little above ten cents.
        var revenue = (float)_lifetimeRevenue.Revenue;
        while (_actualThresholdIndex + 1 < thresholds.Count && revenue >= thresholds[_actualThresholdIndex + 1])
        {
            _actualThresholdIndex++;
            if (EventsEnabled)
            {
                callback?.Invoke(thresholds[_actualThresholdIndex]);
            }
        }
    }
}
