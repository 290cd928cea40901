using Engine.Ui.Painting;

namespace Engine.Rendering;

/// <summary>Draws the map as it is on waking, one draw for each kind of tile. A picture stands on its cell's centre.</summary>
[Needs(typeof(Tilemap))]
public sealed class TilemapRenderer : MeshRenderer
{
    private Tile[] _kinds = [];
    private Material? _material;

    /// <summary>Of all tiles. Without one they lie flat in the map.</summary>
    public Material? Material
    {
        get => _material;
        set
        {
            _material = value;
            Materials = [.. Enumerable.Repeat(value ?? new Material { Surface = Surface.Cutout, TwoSided = true }, _kinds.Length)];
        }
    }

    internal override (IPictureSource? Picture, Vector2 Size) CardOf(int section) =>
        (_kinds[section].Sprite, _kinds[section].Size ?? Vector2.One);

    protected internal override void OnWake()
    {
        var map = Owner.Require<Tilemap>();
        var kinds = map.Cells().Where(cell => cell.Tile.Size is not null).GroupBy(cell => cell.Tile).ToArray();
        var vertices = new List<Vertex>();
        var indices = new List<int>();
        var sections = new List<MeshSection>();
        foreach (var kind in kinds)
        {
            var start = indices.Count;
            foreach (var cell in kind)
            {
                Card.Add(vertices, indices, map.CentreOf(cell), kind.Key.Size.GetValueOrDefault());
            }

            sections.Add(new MeshSection(start, indices.Count - start));
        }

        _kinds = Array.ConvertAll(kinds, kind => kind.Key);
        Mesh = new Mesh([.. vertices], [.. indices], [.. sections]);
        Material = _material;
    }

    protected internal override void OnDestroyed() => Things.Destroy(Mesh);
}
