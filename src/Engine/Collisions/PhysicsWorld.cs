/*
 * Once per fixed step, fills a list of touching pairs, pushing overlapping solid colliders apart
 * as it goes, and compares it with the previous step's list to choose exit, stay or enter for each
 * pair. The two lists swap roles at each step. Handlers run only after the parting is over, exits
 * first.
 */
namespace Engine.Collisions;

/// <summary>
/// Finds contacts after each fixed step, parts solid colliders and tells the handlers. A scene has dozens of colliders, so
/// every pair is tried.
/// </summary>
internal sealed class PhysicsWorld
{
    private List<(Collider A, Collider B)> _touching = [];
    private List<(Collider A, Collider B)> _touchedBefore = [];

    public PhysicsWorld() => FrameLoop.Register(FrameStep.Fixed, Step, order: 100);

    public List<Collider> Colliders { get; } = [];

    /// <summary>
    /// Null stands for a collider that can't be pushed: it has no body, or one that isn't live and
    /// free.
    /// </summary>
    private static Body? MovingBodyOf(Collider collider) => collider.Body is { IsLive: true, IsFree: true } body ? body : null;

    /// <summary>
    /// The normal leads from a towards b, so a goes against it and b along it. With a depth of 0.2,
    /// two moving bodies go 0.1 each and a single one the full 0.2; if neither moves, the overlap
    /// stays.
    /// </summary>
    private static void Part(Collider a, Collider b, Vector3 normal, float depth)
    {
        var (first, second) = (MovingBodyOf(a), MovingBodyOf(b));
        var share = first != null && second != null ? depth / 2f : depth;
        first?.PushOut(-normal, share);
        second?.PushOut(normal, share);
        // Later pairs of the same pass test these shapes, which must follow the push.
        a.Locate();
        b.Locate();
    }

    private static void Tell((Collider A, Collider B) pair, Action<IContactHandler, Collider> notice)
    {
        Tell(pair.A, pair.B, notice);
        Tell(pair.B, pair.A, notice);
    }

    // A handler may switch either collider off; the rest of that contact is then not told.
    private static void Tell(Collider collider, Collider other, Action<IContactHandler, Collider> notice)
    {
        if (!collider.IsLive || !other.IsLive)
        {
            return;
        }

        Tell(collider.Owner, other, notice);
        // Handlers on the body's object hear of its colliders too. Without the comparison, those
        // on a shared object would be told twice.
        if (collider.Body != null && collider.Body.Owner != collider.Owner)
        {
            Tell(collider.Body.Owner, other, notice);
        }
    }

    private static void Tell(SceneObject item, Collider other, Action<IContactHandler, Collider> notice)
    {
        for (var i = 0; i < item.Components.Count; i++)
        {
            // Inside the loop, so that a handler that throws is logged and the others are still
            // told.
            try
            {
                if (item.Components[i] is IContactHandler handler and Component { IsLive: true })
                {
                    notice(handler, other);
                }
            }
            catch (Exception failure)
            {
                EngineLog.Exception(failure);
            }
        }
    }

    private void Step()
    {
        (_touchedBefore, _touching) = (_touching, _touchedBefore);
        FindContacts();
        foreach (var pair in _touchedBefore)
        {
            if (!_touching.Contains(pair))
            {
                Tell(pair, static (handler, other) => handler.OnExit(other));
            }
        }

        foreach (var pair in _touching)
        {
            // A pair that touches in steps 1 and 2 but not in 3 gets OnEnter, OnStay, then OnExit.
            Tell(pair, _touchedBefore.Contains(pair)
                ? static (handler, other) => handler.OnStay(other)
                : static (handler, other) => handler.OnEnter(other));
        }
    }

    private void FindContacts()
    {
        _touching.Clear();
        Colliders.ForEach(static collider => collider.Locate());
        for (var i = 0; i < Colliders.Count; i++)
        {
            for (var j = i + 1; j < Colliders.Count; j++)
            {
                // Equal bodies are the same one, or none on both sides.
                var (a, b) = (Colliders[i], Colliders[j]);
                if (a.Body == b.Body || a.IsMarked || b.IsMarked || !a.Shape.Overlaps(b.Shape, out var normal, out var depth))
                {
                    continue;
                }

                // Ordered by id, so that a pair equals its entry from the step before even if the
                // order of the colliders has changed: 7 and 3 are kept as (3, 7).
                _touching.Add(a.InstanceId < b.InstanceId ? (a, b) : (b, a));
                // Triggers are noted as contacts but push nothing.
                if (!a.IsTrigger && !b.IsTrigger)
                {
                    Part(a, b, normal, depth);
                }
            }
        }
    }
}
