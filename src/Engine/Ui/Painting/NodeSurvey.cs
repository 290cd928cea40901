using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine.Hosting;
using SkiaSharp;

namespace Engine.Ui.Painting;

/// <summary>
/// Walks the nodes as the <see cref="NodePainter"/> would, and compares each graphic with what it was at the last walk. What differs
/// goes into the <see cref="Damage"/>; what moves fast, or is large and fades fast or keeps changing, stirs the <see cref="Tempo"/>.
/// </summary>
internal sealed class NodeSurvey
{
    /// <summary>In opacity a second.</summary>
    private const float CalmFade = 1.5f;

    private const float LargeShare = 0.1f;

    /// <summary>A badge that pops is no reason to draw the whole room more often; a coin that flies is.</summary>
    private const float SmallThingWeight = 0.25f;

    private const double FilmSeconds = 0.1;

    private readonly Dictionary<INodePainter, Seen> _seen = [];
    private readonly List<Change> _changes = [];
    private readonly Covers _covers = Session.State<Covers>();
    private long _walk;
    private int _before;
    private int _order;
    private SKMatrix _toTarget;
    private UiNode? _cover;
    private (long Walk, double At) _lastLargeChange;

    public Damage Damage { get; } = new();

    /// <param name="cover">Nothing behind this node can be seen.</param>
    public void Begin(UiNode? cover)
    {
        _walk++;
        _before = 0;
        _order = 0;
        _cover = cover;
        _covers.Clear();
        _changes.Clear();
        Damage.Areas.Clear();
    }

    public void Walk(UiNode node, Matrix3x2 toRoot, SKMatrix toTarget, Rect visible, float opacity)
    {
        _toTarget = toTarget;
        Walk(node, toRoot, visible, opacity, clips: 0);
    }

    /// <summary>Judges the changes, now that it is known what hides them. What the walks have not met is gone.</summary>
    public void End()
    {
        foreach (var change in _changes)
        {
            if (!_covers.Hide(change.Order, change.Was.Bounds))
            {
                Damage.Add(change.Was.Bounds);
            }

            if (!_covers.Hide(change.Order, change.Now.Bounds))
            {
                Damage.Add(change.Now.Bounds);
                Judge(change.Node, change.Was, change.Now);
            }
        }

        foreach (var (painter, seen) in _seen)
        {
            if (seen.Walk != _walk)
            {
                _seen.Remove(painter);
                Damage.Add(seen.Bounds);
            }
        }
    }

    private void Walk(UiNode node, Matrix3x2 toRoot, Rect visible, float opacity, int clips)
    {
        _cover = node == _cover ? null : _cover;
        opacity *= node.Opacity;
        if (opacity <= 0f || toRoot.GetDeterminant() == 0f)
        {
            return;
        }

        toRoot = NodeBounds.AsDrawn(node, toRoot);
        foreach (var painter in node.Painters)
        {
            if (_cover is null && NodeBounds.OfPainter(node, painter, toRoot).Intersect(visible) is { IsEmpty: false } bounds)
            {
                Compare(node, painter, toRoot, bounds, opacity, clips);
            }
        }

        if (node.Clip is { } clip)
        {
            visible = NodeBounds.Of(node.Box, 0f, toRoot).Intersect(visible);
            clips = HashCode.Combine(clips, clip, node.Box, toRoot);
        }

        var children = node.Children;
        for (var i = 0; i < children.Count && !visible.IsEmpty; i++)
        {
            var childToRoot = children[i].ToParent * toRoot;
            if (NodeBounds.IsWalked(node, children[i], childToRoot, visible))
            {
                Walk(children[i], childToRoot, visible, opacity, clips);
            }
        }
    }

    private void Compare(UiNode node, INodePainter painter, in Matrix3x2 toRoot, Rect bounds, float opacity, int clips)
    {
        var look = painter.Look;
        var alpha = (look?.Alpha ?? 1f) * opacity;
        if (alpha <= 0f)
        {
            // Never painted, but it must not count as waiting for its first drawing either.
            return;
        }

        var now = new Seen(
            _walk,
            _toTarget.MapRect(SKRect.Create(bounds.X, bounds.Y, bounds.Width, bounds.Height)),
            Corner(node.Box.Min, toRoot),
            Corner(node.Box.Max, toRoot),
            HashCode.Combine(node.Box.Size, toRoot, clips, _before),
            look is { } known ? known with { Alpha = alpha } : null);

        // With its neighbour in its place, a graphic notices that the order has changed.
        _before = RuntimeHelpers.GetHashCode(painter);
        ref var seen = ref CollectionsMarshal.GetValueRefOrAddDefault(_seen, painter, out var wasThere);
        _order++;
        if (!wasThere || look is null || !node.HasBeenDrawn || seen with { Walk = _walk } != now)
        {
            var was = wasThere ? seen : now with { Look = null };
            _changes.Add(IsNextFrameOf(was, now) && node.HasBeenDrawn
                ? FilmChange(node, toRoot, bounds, was, now)
                : new Change(_order, node, was, now));
        }

        seen = now;
        if (alpha >= 1f && clips == 0 && node.HasBeenDrawn && toRoot is { M12: 0f, M21: 0f } && painter.OpaqueInset is { } inset)
        {
            var area = NodeBounds.Of(node.Box, -inset, toRoot).Intersect(bounds);
            _covers.Add(_order, _toTarget.MapRect(SKRect.Create(area.X, area.Y, area.Width, area.Height)));
        }
    }

    /// <summary>Nothing but a part of the film that it shows has changed.</summary>
    private static bool IsNextFrameOf(in Seen was, in Seen now) =>
        now.Look is { Change.IsEmpty: false } look && was.Look is { } before && look.Frame == before.Frame + 1
            && was with { Walk = now.Walk, Look = look } == now && before with { Frame = look.Frame, Change = look.Change } == look;

    private Change FilmChange(UiNode node, in Matrix3x2 toRoot, Rect bounds, in Seen was, in Seen now)
    {
        const float Smoothing = 2f;
        var box = node.Box;
        var change = now.Look!.Value.Change;
        var part = new Rect(
            box.X + (change.X * box.Width), box.Y + (change.Y * box.Height), change.Width * box.Width, change.Height * box.Height);
        var area = NodeBounds.Of(part, Smoothing, toRoot).Intersect(bounds);
        var pixels = _toTarget.MapRect(SKRect.Create(area.X, area.Y, area.Width, area.Height));
        return new Change(_order, node, was with { Bounds = pixels }, now with { Bounds = pixels });
    }

    private void Judge(UiNode node, in Seen was, in Seen now)
    {
        var tempo = Tempo.Current;
        var share = now.Bounds.Width * now.Bounds.Height / (Screen.Width * Screen.Height);
        var moved = MathF.Max(SKPoint.Distance(was.Min, now.Min), SKPoint.Distance(was.Max, now.Max));
        tempo.NoteMove(share > LargeShare ? moved : moved * SmallThingWeight);
        var isFading = MathF.Abs(now.Look?.Alpha - was.Look?.Alpha ?? 0f) > CalmFade * tempo.Stride;
        if (share > LargeShare && isFading)
        {
            tempo.Stir();
        }

        var hasAppeared = was.Look is null && now.Look is not null;
        if (share > LargeShare && (isFading || hasAppeared) && node.Pacer is { } pacer)
        {
            tempo.NoteEntrance();
            pacer.EntranceBegan = hasAppeared ? GameClock.RealNow : pacer.EntranceBegan;
        }

        if ((now.Look is null || now.Look.Value.Hash != was.Look?.Hash) && share > LargeShare)
        {
            if (_lastLargeChange.Walk != _walk && GameClock.RealNow - _lastLargeChange.At < FilmSeconds)
            {
                tempo.Stir();
            }

            _lastLargeChange = (_walk, GameClock.RealNow);
        }
    }

    private SKPoint Corner(Vector2 corner, in Matrix3x2 toRoot)
    {
        var inRoot = Vector2.Transform(corner, toRoot);
        return _toTarget.MapPoint(inRoot.X, inRoot.Y);
    }

    private readonly record struct Change(int Order, UiNode Node, Seen Was, Seen Now);

    /// <summary>A graphic on the screen. <paramref name="Place"/> is a hash of where, how large, and behind which clips.</summary>
    private readonly record struct Seen(long Walk, SKRect Bounds, SKPoint Min, SKPoint Max, int Place, PaintedLook? Look);
}
