namespace Game.Shell.Boot;

public sealed partial class GameInit
{
    /// <summary>A stretch of the bar, and how far along it the boot is.</summary>
    public abstract class Range(float startRange, float endRange)
    {
        /// <summary>What the source gave last.</summary>
        public float externalProgressValue { get; protected set; }

        /// <summary>Call it once a frame: ranges that follow time count it here.</summary>
        public float GetTotalProgress()
        {
            externalProgressValue = GetExternalProgress();
            return startRange + ((endRange - startRange) * Math.Clamp(externalProgressValue, 0f, 1f));
        }

        protected abstract float GetExternalProgress();
    }

    /// <summary>For work of unknown length: creeps towards its end and never gets there.</summary>
    public sealed class FakeProgress(float start, float end) : Range(start, end)
    {
        private const float SecondsForTwoThirds = 6f;

        private float _elapsed;

        protected override float GetExternalProgress()
        {
            _elapsed += GameClock.RealDelta;
            return 1f - MathF.Exp(-_elapsed / SecondsForTwoThirds);
        }
    }

    public sealed class RealProgress(float start, float end, Func<float> getExternalProgress) : Range(start, end)
    {
        protected override float GetExternalProgress() => getExternalProgress();
    }

    public sealed class HoldProgress : Range
    {
        public HoldProgress(float value) : base(value, value) => externalProgressValue = 1f;

        protected override float GetExternalProgress() => 1f;
    }

    public sealed class TimedProgress(float start, float end, float seconds) : Range(start, end)
    {
        private readonly float _seconds = MathF.Max(seconds, 0.01f);

        protected override float GetExternalProgress() => MathF.Min(1f, externalProgressValue + (GameClock.RealDelta / _seconds));
    }
}
