namespace Engine.Rendering;

/// <summary>A cell that holds a tile.</summary>
public readonly record struct PaintedCell(int X, int Y, Tile Tile);

/// <summary>A grid in its object's x and y, painted with letters. Turned by "90 0 0" it lies on the ground.</summary>
public sealed class Tilemap : Component
{
    /// <summary>The tile of each letter. Any other letter leaves its cell empty.</summary>
    public Dictionary<string, Tile> Tiles { get; set; } = [];

    /// <summary>The rows from the top down, with blanks or line breaks between them.</summary>
    public string Rows { get; set; } = "";

    public Vector2 CellSize { get; set; } = Vector2.One;

    /// <summary>The x of each row's first cell.</summary>
    public int Left { get; set; }

    /// <summary>The y of the last row.</summary>
    public int Bottom { get; set; }

    /// <summary>From the bottom left, x fastest.</summary>
    public IEnumerable<PaintedCell> Cells()
    {
        var rows = Rows.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        for (var y = 0; y < rows.Length; y++)
        {
            var row = rows[^(y + 1)];
            for (var x = 0; x < row.Length; x++)
            {
                if (Tiles.GetValueOrDefault(row[x..(x + 1)]).Alive() is { } tile)
                {
                    yield return new PaintedCell(Left + x, Bottom + y, tile);
                }
            }
        }
    }

    /// <summary>In the map's own space.</summary>
    public Vector3 CentreOf(PaintedCell cell) => new(new Vector2(cell.X + 0.5f, cell.Y + 0.5f) * CellSize, 0f);
}
