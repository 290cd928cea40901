/*
 * Feeds drawn strokes to the shape library and checks which pattern, if any, scores at least the
 * threshold. One test distorts the outlines of known patterns and expects their names back; the
 * other draws random points and expects next to no matches. The harness starts a bare scene with
 * the whole game's setup, through which the library is loaded as an asset.
 */
using Engine.Loading;
using Engine.Testing;
using Engine.Ui.Strokes;
using Simulation;

namespace Game.Tests.Minigames;

public sealed class ShapeTests : IDisposable
{
    private const float Threshold = 0.8f;

    private readonly GameHarness _game = GameHarness.StartScene("<scene/>", WholeGame.Setup);
    /// <summary>
    /// The fixed seed makes the same strokes come up in each run.
    /// </summary>
    private readonly Random _dice = new(7);

    private static ShapeLibrary Shapes => Assets.Require<ShapeLibrary>("data/drawing/shapes");

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("swipe")]
    [InlineData("circle")]
    [InlineData("peak")]
    [InlineData("zigzag")]
    public void A_tilted_stretched_and_shaky_shape_passes_wherever_it_is_begun(string name)
    {
        var pattern = Shapes.Find(name)!;
        var outline = pattern.Outline();
        foreach (var tilt in new[] { -15f, 0f, 15f })
        {
            foreach (var stretch in new Vector2[] { new(1.25f, 1f), new(1f, 1.25f) })
            {
                var turn = Matrix3x2.CreateScale(stretch) * Matrix3x2.CreateRotation(float.DegreesToRadians(tilt));
                // A closed outline may be begun anywhere, an open one just at its end. From 0.9,
                // step 10 of 40 gives 1.15, which wraps to 0.15.
                var start = pattern.Closed ? _dice.NextSingle() : 0f;
                var stroke = Enumerable.Range(0, 40)
                    .Select(i => Vector2.Transform(Polyline.At(outline, (start + (i / 40f)) % 1f), turn) + Shake(0.04f))
                    .ToList();

                Assert.Equal(name, NameOf(stroke));
                // Drawing direction must not matter.
                stroke.Reverse();
                Assert.Equal(name, NameOf(stroke));
            }
        }
    }

    [Fact]
    public void Scribbles_pass_for_nothing()
    {
        // Evaluated lazily, so a second pass would draw other scribbles; Count makes a single one.
        var scribbles = Enumerable.Range(0, 300).Select(_ => Enumerable.Range(0, _dice.Next(7, 20)).Select(_ => Shake(1f)).ToList());

        Assert.InRange(scribbles.Count(scribble => NameOf(scribble) is not null), 0, 2);
        // Two equal points make a stroke of no length.
        Assert.Null(NameOf([Vector2.One, Vector2.One]));
    }

    private static string? NameOf(List<Vector2> stroke) => Shapes.Match(stroke) is ({ } pattern, >= Threshold) ? pattern.Name : null;

    private Vector2 Shake(float reach) => ((new Vector2(_dice.NextSingle(), _dice.NextSingle()) * 2f) - Vector2.One) * reach;
}
