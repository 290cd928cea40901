namespace Engine.Ui.Interaction;

/// <summary>
/// The scene UI takes pointer input while one of these is live. When a canvas shows and none exists, one is made that outlasts
/// scenes; to silence the UI, switch that one off.
/// </summary>
public sealed class PointerRouter : Component
{
    /// <summary>The one that is live, if any.</summary>
    public static PointerRouter? Current => Session.State<PointerRouting>().Routers.Find(static router => router.IsLive);

    protected internal override void OnWake() => Session.State<PointerRouting>().Routers.Add(this);

    protected internal override void OnDestroyed() => Session.State<PointerRouting>().Routers.Remove(this);
}
