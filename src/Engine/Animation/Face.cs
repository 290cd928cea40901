using Engine.Rendering;

namespace Engine.Animation;

/// <summary>Makes a person look alive: blinks, talks, shows a mood and turns the head. Later late hooks win over it.</summary>
[RunOrder(-100)]
public sealed class Face : Component
{
    internal const string BlinkShape = "eyeBlinkLeft";

    private const float BlinkSeconds = 0.18f;
    private const float MoodEase = 9f;
    private const float MouthEase = 26f;

    private readonly float[] _mood = new float[Expressions.Shapes.Length];
    private readonly float[] _added = new float[Expressions.Shapes.Length];
    private readonly float[] _vowels = new float[Expressions.VowelCount];
    private (SkinnedRenderer Renderer, int[] Shapes)[] _meshes = [];
    private HeadTurn? _head;

    // Dice of its own: blinking must not change what the game's seeded dice roll.
    private Random _dice = Random.Shared;
    private float _untilBlink;
    private float _talkLeft;
    private float _syllableLeft;
    private (int Vowel, float Openness) _syllable;

    public Mood Mood { get; set; }

    /// <summary>From 0 to 1.</summary>
    public float MoodStrength { get; set; } = 1f;

    public bool Talking { get; set; }

    public bool Blinks { get; set; } = true;

    /// <summary>What the head turns to; the eyes go the rest of the way. Given a person, it looks them in the face.</summary>
    public Placement? LookAt { get; set; }

    /// <summary>The share of the way that the head turns. Below 1, two people who talk keep their faces open to the audience.</summary>
    public float LookStrength { get; set; } = 0.55f;

    public bool IsTalking => Talking || _talkLeft > 0f;

    /// <summary>Moves the mouth for a while, such as the length of a line.</summary>
    public void Talk(float seconds) => _talkLeft = seconds;

    /// <summary>The form of <see cref="Mood"/> for bound calls.</summary>
    public void Show(string mood) => Mood = Enum.Parse<Mood>(mood, ignoreCase: true);

    /// <summary>Lays one shape over the mood until it is set to 0 again. An unknown one is ignored.</summary>
    public void AddShape(string name, float weight)
    {
        if (Array.IndexOf(Expressions.Shapes, name) is >= 0 and var index)
        {
            _added[index] = weight;
        }
    }

    internal static bool Knows(string shape) => Expressions.Shapes.Contains(shape);

    /// <summary>Looks again for the meshes that have face shapes; a beard has them too.</summary>
    internal void FindMeshes() => _meshes =
    [
        .. from renderer in Owner.AllInChildren<SkinnedRenderer>(inactive: true)
           where renderer.Owner.InParents<Face>(inactive: true) == this
           let shapes = Array.ConvertAll(Expressions.Shapes, name => renderer.Mesh?.ShapeIndex(name) ?? -1)
           where shapes.Max() >= 0
           select (renderer, shapes),
    ];

    protected internal override void OnWake()
    {
        _dice = new Random(Owner.Path.Aggregate(Placement.ChildIndex, (seed, letter) => unchecked((seed * 31) + letter)));
        _untilBlink = Between(0.5f, 4f);
        _head = Placement.FindBelow("Head") is { } head ? new HeadTurn(head) : null;
        FindMeshes();
    }

    protected internal override void OnFirstFrame() => Move(0f, settle: true);

    protected internal override void OnLateFrame() => Move(GameClock.Delta, settle: false);

    private void Move(float delta, bool settle)
    {
        Vector3? target = LookAt == null ? null : LookAt.Owner.Get<Face>()?._head?.Position ?? LookAt.Position;
        _head?.Turn(target, LookStrength, settle ? float.PositiveInfinity : delta);
        var glance = _head?.Glance ?? Vector2.Zero;
        var closed = AdvanceBlink(delta);
        AdvanceMouth(delta);
        var lidsDown = float.Lerp(_mood[Expressions.BlinkLeft], 1f, closed);
        var ease = settle ? 1f : 1f - MathF.Exp(-MoodEase * delta);
        for (var i = 0; i < _mood.Length; i++)
        {
            _mood[i] = Approach(_mood[i], (Expressions.Of(Mood)[i] * MoodStrength) + Expressions.OfGlance(glance, i), ease);
            var weight = Maths.Clamp01(_mood[i] + _added[i]);
            weight = i switch
            {
                Expressions.BlinkLeft or Expressions.BlinkRight => float.Lerp(weight, 1f, closed),
                < Expressions.FirstVowel + Expressions.VowelCount => MathF.Min(1f, weight + _vowels[i - Expressions.FirstVowel]),
                < Expressions.FirstLid or >= Expressions.FirstLid + Expressions.LidCount => weight,
                _ => weight * (1f - (lidsDown * lidsDown)),
            };
            foreach (var (renderer, shapes) in _meshes)
            {
                renderer.SetShape(shapes[i], weight);
            }
        }
    }

    /// <summary>How far the lids are down: fast on the way there, slower back.</summary>
    private float AdvanceBlink(float delta)
    {
        _untilBlink -= Blinks || _untilBlink <= 0f ? delta : 0f;
        if (_untilBlink < -BlinkSeconds)
        {
            _untilBlink = _dice.NextSingle() < 0.15f ? 0.15f : Between(2f, 5.5f);
        }

        var share = -_untilBlink / BlinkSeconds;
        return Maths.SmoothStep(MathF.Min(share / 0.3f, (1f - share) / 0.5f));
    }

    private void AdvanceMouth(float delta)
    {
        _talkLeft = MathF.Max(0f, _talkLeft - delta);
        _syllableLeft -= delta;
        if (_syllableLeft <= 0f)
        {
            var isBreak = _syllable.Openness > 0f && _dice.NextSingle() < 0.4f;
            _syllable = (_dice.Next(Expressions.VowelCount), isBreak ? 0f : Between(0.45f, 1f));
            _syllableLeft = Between(0.08f, 0.17f);
        }

        for (var i = 0; i < _vowels.Length; i++)
        {
            _vowels[i] =
                Approach(_vowels[i], IsTalking && i == _syllable.Vowel ? _syllable.Openness : 0f, 1f - MathF.Exp(-MouthEase * delta));
        }
    }

    private float Between(float least, float most) => float.Lerp(least, most, _dice.NextSingle());

    // Arrives exactly, so that a face at rest stops costing time.
    private static float Approach(float from, float to, float share) => MathF.Abs(to - from) < 0.005f ? to : float.Lerp(from, to, share);
}
