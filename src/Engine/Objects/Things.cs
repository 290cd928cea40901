namespace Engine.Objects;

/// <summary>Cloning and destroying.</summary>
public static class Things
{
    /// <summary>The object itself, or null when it is a destroyed <see cref="Thing"/>. Also for interface-typed references.</summary>
    public static T? Alive<T>(this T? thing) where T : class => thing is Thing { IsDestroyed: true } ? null : thing;

    /// <summary>Marks the thing now; it is destroyed at the end of the frame and reads as alive until then.</summary>
    public static void Destroy(Thing? thing)
    {
        if (thing != null && !thing.IsMarked)
        {
            thing.Mark();
            DestroyAtFrameEnd(thing);
        }
    }

    /// <summary>Destroys the thing after so many seconds of game time.</summary>
    public static void Destroy(Thing? thing, double seconds) => DestroyLaterAsync(thing, seconds).Forget();

    public static void DestroyNow(Thing? thing)
    {
        if (thing != null)
        {
            thing.Mark();
            thing.CarryOutDestroy();
        }
    }

    /// <summary>
    /// Copies a template, or any live object, with everything under it; given a component, returns that component's copy.
    /// The copy keeps the template's local placement and wakes inside this call if it is active in the tree.
    /// </summary>
    public static T Clone<T>(T template, Placement? parent = null) where T : Thing => Cloner.Clone(template, parent, pose: null);

    /// <summary>As <see cref="Clone{T}(T, Placement?)"/>, at a place in the world.</summary>
    public static T Clone<T>(T template, Vector3 position, Quaternion rotation, Placement? parent = null) where T : Thing =>
        Cloner.Clone(template, parent, (position, rotation));

    internal static void DestroyAtFrameEnd(Thing marked) => Session.State<Doomed>().Marked.Enqueue(marked);

    internal static void CarryOutDestroys()
    {
        var marked = Session.State<Doomed>().Marked;
        while (marked.TryDequeue(out var thing))
        {
            DestroyNow(thing);
        }
    }

    private static async Task DestroyLaterAsync(Thing? thing, double seconds)
    {
        await Frames.Delay(seconds);
        Destroy(thing);
    }

    private sealed class Doomed
    {
        public Queue<Thing> Marked { get; } = new();
    }
}
