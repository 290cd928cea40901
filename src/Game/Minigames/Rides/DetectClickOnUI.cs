using Engine.Inputs;

namespace Game.Minigames.Rides;

/// <summary>Whether the pointer is over something on the layer "UI".</summary>
public static class DetectClickOnUI
{
    /// <summary>The list is filled anew by the next call.</summary>
    public static List<PointerHit> GetEventSystemRaycastResults() => Pointer.HitsAt(Input.PointerPosition, Session.State<Buffer>().Hits);

    public static bool IsPointerOverUIElement() => IsPointerOverUIElement(GetEventSystemRaycastResults());

    public static bool IsPointerOverUIElement(List<PointerHit> hits) => hits.Exists(static hit => hit.Layer == Layers.UI);

    private sealed class Buffer
    {
        public List<PointerHit> Hits { get; } = [];
    }
}
