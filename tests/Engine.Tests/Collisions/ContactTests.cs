/*
 * Runs small XML scenes through the test harness to check contact messages, a freed body's landing
 * and slide, and a mover's arrivals. Each test builds its scene with Start, lets game time pass
 * and only then reads the result. In the contact cases the mover carries Rider past Gate, while
 * the probe on Rider notes what it hears.
 */
using Engine.Collisions;
using Engine.Objects;
using Engine.Testing;
using Engine.Tweening;

namespace Engine.Tests.Collisions;

public sealed class ContactTests
{
    /// <summary>
    /// The path is 10 long, so one crossing at speed 5 takes 2 s.
    /// </summary>
    private const string Mover = """<PathMover points="-5 0 0, 5 0 0" speed="5"/><ContactProbe/>""";

    /// <summary>
    /// The poses lie just inside or outside reach. A sphere of radius 0.5 misses a unit box 1.1
    /// away (0.5 + 0.5 = 1.0) but touches it when turned by 45 degrees, where the half diagonal
    /// makes it about 1.21. Without a Body nothing is heard.
    /// </summary>
    [Theory]
    [InlineData("<Body/>", "position='0 0 0'", "<BoxCollider isTrigger='true'/>", "enter Gate, exit Gate")]
    [InlineData("", "position='0 0 0'", "<BoxCollider isTrigger='true'/>", "")]
    [InlineData("<Body/>", "position='0 0 1.1'", "<BoxCollider isTrigger='true'/>", "")]
    [InlineData("<Body/>", "position='0 0 1.1' rotation='0 45 0'", "<BoxCollider isTrigger='true'/>", "enter Gate, exit Gate")]
    [InlineData("<Body/>", "position='0 0 1.4' scale='2'", "<SphereCollider/>", "enter Gate, exit Gate")]
    [InlineData("<Body/>", "position='0 1.4 0'", "<CapsuleCollider/>", "enter Gate, exit Gate")]
    [InlineData("<Body/>", "position='0 1.6 0'", "<CapsuleCollider/>", "")]
    public void A_body_passing_by_hears_once_of_each_shape_that_it_touches(string body, string pose, string shape, string heard)
    {
        using var game = Start($"""
            <object name="Rider">{Mover}{body}<object name="Hull"><SphereCollider/></object></object>
            <object name="Gate" {pose}>{shape}</object>
            """);

        game.Wait(3);

        Assert.Equal(heard, string.Join(", ", game.Find<ContactProbe>("Rider").Heard));
    }

    [Fact]
    public void A_knocked_body_lands_on_the_ground_and_slides_to_a_stop_without_allocating()
    {
        using var game = Start("""
            <object name="Ground" position="0 -0.5 0"><BoxCollider size="40 1 40"/></object>
            <object name="Walker" position="0 1.5 0"><Body mass="2"/><CapsuleCollider/></object>
            """);
        var body = game.Find<Body>("Walker");
        // This push comes before IsFree is set and must leave no trace, which the narrow range for
        // Z checks.
        body.AddImpulse(Vector3.UnitZ * 100);
        body.IsFree = true;
        body.AddImpulse(Vector3.UnitX * 6);

        game.Wait(3);

        var position = body.Placement.Position;
        Assert.True(position is { X: > 0.9f and < 2f, Y: > 0.98f and < 1.02f, Z: > -0.05f and < 0.05f }, $"{position}");
        Assert.True(body.Velocity.Length() < 0.01f, $"{body.Velocity}");
        // Ground ends at y 0 and the walker's centre rests near 1, so this sphere sits around the
        // capsule's top.
        Assert.Equal(["Walker"], Physics.Overlap(position + Vector3.UnitY, 0.2f).Select(collider => collider.Name));
        Assert.Equal(0, game.AllocatedPerFrame());
    }

    /// <summary>
    /// 300 frames are 5 s at 60 a second. Without stopping, the rider arrives at 2 s and 4 s and is
    /// then halfway through its third crossing, at x 0.
    /// </summary>
    [Theory]
    [InlineData(true, 1, 5)]
    [InlineData(false, 2, 0)]
    public void A_mover_tells_of_each_arrival_at_the_end(bool stops, int arrivals, double x)
    {
        using var game = Start($"""<object name="Rider">{Mover}</object>""");
        var mover = game.Find<PathMover>("Rider");
        var heard = 0;
        mover.EndReached.Add(_ => heard++);
        mover.StopAtEnd = stops;
        mover.Fraction = 0f;

        game.Step(300);

        Assert.Equal(arrivals, heard);
        Assert.Equal(x, mover.Placement.Position.X, tolerance: 0.01);
        Assert.Equal(1, mover.Placement.Forward.X, tolerance: 1e-4);
    }

    /// <summary>
    /// The assembly is passed along so that scene text can name ContactProbe.
    /// </summary>
    private static GameHarness Start(string objects) =>
        GameHarness.StartScene($"<scene>{objects}</scene>", new() { Assemblies = [typeof(ContactProbe).Assembly] });

    private sealed class ContactProbe : Component, IContactHandler
    {
        public List<string> Heard { get; } = [];

        public void OnEnter(Collider other) => Heard.Add($"enter {other.Name}");

        public void OnExit(Collider other) => Heard.Add($"exit {other.Name}");
    }
}
