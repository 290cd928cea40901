namespace Kestrum.TesterGui;

/// <summary>How long the last frames took, in seconds. 0 is an empty slot.</summary>
public sealed class FrameTimeBuffer(int length) : Buffer<float>(length)
{
    /// <summary>Stands among the frames where somebody placed a marker.</summary>
    public const float specialMarkerValue = -1f;

    public float averageInBuffer { get; private set; }

    public float GetLastValue() => lastAddedValue;

    /// <summary>Without any frame, the two extremes that the search starts from.</summary>
    public (float Min, float Max) GetMinMaxFromRange()
    {
        float min = int.MaxValue;
        float max = int.MinValue;
        for (var i = 0; i < Length; i++)
        {
            if (this[i] is > 0f and var time)
            {
                min = MathF.Min(min, time);
                max = MathF.Max(max, time);
            }
        }

        return (min, max);
    }

    /// <summary>A marker counts as a frame that took no time.</summary>
    public float GetAverageFrameTimeInBuffer()
    {
        averageInBuffer = Count == 0 ? 0f : this.Where(time => time > 0f).Sum() / Count;
        return averageInBuffer;
    }

    /// <summary>Markers don't count. 0 without any frame.</summary>
    public float GetAverageOfLast(int frames) => this.Where(time => time > 0f).TakeLast(frames).DefaultIfEmpty().Average();
}
