using System.Runtime.CompilerServices;

namespace Engine.Rendering.Import;

/// <summary>
/// Compresses the triangles of loaded models, which only the graphics card needs: a day holds dozens of people and places at once, and packed,
/// they weigh less than half. That takes a second of a processor, so it waits until the game rests, and nobody waits for the day.
/// </summary>
internal sealed class MeshPacking
{
    /// <summary>By mesh, since one that is drawn outlives its model. The values mean nothing.</summary>
    private readonly ConditionalWeakTable<Mesh, object> _fresh = [];

    private volatile bool _isDue;

    public static MeshPacking Current => Session.State<MeshPacking>();

    /// <summary>Models have been loaded since the last time.</summary>
    public bool IsDue => _isDue;

    /// <summary>Any thread.</summary>
    public void Add(Mesh mesh)
    {
        _fresh.AddOrUpdate(mesh, this);
        _isDue = true;
    }

    public Task RunAsync()
    {
        _isDue = false;
        return BackgroundWork.Run(() =>
        {
            foreach (var (mesh, _) in _fresh)
            {
                _fresh.Remove(mesh);
                mesh.Pack();
                mesh.LightTwin?.Pack();
            }
        });
    }
}
