using Engine.Hosting;

namespace Engine.Rendering.Drawing;

/// <summary>Follows a few points of everything that the cameras see, and tells the <see cref="Tempo"/> how fast they cross the screen.</summary>
internal sealed class MotionWatch
{
    private const float LandmarkDistance = 6f;

    /// <summary>A hand may move three times as fast as a whole person before a film's rate looks poor.</summary>
    private const float GestureWeight = 0.33f;

    /// <summary>
    /// In screen heights. What is smaller and swings without leaving its place, such as a dog's tail, counts by the area that it covers.
    /// </summary>
    private const float LargeExtent = 0.2f;

    private readonly List<Vector2> _points = [];
    private readonly Dictionary<int, Vector3> _landmarks = [];
    private int _count;
    private int _cast;
    private float _farthest;
    private Matrix4x4 _toScreen;
    private Vector2 _halfSize;

    public void Look(List<Camera> cameras)
    {
        var cast = default(HashCode);
        _count = 0;
        _farthest = 0f;
        foreach (var camera in cameras)
        {
            cast.Add(camera.InstanceId);
            Aim(camera);
            foreach (var renderer in Stage.Current.Renderers)
            {
                if (renderer is { IsMarked: false, Mesh: { IsDestroyed: false } mesh } && camera.Sees(renderer.Owner.Layer))
                {
                    cast.Add((renderer.InstanceId, mesh.InstanceId));
                    Follow(renderer, mesh);
                }
            }
        }

        // With another cast, the points are not those of the last look.
        if (cast.ToHashCode() == _cast)
        {
            Tempo.Current.NoteMove(_farthest);
        }
        else
        {
            _cast = cast.ToHashCode();
            _landmarks.Clear();
        }
    }

    private void Aim(Camera camera)
    {
        var pixels = camera.PixelRect;
        _toScreen = camera.View * camera.Projection;
        _halfSize = pixels.Size / 2f;
        Note(pixels.Min);
        Note(pixels.Max);

        // What lay ahead of the camera at the last look has moved by as much as the camera has.
        var ahead = camera.Placement.Position + (camera.Placement.Forward * LandmarkDistance) + camera.Placement.Right;
        if (_landmarks.TryGetValue(camera.InstanceId, out var before) && before != ahead)
        {
            _farthest = MathF.Max(_farthest, Vector3.Distance(before, ahead) * camera.Projection.M22 * _halfSize.Y / LandmarkDistance);
        }

        _landmarks[camera.InstanceId] = ahead;
    }

    private void Follow(MeshRenderer renderer, Mesh mesh)
    {
        if (renderer is not SkinnedRenderer skinned)
        {
            var toWorld = renderer.Placement.ToWorld;
            var (min, max) = (Locate(Vector3.Transform(mesh.Bounds.Min, toWorld)), Locate(Vector3.Transform(mesh.Bounds.Max, toWorld)));
            var extent = Vector2.Distance(min, max) / (LargeExtent * Screen.Height);
            var weight = extent < 1f ? extent * extent : 1f;
            Note(Locate(toWorld.Translation));
            Note(min, weight);
            Note(max, weight);
            return;
        }

        for (var i = 0; i < skinned.Bones.Length; i++)
        {
            Note(Locate(skinned.Bones[i] is { IsDestroyed: false } bone ? bone.Position : default), i == 0 ? 1f : GestureWeight);
        }
    }

    /// <summary>In pixels; not a number where the point is out of view.</summary>
    private Vector2 Locate(Vector3 point)
    {
        var seen = Vector4.Transform(point, _toScreen);
        var isInView = MathF.Abs(seen.X) < seen.W && MathF.Abs(seen.Y) < seen.W;
        return isInView ? seen.AsVector2() / seen.W * _halfSize : Vector2.NaN;
    }

    private void Note(Vector2 pixel, float weight = 1f)
    {
        if (_count == _points.Count)
        {
            _points.Add(pixel);
        }

        // Not a number, and so no move, where the point is or was out of view.
        var moved = Vector2.Distance(_points[_count], pixel) * weight;
        _farthest = moved > _farthest ? moved : _farthest;
        _points[_count++] = pixel;
    }
}
