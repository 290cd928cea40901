/*
 * Draws each named place into a PNG, with its front in the upper part of the sheet and its plan
 * below. Run has the store's workshop build the place and reduce it to triangles, and Draw paints
 * these through Fill, once with each projection. Both projections share the horizontal axis, so
 * one upright line marks the same x in both pictures. There is no depth test: the order in which
 * triangles reach Fill decides what is seen.
 */
using System.Globalization;
using System.Numerics;
using ContentBuild.Directing.Stock;
using ContentBuild.Frame;
using SkiaSharp;

namespace ContentBuild.Directing;

/// <summary>Draws places from the front and from above, with a grid of metres and their stations; see tools/floorplan.</summary>
internal sealed class FloorPlan(IReadOnlyList<string> names, string folder) : BuildStep
{
    private const float PixelsPerMetre = 80f;
    private const float HalfWidth = 6f;
    private const float Top = 3.5f;
    private const float Depth = 4f;

    /// <summary>Ceilings and lamps above this are left out of the plan.</summary>
    private const float Cut = 2f;

    public override BuildPhase Phase => BuildPhase.Derive;

    public override void Run(Build build)
    {
        using var store = new Store(build);
        using var face = SKTypeface.FromFile(build.Assets["fonts/barlow-600.ttf"].DiskPath);
        using var font = new SKFont(face, size: 14f);
        foreach (var name in names)
        {
            var place = store.Places.GetValueOrDefault(name) ?? throw new InvalidDataException($"There is no place \"{name}\".");
            // 960 pixels wide and about 936 high: 3.5 m of front, a gap of 0.2 m and 8 m of plan,
            // from z = 4 down to z = −4.
            using var sheet = new SKBitmap((int)(2f * HalfWidth * PixelsPerMetre), (int)((Top + (2f * Depth) + 0.2f) * PixelsPerMetre));
            Draw(sheet, font, place, store.Workshop.ShapeOf(place.Whole).Triangles.ToArray());
            using var png = sheet.Encode(SKEncodedImageFormat.Png, 100);
            var path = Path.Combine(Directory.CreateDirectory(folder).FullName, $"{name}.png");
            File.WriteAllBytes(path, png.ToArray());
            build.Note(path);
        }
    }

    /// <summary>
    /// The floor is at 3.5 × 80 = 280. Whatever reaches below −0.1 m is held at 288, because the
    /// plan begins at 296.
    /// </summary>
    private static SKPoint FromFront(Vector3 point) =>
        new((point.X + HalfWidth) * PixelsPerMetre, (Top - Math.Max(point.Y, -0.1f)) * PixelsPerMetre);

    /// <summary>
    /// z = 4 becomes 296 and z = 0 becomes 616, so the audience is below. Points beyond 4 m are
    /// held at 296 and stay out of the front.
    /// </summary>
    private static SKPoint FromAbove(Vector3 point) =>
        FromFront(point) with { Y = (Top + 0.2f + Depth - Math.Min(point.Z, Depth)) * PixelsPerMetre };

    private static void Draw(SKBitmap sheet, SKFont font, Place place, Triangle[] triangles)
    {
        using var canvas = new SKCanvas(sheet);
        using var ink = new SKPaint { Color = SKColors.White.WithAlpha(70), IsAntialias = true };
        canvas.Clear(SKColors.Black);
        // The audience looks from −z, so the greatest z is painted first and nearer triangles
        // cover it.
        Fill(canvas, triangles.OrderByDescending(triangle => Math.Max(triangle.A.Z, Math.Max(triangle.B.Z, triangle.C.Z))), FromFront);
        Fill(canvas, triangles.Where(triangle => triangle.Centre.Y < Cut).OrderBy(triangle => triangle.Centre.Y), FromAbove);
        for (var metre = -HalfWidth; metre <= HalfWidth; metre++)
        {
            Line(FromFront(new(metre, Top, 0f)), FromAbove(new(metre, 0f, -Depth)), "x", metre);
            Line(FromFront(new(HalfWidth, Math.Abs(metre), 0f)), FromFront(new(-HalfWidth, Math.Abs(metre), 0f)), "y", Math.Abs(metre));
            var z = Math.Min(metre, Depth);
            Line(FromAbove(new(HalfWidth, 0f, z)), FromAbove(new(-HalfWidth, 0f, z)), "z", z);
        }

        // Line draws with the same ink, so the colour may only change after the grid.
        ink.Color = SKColors.Yellow;
        foreach (var (name, station) in place.Stations)
        {
            var at = FromAbove(station.At);
            // A yaw of 0 gives (0, −16), up the sheet towards +z; 180, also used where there is
            // none, points down at the audience.
            var turn = float.DegreesToRadians(station.Yaw ?? 180f);
            canvas.DrawCircle(FromFront(station.At), 2f, ink);
            canvas.DrawCircle(at, 4f, ink);
            canvas.DrawLine(at, at + new SKPoint(MathF.Sin(turn) * 16f, -MathF.Cos(turn) * 16f), ink);
            canvas.DrawText(name, at.X, at.Y - 7f, SKTextAlign.Center, font, ink);
        }

        void Line(SKPoint from, SKPoint to, string axis, float metre)
        {
            using var label = new SKPaint { Color = SKColors.Cyan };
            canvas.DrawLine(from, to, ink);
            var text = string.Create(CultureInfo.InvariantCulture, $"{axis} {metre}");
            canvas.DrawText(text, to.X + 2f, to.Y - 3f, SKTextAlign.Left, font, label);
        }
    }

    private static void Fill(SKCanvas canvas, IEnumerable<Triangle> farthestFirst, Func<Vector3, SKPoint> project)
    {
        using var paint = new SKPaint { Color = SKColors.White };
        var triangles = farthestFirst.ToList();
        // The square root brightens dark colours: 0.25 becomes 0.5 × 215, cut to 107. Each colour
        // comes three times, once for each corner.
        var colours = triangles.Select(triangle => Vector4.SquareRoot(triangle.Colour) * 215f)
            .SelectMany(colour => Enumerable.Repeat(new SKColor((byte)colour.X, (byte)colour.Y, (byte)colour.Z), 3));
        canvas.DrawVertices(
            SKVertexMode.Triangles,
            [.. triangles.SelectMany(triangle => new[] { triangle.A, triangle.B, triangle.C }).Select(project)],
            [.. colours],
            paint);
    }
}
