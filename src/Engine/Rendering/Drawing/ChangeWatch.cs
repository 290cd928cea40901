using System.Runtime.InteropServices;
using Engine.Hosting;

namespace Engine.Rendering.Drawing;

/// <summary>
/// Finds the part of a camera's picture that has changed since it was last drawn, so that a room is not drawn again for the sake of one
/// person's breath. A camera that drifts is held still until it is half a pixel off.
/// </summary>
internal sealed class ChangeWatch
{
    private const float HeldPixels = 0.5f;
    private const float EdgePixels = 2f;

    /// <summary>A door that has been opened counts as scenery again after so many looks.</summary>
    private const int LooksToStand = 100;

    private const int LooksToFetchRoom = 60;

    private readonly Dictionary<object, Seen> _seen = [];
    private readonly Scenery _scenery = new();
    private readonly SoftQuadBatch _quads = new();
    private Rect _pixels;
    private Rect _changed;
    private int _setting;
    private long _look;
    private int _looksWithoutRoom;

    /// <summary>What the picture was drawn with, and its changed parts must be.</summary>
    public Matrix4x4 ViewProjection { get; private set; }

    /// <summary>The last look found the whole picture out of date, as with another view, so that nothing of it was worth keeping.</summary>
    public bool IsAnew { get; private set; }

    /// <summary>In the target's pixels; empty when nothing has changed, and the camera's whole rectangle when everything has.</summary>
    public Rect Look(Camera camera, bool whole)
    {
        var settings = camera.Settings.Alive() ?? SceneSettings.Current;
        var setting = HashCode.Combine(
            StageLooks.OfLight(settings), camera.PixelRect, camera.Background, camera.ClearColour, camera.Target, camera.LayerMask);
        var now = camera.View * camera.Projection;
        _pixels = camera.PixelRect;
        whole |= setting != _setting || IsOff(camera, now);
        _setting = setting;
        IsAnew = whole;
        ViewProjection = whole ? now : ViewProjection;
        _changed = default;
        _look++;
        if (whole)
        {
            _scenery.Drop();
        }

        foreach (var renderer in Stage.Current.Renderers)
        {
            if (renderer is { IsMarked: false, Mesh: { IsDestroyed: false } mesh } && camera.Sees(renderer.Owner.Layer))
            {
                Compare(renderer, StageLooks.Of(renderer, mesh), StageLooks.ReachOf(renderer, mesh));
            }
        }

        foreach (var light in Stage.Current.Lights)
        {
            if (light is { IsMarked: false, Kind: LightKind.Lamp } && StageLooks.LampsKeepApart)
            {
                Compare(light, StageLooks.Of(light), StageLooks.ReachOf(light));
            }
        }

        CompareSoftThings(camera, settings.KeyDirection.Direction());
        foreach (var (thing, seen) in _seen)
        {
            if (seen.Look != _look)
            {
                _seen.Remove(thing);
                _scenery.Drop(thing);
                Include(seen.Reach);
            }
        }

        return whole ? _pixels : _changed;
    }

    /// <summary>
    /// What stands still in the picture, as of the last look. It may have to be drawn first. None yet for a picture that has just appeared:
    /// fetching the memory takes a software driver longer than the rest of the frame.
    /// </summary>
    public Scenery? FindScenery()
    {
        if (_scenery.IsDrawn)
        {
            return _scenery;
        }

        if (!_scenery.HasRoom && ++_looksWithoutRoom < LooksToFetchRoom && !Tempo.Current.IsResting)
        {
            return null;
        }

        _scenery.Clear();
        foreach (var (thing, seen) in _seen)
        {
            if (thing is MeshRenderer and not SkinnedRenderer && seen.ChangedAt < _look - LooksToStand)
            {
                _scenery.Add(thing);
            }
        }

        return _scenery;
    }

    /// <summary>There is no picture to watch any more.</summary>
    public void LetGo()
    {
        _scenery.LetGo();
        _looksWithoutRoom = 0;
    }

    private void CompareSoftThings(Camera camera, Vector3 toLight)
    {
        foreach (var blob in Stage.Current.Blobs)
        {
            if (!blob.IsMarked && camera.Sees(blob.Owner.Layer))
            {
                _quads.Begin(camera.Placement);
                blob.AddTo(_quads, toLight);
                CompareQuads(blob);
            }
        }

        foreach (var source in Stage.Current.QuadSources)
        {
            if (source is not Thing { IsMarked: true } && camera.Sees(source.Layer))
            {
                _quads.Begin(camera.Placement);
                source.AddQuads(_quads);
                CompareQuads(source);
            }
        }
    }

    private void CompareQuads(object source)
    {
        var hash = default(HashCode);
        var reach = Bounds.Empty;
        hash.AddBytes(MemoryMarshal.AsBytes(_quads.Corners));
        foreach (var corner in _quads.Corners)
        {
            reach = reach.With(corner.Position);
        }

        if (_quads.Count > 0)
        {
            Compare(source, hash.ToHashCode(), reach);
        }
    }

    private void Compare(object thing, int hash, Bounds reach)
    {
        ref var seen = ref CollectionsMarshal.GetValueRefOrAddDefault(_seen, thing, out var wasThere);
        var changedAt = wasThere ? seen.ChangedAt : long.MinValue;
        if (!wasThere || seen.Hash != hash)
        {
            Include(wasThere ? seen.Reach : reach);
            Include(reach);
            changedAt = wasThere ? _look : changedAt;
            _scenery.Drop(thing);
        }

        seen = new Seen(_look, changedAt, hash, reach);
    }

    private void Include(Bounds reach)
    {
        var min = new Vector2(float.MaxValue);
        var max = new Vector2(float.MinValue);
        var behind = 0;
        for (var corner = 0; corner < 8; corner++)
        {
            var share = new Vector3(corner & 1, (corner >> 1) & 1, corner >> 2);
            var seen = Vector4.Transform(reach.Min + (reach.Size * share), ViewProjection);
            behind += seen.W > 0f ? 0 : 1;
            min = Vector2.Min(min, PixelOf(seen));
            max = Vector2.Max(max, PixelOf(seen));
        }

        // What reaches from before the camera to behind it may be anywhere in the picture.
        var edge = new Vector2(EdgePixels);
        var area = behind == 0 ? Rect.Between(Vector2.Round(min - edge), Vector2.Round(max + edge)).Intersect(_pixels) : _pixels;
        if (behind < 8 && !area.IsEmpty)
        {
            _changed = _changed.IsEmpty ? area : Rect.Between(Vector2.Min(_changed.Min, area.Min), Vector2.Max(_changed.Max, area.Max));
        }
    }

    /// <summary>Tried on a near and a far point, away from the middle, which between them show every kind of move and zoom.</summary>
    private bool IsOff(Camera camera, in Matrix4x4 now)
    {
        var place = camera.Placement;

        // A test compares pictures to the pixel.
        var allowed = Session.Find<GameSetup>() is { RealTime: true } ? HeldPixels : 0f;
        foreach (var distance in (ReadOnlySpan<float>)[2f, 20f])
        {
            var point = place.Position + ((place.Forward + ((place.Right + place.Up) * 0.15f)) * distance);
            if (!(Vector2.Distance(PixelOf(Vector4.Transform(point, now)), PixelOf(Vector4.Transform(point, ViewProjection))) <= allowed))
            {
                return true;
            }
        }

        return false;
    }

    private Vector2 PixelOf(Vector4 seen) => _pixels.Centre + (seen.AsVector2() / seen.W * _pixels.Size / 2f);

    private readonly record struct Seen(long Look, long ChangedAt, int Hash, Bounds Reach);
}
