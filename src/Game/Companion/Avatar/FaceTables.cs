/*
 * Holds the face data as tables that are chained by plain strings. A gesture leads through
 * GestureMood to the name of an expression, that name leads through Expressions to shapes and
 * weights, and AumiFaceDriver finds the shapes on the mesh by name or by their place in FaceOrder.
 * A misspelt shape or gesture raises no error: the driver skips the shape and shows neutral for
 * the gesture. Inserting or moving a name in FaceOrder shifts the index of those after it, and so
 * changes which shapes move on a mesh without matching names.
 */
using System.Collections.Frozen;
using System.Collections.Immutable;

namespace Game.Companion.Avatar;

/// <summary>The shapes of her face, the expressions that are mixed from them, and the expression that goes with each gesture.</summary>
public static class FaceTables
{
    /// <summary>
    /// It must stay a key of Expressions: the driver falls back to it for unknown names and then
    /// looks it up without a check.
    /// </summary>
    public const string Neutral = "neutral";

    /// <summary>A mesh whose shapes have other names is taken to have them in this order.</summary>
    public static readonly ImmutableArray<string> FaceOrder =
    [
        "eyeBlinkLeft", "eyeLookDownLeft", "eyeLookInLeft", "eyeLookOutLeft", "eyeLookUpLeft", "eyeSquintLeft", "eyeWideLeft",
        "eyeBlinkRight", "eyeLookDownRight", "eyeLookInRight", "eyeLookOutRight", "eyeLookUpRight", "eyeSquintRight", "eyeWideRight",
        "jawForward", "jawLeft", "jawRight", "jawOpen", "mouthClose", "mouthFunnel", "mouthPucker", "mouthRight", "mouthLeft",
        "mouthSmileLeft", "mouthSmileRight", "mouthFrownRight", "mouthFrownLeft", "mouthDimpleLeft", "mouthDimpleRight",
        "mouthStretchLeft", "mouthStretchRight", "mouthRollLower", "mouthRollUpper", "mouthShrugLower", "mouthShrugUpper",
        "mouthPressLeft", "mouthPressRight", "mouthLowerDownLeft", "mouthLowerDownRight", "mouthUpperUpLeft", "mouthUpperUpRight",
        "browDownLeft", "browDownRight", "browInnerUp", "browOuterUpLeft", "browOuterUpRight",
        "cheekPuff", "cheekSquintLeft", "cheekSquintRight", "noseSneerLeft", "noseSneerRight",
        "sil", "A", "E", "I", "O", "U", "FF", "PMB", "TH", "DD",
    ];

    /// <summary>Weights run from 0 to 100.</summary>
    public static readonly FrozenDictionary<string, (string Shape, float Weight)[]> Expressions =
        new Dictionary<string, (string, float)[]>
        {
            // Neutral is a faint smile, not an empty face. After "happy" the cheeks ease from 70
            // to 8, while the brows and the eye squint, which are not named here, sink to 0. "sad"
            // and "proud" belong to no gesture, so they are reached only by giving SetExpression
            // their name.
            [Neutral] = [.. Both("mouthSmile", 35), .. Both("cheekSquint", 8)],
            ["warm"] = [.. Both("mouthSmile", 75), .. Both("cheekSquint", 25), ("browInnerUp", 15)],
            ["happy"] = [.. Both("mouthSmile", 100), .. Both("cheekSquint", 70), .. Both("browOuterUp", 50), .. Both("eyeSquint", 25)],
            ["amused"] =
            [
                ("mouthSmileLeft", 95), ("mouthSmileRight", 45), ("browOuterUpLeft", 75), ("mouthDimpleLeft", 55), .. Both("eyeSquint", 30),
            ],
            ["flirty"] =
            [
                ("mouthSmileLeft", 80), ("mouthSmileRight", 45), .. Both("eyeSquint", 45), ("browOuterUpLeft", 60), ("mouthDimpleLeft", 35),
            ],
            ["serious"] = [.. Both("browDown", 75), .. Both("mouthPress", 55)],
            ["concerned"] = [("browInnerUp", 100), .. Both("browDown", 25), .. Both("mouthFrown", 50), .. Both("mouthStretch", 25)],
            ["sad"] = [("browInnerUp", 100), .. Both("mouthFrown", 75), .. Both("eyeSquint", 15)],
            ["angry"] = [.. Both("browDown", 100), .. Both("noseSneer", 50), .. Both("mouthPress", 60), .. Both("eyeSquint", 45)],
            ["surprised"] = [.. Both("eyeWide", 100), ("browInnerUp", 65), .. Both("browOuterUp", 85)],
            ["proud"] = [.. Both("mouthSmile", 75), .. Both("browOuterUp", 40), .. Both("mouthDimple", 35)],
        }.ToFrozenDictionary();

    /// <summary>Any other gesture is neutral.</summary>
    public static readonly FrozenDictionary<string, string> GestureMood = new Dictionary<string, string[]>
    {
        ["warm"] = ["wave_hi", "nod_yes", "self_hug", "goodnight", "drinking_coffee"],
        ["happy"] = ["celebrate", "dance", "dance_long", "dance_short", "laugh", "peekaboo", "laugh_2", "dance_short_2"],
        ["flirty"] =
        [
            "blow_kiss", "flirty_laugh", "shy", "blow_kiss_2", "blow_kiss_close", "kiss_to_camera", "kiss_to_camera_2", "tease",
            "applying_lipstick",
        ],
        ["amused"] = ["relax", "shrug", "fixing_hair", "move_closer", "nails_idle", "talking_close", "checking_makeup"],
        ["concerned"] = ["apologize", "concern"],
        ["serious"] = ["shake_no", "present", "think"],
        ["surprised"] = ["surprised"],
        [Neutral] = ["talking_2"],
        ["angry"] = ["argue"],
    }.SelectMany(mood => mood.Value, (mood, gesture) => KeyValuePair.Create(gesture, mood.Key)).ToFrozenDictionary();

    /// <summary>
    /// Gives two entries that are spliced into an expression: "mouthSmile" with 35 becomes
    /// "mouthSmileLeft" and "mouthSmileRight", both at 35. Use it only for shapes that exist in
    /// FaceOrder with both endings; "browInnerUp" has no sides and is entered alone. If an
    /// expression names a shape twice, the later weight wins, because the driver writes them in
    /// order.
    /// </summary>
    private static (string, float)[] Both(string shape, float weight) => [(shape + "Left", weight), (shape + "Right", weight)];
}
