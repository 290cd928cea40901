using System.Runtime.InteropServices;
using Engine.Rendering;
using Engine.Ui;
using Engine.Ui.Painting;

namespace Engine.Particles;

/// <summary>
/// Throws out small things that fly and fade. On an object with a <see cref="UiRect"/> they are part of the UI and measure in
/// canvas units; elsewhere they are soft quads in the world and measure in metres. A pair of numbers is a least and a most.
/// </summary>
public sealed class ParticleEmitter : Component, ISoftQuadSource
{
    private const float PrewarmStep = 1f / 20f;

    private readonly List<Particle> _particles = [];
    private readonly Random _dice = new(Session.State<Seeds>().Next++);
    private UiRect? _rect;
    private float _elapsed;
    private float _owed;

    /// <summary>Particles at the start of each play or loop.</summary>
    public int Burst { get; set; }

    /// <summary>Particles a second while it emits.</summary>
    public float Rate { get; set; }

    /// <summary>Seconds for which it emits.</summary>
    public float Duration { get; set; } = 1f;

    public bool Loop { get; set; }

    public bool PlayOnEnable { get; set; }

    /// <summary>A loop starts as if it had long been running: the rain has reached the ground.</summary>
    public bool Prewarm { get; set; }

    public int MostParticles { get; set; } = 1000;

    public ClockKind Clock { get; set; }

    /// <summary>The box around the object in which they are born.</summary>
    public Vector3 Area { get; set; }

    public Vector3 Direction { get; set; } = Vector3.UnitY;

    /// <summary>Degrees by which they may leave the direction; 180 is all round.</summary>
    public float Spread { get; set; }

    public Vector2 Speed { get; set; } = Vector2.One;

    public Vector2 Life { get; set; } = Vector2.One;

    public Vector2 Size { get; set; } = new(0.1f);

    /// <summary>The size at the end of its life, as a share of that at its birth.</summary>
    public float Growth { get; set; } = 1f;

    /// <summary>Degrees a second, either way.</summary>
    public float Spin { get; set; }

    public Vector3 Gravity { get; set; }

    /// <summary>How fast the air slows them; at 1 they lose about two thirds of their speed in a second.</summary>
    public float Drag { get; set; }

    /// <summary>Each particle takes one of them.</summary>
    public List<Colour> Colours { get; set; } = [Colour.White];

    public Colour? EndColour { get; set; }

    /// <summary>The shares of its life in which a particle fades in and out.</summary>
    public Vector2 Fade { get; set; } = new(0.05f, 0.3f);

    public SoftShape Shape { get; set; } = SoftShape.Puff;

    /// <summary>In the world: adds light instead of covering.</summary>
    public bool Additive { get; set; }

    /// <summary>In the world: draws each as the line it flies in so many seconds, for rain and sparks.</summary>
    public float Streak { get; set; }

    /// <summary>In the UI: the icon that takes the shape's place.</summary>
    public Sprite? Sprite { get; set; }

    /// <summary>In the UI: where they fly. They then pass over all panels and clips, and live until they arrive.</summary>
    public ParticleAttractor? Attractor { get; set; }

    public bool IsEmitting { get; private set; }

    /// <summary>Emitting, or some are still in the air.</summary>
    public bool IsPlaying => IsEmitting || Count > 0;

    public int Count => _particles.Count;

    int ISoftQuadSource.Layer => Owner.Layer;

    /// <summary>In the UI their places are canvas units from the screen's bottom left.</summary>
    internal ReadOnlySpan<Particle> Particles => CollectionsMarshal.AsSpan(_particles);

    internal float PixelsPerUnit => _rect.Alive()?.RootCanvas.Alive()?.ScaleFactor ?? 1f;

    /// <summary>
    /// Starts again; what is in the air flies on. The first are born after this frame's layout, where the object stands then.
    /// </summary>
    public void Play()
    {
        IsEmitting = true;
        _elapsed = 0f;
        _owed = Burst;
    }

    /// <summary>Emits no more; what is in the air flies on.</summary>
    public void Stop()
    {
        IsEmitting = false;
        _owed = 0f;
    }

    public void Clear()
    {
        Stop();
        _particles.Clear();
    }

    void ISoftQuadSource.AddQuads(SoftQuadBatch batch)
    {
        foreach (ref readonly var particle in Particles)
        {
            batch.Add(particle.Position, SizeOf(particle), ColourOf(particle), Shape, Additive, particle.Velocity * Streak, particle.Roll);
        }
    }

    internal float SizeOf(in Particle particle) => particle.Size * float.Lerp(1f, Growth, particle.Progress);

    internal Colour ColourOf(in Particle particle)
    {
        var colour = Colour.Lerp(particle.Colour, EndColour ?? particle.Colour, particle.Progress);
        var fadeIn = Fade.X > 0f ? particle.Progress / Fade.X : 1f;
        var fadeOut = Fade.Y > 0f && Attractor == null ? (1f - particle.Progress) / Fade.Y : 1f;
        return colour.WithAlpha(colour.A * Maths.Clamp01(Math.Min(fadeIn, fadeOut)));
    }

    protected internal override void OnEnabled()
    {
        _rect = Owner.Get<UiRect>();
        if (_rect == null)
        {
            SoftQuads.Add(this);
        }
        else
        {
            Owner.GetOrAdd<ParticleGraphic>().Emitters.Add(this);
        }

        if (PlayOnEnable)
        {
            Play();
        }
    }

    protected internal override void OnDisabled()
    {
        Clear();
        SoftQuads.Remove(this);
        Owner.Get<ParticleGraphic>()?.Emitters.Remove(this);
    }

    protected internal override void OnLateFrame()
    {
        if (!IsPlaying)
        {
            return;
        }

        for (var left = IsEmitting && Loop && Prewarm && Count == 0 && _elapsed == 0f ? Life.Y : 0f; left > 0f; left -= PrewarmStep)
        {
            Advance(PrewarmStep);
        }

        Advance(Math.Min(GameClock.DeltaOf(Clock), GameClock.LongestDelta));
        if (_rect != null && Attractor != null)
        {
            ParticleGraphic.ShowOnTop(this);
        }
    }

    private void Advance(float seconds)
    {
        var arrivals = Fly(seconds);
        if (IsEmitting)
        {
            _owed += Rate * Math.Clamp(Loop ? seconds : Duration - _elapsed, 0f, seconds);
            _elapsed += seconds;
            for (; _owed >= 0.999f; _owed--)
            {
                Bear(Rate > 0f ? _dice.NextSingle() * seconds : 0f);
            }

            if (_elapsed >= Duration)
            {
                IsEmitting = Loop;
                _elapsed = 0f;
                _owed += Burst;
            }
        }

        // Last, because a listener may clear or restart the emitter.
        for (; arrivals > 0; arrivals--)
        {
            Attractor.Alive()?.Arrived.Invoke();
        }
    }

    /// <summary>Moves all on and drops the spent ones, keeping their order. Returns how many have reached the attractor.</summary>
    private int Fly(float seconds)
    {
        var goal = _rect != null && Attractor != null ? new Vector3(Attractor.ScreenPoint / PixelsPerUnit, 0f) : (Vector3?)null;
        var particles = CollectionsMarshal.AsSpan(_particles);
        var kept = 0;
        var slowing = MathF.Exp(-Drag * seconds);
        foreach (var before in particles)
        {
            var particle = before with { Age = before.Age + seconds, Velocity = (before.Velocity + (Gravity * seconds)) * slowing };
            particle.Position += particle.Velocity * seconds;
            particle.Roll += particle.Spin * seconds;
            if (goal is { } target)
            {
                particle.Position =
                    Vector3.Lerp(particle.Position, target, Attractor!.Pull(before.Progress, particle.Progress)); // A goal has one.
            }

            if (particle.Age < particle.Life)
            {
                particles[kept++] = particle;
            }
        }

        CollectionsMarshal.SetCount(_particles, kept);
        return goal is null ? 0 : particles.Length - kept;
    }

    /// <param name="age">Seconds ago within this frame, so that a steady stream doesn't come in sheets.</param>
    private void Bear(float age)
    {
        if (Count >= MostParticles)
        {
            return;
        }

        var offset = Area * new Vector3(Signed(), Signed(), Signed()) / 2f;
        var (position, heading) = _rect != null
            ? (new Vector3(_rect.ScreenRect.Centre / PixelsPerUnit, 0f) + offset,
                Rotations.Euler(0f, 0f, Signed() * Spread).Turn(Direction.Direction()))
            : (Placement.PointToWorld(offset), (Placement.Rotation * Rotations.Look(Direction) * InCone()).Turn(Vector3.UnitZ));
        var velocity = heading * Within(Speed);
        _particles.Add(new Particle
        {
            Position = position + (velocity * age),
            Velocity = velocity,
            Age = age,
            Life = Math.Max(0.01f, Within(Life)),
            Size = Within(Size),
            Roll = Spin == 0f ? 0f : Signed() * 30f,
            Spin = Signed() * Spin,
            Colour = Colours is [] ? Colour.White : Colours[_dice.Next(Colours.Count)],
        });
    }

    private Quaternion InCone() => Rotations.Euler(0f, 0f, Signed() * 180f)
        * Rotations.Euler(float.RadiansToDegrees(MathF.Acos(float.Lerp(1f, float.CosPi(Spread / 180f), _dice.NextSingle()))), 0f, 0f);

    private float Signed() => (_dice.NextSingle() * 2f) - 1f;

    private float Within(Vector2 range) => float.Lerp(range.X, range.Y, _dice.NextSingle());

    // Dice of its own for each emitter: decoration must not change what the game's seeded dice roll.
    private sealed class Seeds
    {
        public int Next { get; set; }
    }
}

internal record struct Particle(
    Vector3 Position, Vector3 Velocity, float Age, float Life, float Size, float Roll, float Spin, Colour Colour)
{
    public readonly float Progress => Math.Min(1f, Age / Life);
}
