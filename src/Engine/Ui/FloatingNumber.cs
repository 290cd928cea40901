using Engine.Rendering;
using Engine.Text;

namespace Engine.Ui;

/// <summary>A short text that pops up at a point of the world, rises and fades. It lies on a root with a canvas of its own.</summary>
public sealed class FloatingNumber : Component
{
    private const float PopShare = 0.15f;
    private const float FadeShare = 0.3f;
    private const float PopScale = 2f;

    private Vector3 _start;
    private float _age;

    public required Label Label { get; set; }

    /// <summary>Of game time.</summary>
    public float Seconds { get; set; } = 1.2f;

    /// <summary>The way that it flies, in metres.</summary>
    public Vector3 Flight { get; set; } = new(0.3f, 0.6f, 0f);

    /// <summary>Called on the template. The copy removes itself.</summary>
    public FloatingNumber Spawn(Vector3 point, string text)
    {
        var number = Things.Clone(this);
        number._start = point;
        number.Label.Text = text;
        return number;
    }

    protected internal override void OnLateFrame()
    {
        _age += GameClock.Delta / Seconds;
        if (_age >= 1f || Cameras.Main is not { } camera)
        {
            Things.Destroy(Owner);
            return;
        }

        var point = camera.WorldToScreen(_start + (Flight * MathF.Sqrt(_age)));
        Label.Placement.Position = point with { Z = 0f };
        Label.Placement.LocalScale = new Vector3(Maths.Lerp(PopScale, 1f, Maths.Clamp01(_age / PopShare)));
        Label.Alpha = point.Z > 0f ? Maths.Clamp01((1f - _age) / FadeShare) : 0f;
    }
}
