namespace Engine.Rendering;

public enum LightKind
{
    /// <summary>Shines all round, as far as its range.</summary>
    Lamp,

    /// <summary>Shines along its +z, in place of the key light of the <see cref="SceneSettings"/>.</summary>
    Sun,
}

/// <summary>A source of light. Each mesh takes one sun and the four lamps that matter most to it.</summary>
public sealed class Light : Component
{
    /// <summary>In shares of the range.</summary>
    private const float LeastMove = 0.02f;

    private Steady _source;

    public LightKind Kind { get; set; }

    public Colour Colour { get; set; } = Colour.FromBytes(0xFF, 0xB4, 0x69);

    public float Intensity { get; set; } = 1f;

    /// <summary>In metres.</summary>
    public float Range { get; set; } = 4f;

    /// <summary>Half the width of the soft spot around a lamp, in metres; 0 for none.</summary>
    public float Glow { get; set; }

    /// <summary>The layers that it lights.</summary>
    public int LayerMask { get; set; } = Layers.Everything;

    /// <summary>Where its light comes from. A phone in a hand must not light the whole room anew with each breath.</summary>
    internal Vector3 Source => _source.Follow(Placement.Position, Glow > 0f ? 0f : LeastMove * Range);

    protected internal override void OnEnabled() => Stage.Current.Lights.Add(this);

    protected internal override void OnDisabled() => Stage.Current.Lights.Remove(this);
}
