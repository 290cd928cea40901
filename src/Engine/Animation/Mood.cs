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
    public const int BlinkLeft = 0, BlinkRight = 1, FirstVowel = 2, VowelCount = 3, FirstLid = 6, LidCount = 4;

    public static readonly string[] Shapes =
    [
        Face.BlinkShape, "eyeBlinkRight", "A", "E", "O", "jawOpen", "eyeSquintLeft", "eyeSquintRight", "eyeWideLeft", "eyeWideRight",
        "mouthSmileLeft", "mouthSmileRight", "mouthFrownLeft", "mouthFrownRight",
        "browDownLeft", "browDownRight", "browInnerUp", "browOuterUpLeft", "browOuterUpRight",
    ];

    private static readonly float[][] Weights = Array.ConvertAll(Enum.GetValues<Mood>(), mood => Array.ConvertAll(
        Shapes, shape => Recipe(mood).Where(part => shape.StartsWith(part.Shape, StringComparison.Ordinal)).Sum(part => part.Weight)));

    /// <summary>A weight for each of <see cref="Shapes"/>.</summary>
    public static ReadOnlySpan<float> Of(Mood mood) => Weights[(int)mood];

    // A name without its side means both sides. Brows go beyond their full weight, to be read on a small stage.
    private static (string Shape, float Weight)[] Recipe(Mood mood) => mood switch
    {
        Mood.Smile => [("mouthSmile", 0.85f), ("eyeSquint", 0.25f), ("browOuterUp", 0.2f)],
        Mood.Joy => [("mouthSmile", 1f), ("A", 0.55f), ("eyeSquint", 0.55f), ("browOuterUp", 0.5f), ("browInnerUp", 0.3f)],
        Mood.Smirk => [("mouthSmileLeft", 1f), ("eyeSquint", 0.4f), ("browOuterUpLeft", 0.7f)],
        Mood.Frown => [("mouthFrown", 0.6f), ("browDown", 1.1f)],
        Mood.Angry => [("mouthFrown", 0.9f), ("browDown", 1.9f), ("eyeSquint", 0.7f), ("eyeBlink", 0.15f)],
        Mood.Sad => [("mouthFrown", 1f), ("browInnerUp", 1.5f), ("eyeBlink", 0.3f)],
        Mood.Worry => [("mouthFrown", 0.5f), ("browInnerUp", 1.5f), ("eyeWide", 0.25f)],
        Mood.Surprise => [("O", 0.8f), ("eyeWide", 1f), ("browInnerUp", 0.7f), ("browOuterUp", 1f)],
        Mood.Fear => [("jawOpen", 0.5f), ("mouthFrown", 0.8f), ("eyeWide", 1f), ("browInnerUp", 1.5f)],
        Mood.Doubt => [("mouthFrownRight", 0.6f), ("browDownRight", 1.3f), ("eyeSquintRight", 0.5f), ("browOuterUpLeft", 1f)],
        Mood.Tired => [("eyeBlink", 0.45f), ("browInnerUp", 0.4f), ("mouthFrown", 0.25f)],
        Mood.Asleep => [("eyeBlink", 1f)],
        _ => [],
    };
}
