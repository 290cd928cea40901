/*
 * Turns a painted tile map into separate scene objects under this component's own placement. Build
 * picks a template or the billboard quad for each cell and sets the result at the cell's centre,
 * plus a rise that Instance or Quad works out. What was made is remembered in _spawned, so that
 * Clear, which Build calls first, can destroy it before a new set is added.
 */
namespace Game.Cutscenes.Billboards;

/// <summary>Puts an object on each painted cell of a map: the tile's template, or else a billboard with its sprite.</summary>
public sealed class TilemapBillboardSpawner : Component
{
    private readonly List<SceneObject> _spawned = [];

    [Authored] private Tilemap? Tilemap { get; set; }

    /// <summary>Of several for one tile, the first counts.</summary>
    [Authored] private List<TilePrefab> Mappings { get; set; } = [];

    [Authored] private SceneObject? DefaultPrefab { get; set; }

    /// <summary>Without it, tiles that have no template are left out.</summary>
    [Authored] private Material? BillboardMaterial { get; set; }

    /// <summary>A billboard has its sprite's size instead of the cell's.</summary>
    [Authored] private bool FitToSprite { get; set; } = true;

    [Authored] private ShadowMode QuadShadows { get; set; } = ShadowMode.On;

    [Authored] private bool AnchorToBottom { get; set; } = true;

    [Authored] private bool HideTilemapRenderer { get; set; } = true;

    [Authored] private bool BuildOnStart { get; set; } = true;

    public void Build()
    {
        if (Tilemap.Alive() is not { } map)
        {
            EngineLog.Error("[TilemapBillboardSpawner] No Tilemap assigned.");
            return;
        }

        Clear();
        foreach (var cell in map.Cells())
        {
            // An entry without a prefab is passed over, so a later entry for the same tile, or
            // else the default, can still supply the template.
            var mapping = Mappings.Find(entry => entry.tile == cell.Tile && entry.prefab != null);
            var template = mapping?.prefab ?? DefaultPrefab.Alive();
            if (template is null && BillboardMaterial == null)
            {
                continue;
            }

            var (item, rise) = template is null ? Quad(cell.Tile, map.CellSize) : Instance(template, mapping, map.CellSize);
            item.Name = Invariant($"{item.Name}_{cell.X}_{cell.Y}");
            // The rise follows the world's Y axis, so a tilted map doesn't tilt it.
            item.Placement.Position = map.Placement.PointToWorld(map.CentreOf(cell)) + (Vector3.UnitY * rise);
            _spawned.Add(item);
        }

        if (HideTilemapRenderer && map.Owner.Get<TilemapRenderer>() is { } flat)
        {
            flat.On = false;
        }
    }

    /// <summary>The flat map stays hidden.</summary>
    public void Clear()
    {
        _spawned.ForEach(Things.Destroy);
        _spawned.Clear();
    }

    protected override void OnFirstFrame()
    {
        if (BuildOnStart)
        {
            Build();
        }
    }

    private (SceneObject Item, float Rise) Instance(SceneObject template, TilePrefab? mapping, Vector2 cellSize)
    {
        var item = Things.Clone(template, Placement);
        if (mapping is { scaleOverride: > 0f })
        {
            item.Placement.LocalScale = new Vector3(mapping.scaleOverride);
        }

        // This suits a template one unit high with its origin in the middle: at scale 2 on a cell
        // 1 high it rises by 0.5, which puts its foot on the cell's lower edge.
        return (item, AnchorToBottom ? (item.Placement.LocalScale.Y - cellSize.Y) / 2f : 0f);
    }

    private (SceneObject Item, float Rise) Quad(Tile tile, Vector2 cellSize)
    {
        var item = new SceneObject(tile.Name, Placement) { Layer = Owner.Layer };
        // A tile that gives no size gets the cell's, just as with FitToSprite off.
        var size = (FitToSprite ? tile.Size : null) ?? cellSize;
        item.Placement.LocalScale = new Vector3(size, 1f);
        var renderer = item.Add<MeshRenderer>();
        renderer.Mesh = Card.UnitQuad;
        renderer.SharedMaterial = BillboardMaterial;
        renderer.Shadows = QuadShadows;
        if (tile.Sprite != null)
        {
            // The sprite goes into this renderer's own overrides because the quads share one
            // material; written there, one tile's picture would show on the others too.
            renderer.Overrides = new RendererOverrides { Textures = { [ShaderNames.Texture] = tile.Sprite } };
        }

        return (item, AnchorToBottom ? 0f : -size.Y / 2f);
    }

    public sealed class TilePrefab
    {
        public Tile? tile;
        public SceneObject? prefab;

        /// <summary>0 keeps the template's own scale.</summary>
        public float scaleOverride;
    }
}
