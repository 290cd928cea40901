/*
 * Drives numbers of components and materials with a wave over the game clock. The first frame
 * turns the path of an enabled entry into a target through PropertyPath; the frame updates then
 * compute ValueAt and hand the result to that target. A null Target marks an entry that is out,
 * whether it was off at the start, could not be resolved or failed a write, and nothing here
 * resolves it again.
 */
namespace Game.Cutscenes.Effects;

/// <summary>Swings numbers of the components beside it for ever. An entry that fails is reported and left out from then on.</summary>
public sealed class ContinuousPropertyAnimator : Component
{
    [Items]
    public List<AnimatedPropertyConfig> propertiesToAnimate = [];

    public enum AnimationWaveType
    {
        SineWave = 0,
        Sawtooth = 1,
        Triangle = 2,
    }

    protected override void OnFirstFrame()
    {
        foreach (var entry in propertiesToAnimate)
        {
            // An entry that is off now gets no target, so switching it on later has no effect; one
            // that is on now can be paused and resumed through its enabled field.
            entry.Target = entry.enabled && entry.propertyPath.Length > 0 ? Resolve(entry.propertyPath) : null;
        }
    }

    protected override void OnFrame()
    {
        foreach (var entry in propertiesToAnimate)
        {
            if (entry is { enabled: true, Target: { } target } && !Write(entry, target))
            {
                entry.Target = null;
            }
        }
    }

    private IAnimatedNumber? Resolve(string path)
    {
        try
        {
            var target = new PropertyPath(Owner, path).Resolve();
            if (target is null)
            {
                EngineLog.Warning($"[{Name}] Skipping animation for invalid property path: '{path}'. Check configuration.");
            }

            return target;
        }
        catch (Exception failure)
        {
            EngineLog.Error($"[{Name}] Error initializing property '{path}': {failure.Message}\n{failure.StackTrace}");
            return null;
        }
    }

    private bool Write(AnimatedPropertyConfig entry, IAnimatedNumber target)
    {
        var value = entry.ValueAt((float)GameClock.Now);
        try
        {
            // The first write to a member also compiles its setter, so a type that can't take a
            // number throws here and not in Resolve.
            return target.TrySet(value);
        }
        catch (Exception failure)
        {
            EngineLog.Error($"[{Name}] Failed to set {target}: {failure.Message}");
            EngineLog.Error(Invariant($"[{Name}] Error setting property '{entry.propertyPath}' to value '{value}': {failure.Message}. ")
                + "Disabling animation for this property.");
            return false;
        }
    }

    public sealed class AnimatedPropertyConfig
    {
        public bool enabled = true;

        /// <summary>"Light.Intensity", "Placement.LocalPosition.y", "Renderer._Color.r". Read once, in the first frame.</summary>
        public string propertyPath = "";

        public AnimationWaveType animationType;

        /// <summary>Cycles a second; a triangle takes two for the way up and down.</summary>
        public float speed = 1f;

        public float minValue;
        public float maxValue = 1f;

        /// <summary>None while the entry is not valid.</summary>
        internal IAnimatedNumber? Target { get; set; }

        /// <summary>
        /// The phase comes from the clock alone, so entries of equal wave and speed stay in step.
        /// At speed 1 and 0.25 s the sine gives (1 + 1) / 2 = 1, the maximum. At 1.5 s the sawtooth
        /// gives 0.5, and so does the triangle, 1 - |1.5 - 1|, on its way down.
        /// </summary>
        internal float ValueAt(float time) => Maths.Lerp(minValue, maxValue, animationType switch
        {
            AnimationWaveType.SineWave => (MathF.Sin(time * speed * MathF.PI * 2f) + 1f) / 2f,
            AnimationWaveType.Sawtooth => time * speed % 1f,
            AnimationWaveType.Triangle => 1f - MathF.Abs(Maths.Repeat(time * speed, 2f) - 1f),
            _ => 0f,
        });
    }
}
