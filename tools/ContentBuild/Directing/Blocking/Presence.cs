using System.Numerics;
using ContentBuild.Directing.Stock;
using Engine.Animation;

namespace ContentBuild.Directing.Blocking;

/// <summary>A way of carrying something.</summary>
/// <param name="Bone">What the thing follows.</param>
/// <param name="Offset">Its place on that bone.</param>
/// <param name="Turn">Its angles there.</param>
/// <param name="Standing">What whoever carries it plays, if they stand and were given no pose; likewise the next two.</param>
/// <param name="Seated">On a seat.</param>
/// <param name="Walking">Under way.</param>
internal sealed record Grip(
    string Bone, Vector3 Offset = default, Vector3 Turn = default, string? Standing = null, string? Seated = null, string? Walking = null)
{
    public static readonly Grip Reading = new("PropRight", Standing: "M_Phone_Look", Seated: "M_Sit_Phone", Walking: "M_Walk With Mobile");

    /// <summary>What it holds stands upright, however the hand is turned.</summary>
    public bool IsLevel { get; init; }

    /// <summary>Offset and turn while the carrier sits, if they differ.</summary>
    public (Vector3 Offset, Vector3 Turn)? OnSeat { get; init; }

    /// <summary>The angle and the rise of a camera that sees the thing's face while the carrier stands, if not those for all that is carried.</summary>
    public (float Angle, float Rise)? Front { get; init; }

    /// <summary>By the word behind the carrier's name: "You.arms".</summary>
    public static readonly IReadOnlyDictionary<string, Grip> All = new Dictionary<string, Grip>
    {
        ["hand"] = new("PropRight", Standing: "M_Hold", Walking: "M_Walk With Mobile"),
        ["palm"] = new("PropRight", new(0f, 0.02f, 0.01f), new(90f, 0f, 0f), "M_Hold", "M_Sit_Hold", "M_Walk With Mobile") { IsLevel = true },
        ["paper"] = Reading with { Offset = new(0f, 0.02f, 0.02f), Turn = new(90f, 0f, 0f) },
        ["reads"] = Reading,
        ["left"] = new("PropLeft"),
        ["box"] = new("PropBox", Standing: "M_Box_With_Idle", Walking: "M_Porter"),
        ["arms"] = new("Chest", new(-0.02f, -0.13f, 0.22f), new(20f, -90f, 0f), "M_Cradle", "M_Sit_Cradle", "M_Cradle_Stroll")
        {
            OnSeat = (new(-0.05f, -0.03f, 0.125f), new(72f, 0f, 0f)),
            Front = (38f, 40f),
        },
        ["back"] = new("PropBack"),
        ["chest"] = new("Chest"),
        ["head"] = new("Head", new(0f, 0.24f, 0f)),
        ["lap"] = new("Hips", new(0f, 0.08f, 0.28f)),
        ["ankle"] = new("LeftLowerLeg", new(0f, -0.355f, -0.02f)),
        ["left-foot"] = new("LeftFoot"),
        ["right-foot"] = new("RightFoot"),
    };
}

/// <summary>Somebody or something that has been put somewhere.</summary>
/// <param name="Name">As the directions write it: "Ottilie", "chair#2".</param>
/// <param name="Role">What it is.</param>
/// <param name="Place">Where it stays until it is put elsewhere; what is carried goes with its carrier.</param>
/// <param name="Station">For what is carried, the offset and the turn in the grip.</param>
internal sealed record Presence(string Name, Role Role, Place Place, Station Station)
{
    /// <summary>The line of the direction that put it here.</summary>
    public int Line { get; init; }

    /// <summary>A pose that a direction gave, which wins over the station's and over what a load asks for.</summary>
    public string? Pose { get; init; }

    public Mood? Mood { get; init; }

    public (string Name, Grip Grip)? Carrier { get; init; }

    public float Scale { get; init; } = 1f;

    /// <summary>A thing is only seen while this flag of the story is set.</summary>
    public string? Flag { get; init; }
}
