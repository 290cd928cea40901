namespace Engine.Animation;

public enum Mood
{
    Neutral,
    Smile,
    Joy,
    Smirk,
    Frown,
    Angry,
    Sad,
    Worry,
    Surprise,
    Fear,
    Doubt,
    Tired,
    Asleep,
}

/// <summary>The face shapes that a <see cref="Face"/> moves, and what each mood makes of them.</summary>
internal static class Expressions
{
    public const int BlinkLeft = 0, BlinkRight = 1, FirstVowel = 2, VowelCount = 3, FirstLid = 6, LidCount = 8;
    public const int LookUp = 10, LookDown = 12, LookLeft = 14, LookRight = 16;

    public static readonly string[] Shapes =
    [
        Face.BlinkShape, "eyeBlinkRight", "A", "E", "O", "jawOpen", "eyeSquintLeft", "eyeSquintRight", "eyeWideLeft", "eyeWideRight",
        "eyeLookUpLeft", "eyeLookUpRight", "eyeLookDownLeft", "eyeLookDownRight",
        "eyeLookOutLeft", "eyeLookInRight", "eyeLookInLeft", "eyeLookOutRight",
        "mouthSmileLeft", "mouthSmileRight", "mouthFrownLeft", "mouthFrownRight",
        "browDownLeft", "browDownRight", "browInnerUp", "browOuterUpLeft", "browOuterUpRight",
    ];

    private static readonly float[][] Weights = Array.ConvertAll(Enum.GetValues<Mood>(), mood => Array.ConvertAll(
        Shapes, shape => Recipe(mood).Where(part => shape.StartsWith(part.Shape, StringComparison.Ordinal)).Sum(part => part.Weight)));

    /// <summary>A weight for each of <see cref="Shapes"/>.</summary>
    public static ReadOnlySpan<float> Of(Mood mood) => Weights[(int)mood];

    /// <summary>What a glance adds to a shape. Its x goes to the person's right and its y up, each from -1 to 1.</summary>
    public static float OfGlance(Vector2 glance, int shape) => MathF.Max(0f, shape switch
    {
        LookUp or LookUp + 1 => glance.Y,
        LookDown or LookDown + 1 => -glance.Y,
        LookLeft or LookLeft + 1 => -glance.X,
        LookRight or LookRight + 1 => glance.X,
        _ => 0f,
    });

    // A name without its side means both sides. Each mood differs from its neighbours in at least two of brows, lids and mouth.
    private static (string Shape, float Weight)[] Recipe(Mood mood) => mood switch
    {
        Mood.Smile => [("mouthSmile", 0.85f), ("eyeSquint", 0.25f), ("browOuterUp", 0.2f), ("browInnerUp", 0.3f)],
        Mood.Joy => [("mouthSmile", 1f), ("A", 0.9f), ("eyeSquint", 0.7f), ("browOuterUp", 0.6f), ("browInnerUp", 0.45f)],
        Mood.Smirk =>
            [("mouthSmileLeft", 1f), ("eyeSquint", 0.35f), ("eyeBlink", 0.25f), ("browOuterUpLeft", 0.7f), ("browDownRight", 0.2f)],
        Mood.Frown => [("mouthFrown", 0.6f), ("browDown", 0.6f)],
        Mood.Angry => [("mouthFrown", 0.9f), ("E", 0.9f), ("browDown", 1f), ("eyeSquint", 0.45f)],
        Mood.Sad => [("mouthFrown", 1f), ("browInnerUp", 0.9f), ("eyeBlink", 0.3f), ("eyeLookDown", 0.6f)],
        Mood.Worry => [("mouthFrown", 0.5f), ("O", 0.14f), ("browInnerUp", 1f), ("eyeWide", 0.3f)],
        Mood.Surprise => [("O", 0.9f), ("eyeWide", 1f), ("browInnerUp", 0.55f), ("browOuterUp", 1f)],
        Mood.Fear => [("jawOpen", 0.45f), ("E", 0.7f), ("mouthFrown", 1f), ("eyeWide", 1f), ("browInnerUp", 1f)],
        Mood.Doubt => [("mouthFrownRight", 0.8f), ("browDownRight", 0.75f), ("eyeSquintRight", 0.6f), ("browOuterUpLeft", 1f)],
        Mood.Tired => [("eyeBlink", 0.45f), ("browInnerUp", 0.3f), ("mouthFrown", 0.3f)],
        Mood.Asleep => [("eyeBlink", 1f), ("mouthSmile", 0.3f), ("browInnerUp", 0.15f)],
        _ => [],
    };
}
