/*
 * Builds a course's ground once, on waking, as many small meshes. The stretches of street and the
 * crossings are laid alternately in order of distance, then the finish line and the land. All of
 * them gather slabs and patches in one shared GroundMesh, and Finish takes what has been gathered,
 * puts it on a new scene object and records the mesh. Whatever is added must therefore be closed
 * with Finish before the next kind of ground begins.
 */
using System.Globalization;

namespace Game.Minigames.Rides.Course;

/// <summary>
/// A strip of a street, from the end of the one on its left to this point. Written "x y #colour", and a roughness from 0 to
/// 1 if it is paved.
/// </summary>
public readonly record struct StreetBand(float X, float Y, Colour Colour, float Roughness = 0f)
{
    public static StreetBand Parse(string text)
    {
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        // "3 0.12 #B9AB98" gives X 3, Y 0.12 and a roughness of 0; fewer than three words or more
        // than four throw.
        return words switch
        {
            [var x, var y, var colour] => new(Number(x), Number(y), Colour.FromHex(colour)),
            [var x, var y, var colour, var roughness] => new(Number(x), Number(y), Colour.FromHex(colour), Number(roughness)),
            _ => throw new FormatException($"\"{text}\" is not a band like \"3 0.12 #B9AB98\"."),
        };
    }

    /// <summary>
    /// The invariant culture keeps "0.12" readable on machines whose decimal sign is a comma.
    /// </summary>
    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}

/// <summary>Makes the ground of a course: its street, the streets that cross it, their marks, and the land or water all round.</summary>
public sealed class StreetGround : StreetPart
{
    private const float RoadHalfWidth = 3f;
    private const float Kerb = 0.125f;
    /// <summary>
    /// Lifts the marks 1.5 cm, so that they don't flicker against the road in the same plane.
    /// </summary>
    private const float Paint = 0.015f;
    private const float SlabLength = 1.5f;

    /// <summary>A mesh takes only the nearest lamps and is culled as a whole, so the street comes in short pieces.</summary>
    private const float PieceLength = 9f;

    private const float LandCell = 14f;
    private const float LandMargin = 100f;

    private static readonly Colour White = Colour.FromHex("#E8DFCC");
    private static readonly Colour Dark = Colour.FromHex("#26383B");

    private readonly List<Mesh> _meshes = [];
    private readonly GroundMesh _mesh = new();

    /// <summary>From left to right; the first only says where the street begins.</summary>
    public List<StreetBand> bands = [];

    public Colour asphalt = Colour.FromHex("#4B5558");
    public Colour pavement = Colour.FromHex("#A79A8A");
    public Colour land = Colour.FromHex("#66805C");
    public float landHeight = -0.1f;

    protected override void OnWake()
    {
        var (from, to) = Course.Street;
        // The order matters, as from moves on to the far kerb of each crossing; unsorted, a
        // stretch would run backwards.
        foreach (var crossing in Course.Crossings.OrderBy(crossing => crossing.At))
        {
            AddStreet(Course.route, from, crossing.At - crossing.halfWidth);
            AddCrossing(Course.route.At(crossing.At), crossing.halfWidth);
            from = crossing.At + crossing.halfWidth;
        }

        AddStreet(Course.route, from, to);
        AddFinish(Course.route.At(Course.route.Length));
        AddLand(Course.Points());
    }

    /// <summary>
    /// The meshes are made by this component, so it also has to destroy them.
    /// </summary>
    protected override void OnDestroyed() => _meshes.ForEach(Things.DestroyNow);

    private void AddStreet(Route route, float from, float to)
    {
        // Slabs are stretched to fit the distance exactly: 10 m gives 7 slabs of about 1.43 m. At
        // least one is laid, however short the stretch.
        var slabs = Math.Max(1, Maths.Round((to - from) / SlabLength));
        for (var i = 1; i <= slabs; i++)
        {
            _mesh.AddSlab(route.At(float.Lerp(from, to, (i - 1f) / slabs)), route.At(float.Lerp(from, to, (float)i / slabs)), bands);
            // Closes a piece after every 6 slabs (9 / 1.5), and after the last one so that no rest
            // stays in the builder.
            if (i == slabs || i % (int)(PieceLength / SlabLength) == 0)
            {
                Finish("Street");
            }
        }
    }

    private void AddCrossing(RoutePose middle, float half)
    {
        var outer = half + Crossing.PavementWidth;
        StreetBand[] road =
        [
            new(-half, 0f, asphalt),
            new(-half / 2f, 0f, asphalt, 0.03f), new(0f, 0f, asphalt, 0.03f), new(half / 2f, 0f, asphalt, 0.03f),
            new(half, 0f, asphalt, 0.03f),
        ];
        // Two points with the same X make an upright face, here the white kerbs and the outer
        // edges down to the land. The road's first point is dropped because the strip before it
        // already ends there.
        StreetBand[] street =
        [
            new(-outer, landHeight, pavement), new(-outer, Kerb, pavement), new(-half, Kerb, pavement, 0.08f), new(-half, 0f, White),
            .. road[1..],
            new(half, Kerb, White), new(outer, Kerb, pavement, 0.08f), new(outer, landHeight, pavement),
        ];
        // Turned by 90 degrees, so that the slabs follow one another to the right of the route
        // while the X of the bands runs along it.
        var across = middle with { Heading = middle.Heading + 90f };
        var slabs = (int)(Crossing.Reach / SlabLength);
        for (var i = -slabs; i < slabs; i++)
        {
            var (near, far) = (i * SlabLength, (i + 1) * SlabLength);
            // The four slabs from -3 to 3 m lie on the route's own road and get no kerbs or
            // pavement, which would block the rider's way.
            var isJunction = near >= -RoadHalfWidth && far <= RoadHalfWidth;
            _mesh.AddSlab(
                across with { Position = middle.Beside(near) }, across with { Position = middle.Beside(far) }, isJunction ? road : street);
            // Only a street wider than the route's road gets a centre line: a dash on every other
            // slab.
            if (half > RoadHalfWidth && i % 2 == 0)
            {
                _mesh.AddPatch(middle, new Rect(near, -0.07f, SlabLength, 0.14f), Paint, White);
            }

            // As i starts at -slabs, i + slabs + 1 is the number of slabs laid so far; a piece
            // closes after every 12, or 18 m.
            if (i == slabs - 1 || (i + slabs + 1) % (int)(2f * PieceLength / SlabLength) == 0)
            {
                Finish("Crossing");
            }
        }

        // Seven stripes, 0.45 m wide and 0.35 m apart, on either side of the crossing street.
        for (var x = -2.65f; x < 2.5f; x += 0.8f)
        {
            _mesh.AddPatch(middle, new Rect(x, -outer, 0.45f, 1.7f), Paint, White);
            _mesh.AddPatch(middle, new Rect(x, half + 0.3f, 0.45f, 1.7f), Paint, White);
        }

        Finish("Zebra");
    }

    private void AddFinish(RoutePose line)
    {
        const float Square = 0.5f;
        for (var row = 0; row < 3; row++)
        {
            for (var column = 0; column < 2f * RoadHalfWidth / Square; column++)
            {
                // The three rows reach from 1 m before the line to 0.5 m past it.
                var square = new Rect((column * Square) - RoadHalfWidth, (row - 2) * Square, Square, Square);
                _mesh.AddPatch(line, square, Paint, (row + column) % 2 == 0 ? White : Dark);
            }
        }

        Finish("Finish");
    }

    private void AddLand(Vector3[] route)
    {
        // The box round all route points, widened by 100 m; only its X and Z are used. The last
        // cells may reach beyond it.
        var (min, max) = (route.Aggregate(Vector3.Min) - new Vector3(LandMargin), route.Aggregate(Vector3.Max) + new Vector3(LandMargin));
        for (var z = min.Z; z < max.Z; z += LandCell)
        {
            for (var x = min.X; x < max.X; x += LandCell)
            {
                _mesh.AddPatch(default, new Rect(x, z, LandCell, LandCell), landHeight, land);
            }
        }

        Finish("Land");
    }

    private void Finish(string name)
    {
        _meshes.Add(_mesh.Take());
        new SceneObject(name, Placement).Add<MeshRenderer>().Mesh = _meshes[^1];
    }
}
