namespace Engine.Objects;

/// <summary>
/// The session's slot behind a component's static <c>Instance</c>. What a later copy does (give way, stay harmless, take over)
/// differs from class to class, so each decides in its <c>OnWake</c>.
/// </summary>
public static class Singleton
{
    /// <summary>None once the holder is marked or destroyed, so that its successor can take the slot in the same frame.</summary>
    public static T? Of<T>() where T : Component => Session.State<Slot<T>>().Holder is { IsMarked: false } holder ? holder : null;

    /// <summary>Takes the slot, whoever holds it.</summary>
    public static void Set<T>(T component) where T : Component => Session.State<Slot<T>>().Holder = component;

    /// <summary>Takes the slot if it is free; false for a later copy.</summary>
    public static bool Claim<T>(T component) where T : Component
    {
        Set(Of<T>() ?? component);
        return Of<T>() == component;
    }

    /// <summary>The first copy takes the slot and outlives its scene; a later one destroys its whole object and gets false.</summary>
    public static bool ClaimForGood<T>(T component) where T : Component
    {
        if (!Claim(component))
        {
            Things.Destroy(component.Owner);
            return false;
        }

        Scenes.KeepAcrossScenes(component.Owner);
        return true;
    }

    private sealed class Slot<T> where T : Component
    {
        public T? Holder { get; set; }
    }
}
