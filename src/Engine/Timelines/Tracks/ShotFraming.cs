using Engine.Rendering;

namespace Engine.Timelines.Tracks;

/// <summary>Where a camera stands to show people at a size. The top quarter of the picture is left to the header.</summary>
public static class ShotFraming
{
    /// <summary>Metres from the bone of the head to the middle of the face.</summary>
    public const float FaceAboveNeck = 0.12f;

    /// <summary>Further back with the usual lens, the camera would see past the edges of a room.</summary>
    private const float WideLens = 46f;

    public static float LensOf(ShotSize size) => size == ShotSize.Wide ? WideLens : Camera.StageFieldOfView;

    /// <summary>How far below a face the middle of the picture lies.</summary>
    public static float Drop(ShotSize size) => size switch
    {
        ShotSize.Detail => 0f,
        ShotSize.Close => 0.02f,
        ShotSize.Medium => 0.15f,
        ShotSize.Full => 0.4f,
        _ => 0.3f,
    };

    /// <summary>Keeps all points in the picture; angle, rise and lens are those of a <see cref="CameraTrack.Shot"/>.</summary>
    public static (Vector3 Eye, Vector3 Aim) Of(ReadOnlySpan<Vector3> points, ShotSize size, float angle, float rise, float fov)
    {
        var turn = Rotations.Euler(rise, -angle, 0f);
        var least = Vector3.PositiveInfinity;
        var most = Vector3.NegativeInfinity;
        foreach (var point in points)
        {
            var seen = Quaternion.Inverse(turn).Turn(point);
            least = Vector3.Min(least, seen);
            most = Vector3.Max(most, seen);
        }

        var span = most - least;
        var height = Math.Max(HeightOf(size) + span.Y, (span.X + (HeightOf(size) * 0.55f)) / Camera.StageAspect);
        var aim = turn.Turn((least + most) / 2f);
        return (aim - turn.Turn(Vector3.UnitZ * ((height / 2f / float.TanPi(fov / 360f)) + (span.Z / 2f))), aim);
    }

    /// <summary>The metres that the picture spans around one point.</summary>
    private static float HeightOf(ShotSize size) => size switch
    {
        ShotSize.Detail => 0.6f,
        ShotSize.Close => 1.05f,
        ShotSize.Medium => 1.8f,
        ShotSize.Full => 3f,
        _ => 4.8f,
    };
}
