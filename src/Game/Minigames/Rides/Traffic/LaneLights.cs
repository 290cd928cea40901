/*
 * Adds a lane's warning to a batch of soft quads whenever AddQuads is called, being registered
 * with SoftQuads only while enabled. The rider's distance from the lane gives one strength that
 * scales the opacity of all of it. The signal and stop line are drawn whenever that is in range;
 * arrows and headlights need the lane to be running. Nothing is remembered between calls: all is
 * worked out afresh from the lane and its cars.
 */
namespace Game.Minigames.Rides.Traffic;

/// <summary>Shows a lane's warning: arrows on the road ahead of each car, its headlights, a stop line and a signal.</summary>
public sealed class LaneLights : Component, ISoftQuadSource
{
    private const float SeenFrom = 48f;
    private const float FadeOver = 14f;
    private const float Lift = 0.04f;
    private const float ArrowSpacing = 1.5f;
    private const float ArrowsWithin = 22f;
    private const float StopLineAhead = 1.8f;
    private const float StopLineHalfLength = 2.9f;

    private static readonly Colour Stop = Colour.FromHex("#FF4A3D");
    private static readonly Colour Go = Colour.FromHex("#5CE6A0");
    private static readonly Colour Headlight = Colour.FromHex("#FFE6B0");

    public required TrafficLane lane;

    /// <summary>The middle of the signal's face.</summary>
    public required Placement lens;

    public int Layer => Owner.Layer;

    public void AddQuads(SoftQuadBatch batch)
    {
        var away = lane.At - lane.Course.rider.Distance;
        // Fades in on approach: nothing at 48 m, half at 41 m, full from 34 m on. Behind the rider
        // it stays full until he is 14 m past, and then it is no longer drawn.
        var strength = Maths.Clamp01((SeenFrom - away) / FadeOver);
        if (strength > 0f && away > -FadeOver)
        {
            AddSignal(batch, strength);
            for (var i = 0; lane.IsRunning && i < lane.Cars.Count; i++)
            {
                AddArrows(batch, lane.Cars[i].Along, strength);
                AddHeadlights(batch, lane.Cars[i].Look, strength);
            }
        }
    }

    /// <summary>One arrow on the road. The lengths of its two directions are its size.</summary>
    internal static void AddArrow(SoftQuadBatch batch, Vector3 middle, Vector3 along, Vector3 side, Colour colour)
    {
        // Two slanted bars meet at the tip, 0.3 of the length ahead of the middle, and their tails
        // lie 0.8 of the width to either side and 0.3 behind. So the arrow points the way of
        // "along".
        batch.AddOriented(middle + (side * 0.4f), (side * 0.4f) - (along * 0.3f), along * 0.2f, colour, SoftShape.Square);
        batch.AddOriented(middle - (side * 0.4f), (side * 0.4f) + (along * 0.3f), along * 0.2f, colour, SoftShape.Square);
    }

    protected override void OnEnabled() => SoftQuads.Add(this);

    protected override void OnDisabled() => SoftQuads.Remove(this);

    private static void AddHeadlights(SoftQuadBatch batch, SceneObject car, float strength)
    {
        // A car that is switched off casts no light, though its arrows are still drawn.
        if (car.ActiveSelf)
        {
            var place = car.Placement;
            // The scene's lamp setting raises the light from 0.25 to 0.8, so headlights are
            // fainter where lamps are low.
            var light = Headlight.WithAlpha(strength * Maths.Lerp(0.25f, 0.8f, SceneSettings.Current.Lamps));
            batch.AddOriented(place.PointToWorld(new Vector3(0f, Lift, 5.4f)), place.Right * 1.7f, place.Forward * 4.2f,
                light.WithAlpha(light.A * 0.35f), SoftShape.Puff, additive: true);
            batch.Add(place.PointToWorld(new Vector3(-0.6f, 0.7f, 2.35f)), 1.7f, light, SoftShape.Glow, additive: true);
            batch.Add(place.PointToWorld(new Vector3(0.6f, 0.7f, 2.35f)), 1.7f, light, SoftShape.Glow, additive: true);
        }
    }

    private void AddSignal(SoftQuadBatch batch, float strength)
    {
        var colour = (lane.IsWarning ? Stop : Go).WithAlpha(strength);
        // The lens faces against "onward", so subtracting "onward" below puts the stop line on the
        // side from which the lens is seen.
        var (onward, across) = (lens.Forward * -1f, Placement.Forward);
        var line = Placement.Position - (onward * StopLineAhead) + (Vector3.UnitY * Lift);
        batch.AddOriented(line, across * StopLineHalfLength, onward * 0.16f, colour, SoftShape.Square);
        batch.AddOriented(
            line, across * (StopLineHalfLength + 1.2f), onward * 0.9f, colour.WithAlpha(strength * 0.25f), SoftShape.Puff, additive: true);

        // Stop is lit above the middle and go below it, so the place tells them apart as well as
        // the colour.
        var lamp = lens.Position + (Vector3.UnitY * (lane.IsWarning ? 0.22f : -0.22f));
        batch.Add(lamp, 0.36f, colour, SoftShape.Disc);
        batch.Add(lamp + (lens.Forward * 0.2f), 1.8f, colour, SoftShape.Glow, additive: true);
    }

    // The arrows lie still on the road and light up as the car's warning passes over them.
    private void AddArrows(SoftQuadBatch batch, float car, float strength)
    {
        var (along, side) = (Placement.Forward, Placement.Right);
        // Rounding up to a multiple of the spacing, counted from the lane's own position, keeps
        // the arrows still while the car moves. With the car's front at 4 m the first lies at 4.5
        // m. Nothing is drawn under the car or more than 22 m out.
        var first = MathF.Ceiling(MathF.Max(car + TrafficLane.CarHalfLength, -ArrowsWithin) / ArrowSpacing) * ArrowSpacing;
        for (var at = first; at < MathF.Min(car + lane.WarningLength, ArrowsWithin); at += ArrowSpacing)
        {
            // Strongest near the car at 0.95, falling to 0.45 where its warning ends.
            var colour = Stop.WithAlpha(strength * Maths.Lerp(0.95f, 0.45f, (at - car) / lane.WarningLength));
            var middle = Placement.Position + (along * at) + (Vector3.UnitY * Lift);
            AddArrow(batch, middle, along, side, colour);
        }
    }
}
