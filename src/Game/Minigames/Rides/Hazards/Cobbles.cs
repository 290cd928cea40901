/*
 * Lays the stone stretches as meshes on waking, then lets riding over them fill a gauge. Rate says
 * how fast the gauge changes in the present state, and Strike is the outcome that crashes the
 * rider. OnLateFrame makes the danger visible by swaying the load in proportion to Level, and
 * audible with clicks.
 */
using Game.Base.Sound;
using Game.Minigames.Rides.Course;
using Game.Minigames.Rides.Looks;

namespace Game.Minigames.Rides.Hazards;

/// <summary>
/// Stretches of stones that shake the load, and the typewriter in it. It settles when the rider stands, or slowly on tarmac.
/// </summary>
public sealed class Cobbles : RideHazard
{
    private const float WarnsAbove = 0.7f;
    private const float MetresPerKey = 2.4f;
    private const float MostTilt = 24f;
    private const float HalfWidth = 3f;
    private const float Stone = 0.5f;
    private const float Joint = 0.06f;

    private static readonly Colour Mortar = Colour.FromHex("#4A4038");
    private static readonly Colour[] Stones = [Colour.FromHex("#B59B7C"), Colour.FromHex("#9C8A76"), Colour.FromHex("#C7B08E")];

    private readonly List<Mesh> _meshes = [];
    private int _key;

    /// <summary>Metres along the route at which each begins and ends.</summary>
    public List<Vector2> stretches = [];

    public required Placement load;

    /// <summary>Seconds of riding on stones that fill the gauge.</summary>
    public float bears = 2.3f;

    /// <summary>Seconds of standing that empty it.</summary>
    public float settles = 1.1f;

    /// <summary>
    /// This also holds while the rider stands on the stones, until the level has sunk to 0.7.
    /// </summary>
    public override bool WarnsOfRiding => Level > WarnsAbove && IsOnStones;

    private bool IsOnStones
    {
        get
        {
            foreach (var stretch in stretches)
            {
                // The start belongs to the stretch and the end doesn't.
                if (Course.rider.Distance >= stretch.X && Course.rider.Distance < stretch.Y)
                {
                    return true;
                }
            }

            return false;
        }
    }

    /// <summary>
    /// With the defaults the gauge gains about 0.43 a second on stones, and loses 0.91 standing or
    /// 0.23 riding on tarmac.
    /// </summary>
    protected override float Rate() => !IsRiding ? -1f / settles : IsOnStones ? 1f / bears : -0.25f / settles;

    protected override void Strike(RiderMotion rider)
    {
        SoundManager.Instance?.PlaySFX("timerDone");
        rider.Crash(rider.Placement.Right);
    }

    protected override void OnWake() => stretches.ForEach(Pave);

    protected override void OnLateFrame()
    {
        var isShaken = IsRiding && IsOnStones;
        var time = (float)GameClock.Now;
        var jolt = isShaken ? MathF.Abs(MathF.Sin(time * 26f)) * 0.05f : 0f;
        // The sway reaches 24 degrees at level 1 and goes on while the gauge empties; the jolt
        // needs riding on stones.
        load.SetLocal(Vector3.UnitY * jolt, Rotations.Euler(0f, 0f, MathF.Sin(time * 11f) * Level * MostTilt), load.LocalScale);

        var key = (int)(Course.rider.Distance / MetresPerKey);
        if (isShaken && key != _key)
        {
            SoundManager.Instance?.PlaySFX("click");
        }

        // Kept up to date on tarmac too, so that reaching the stones doesn't set off a click for
        // metres ridden earlier.
        _key = key;
    }

    protected override void OnDestroyed() => _meshes.ForEach(Things.DestroyNow);

    private void Pave(Vector2 stretch)
    {
        var ground = new GroundMesh();
        // A row that starts before the end is laid whole, so the paving can overrun the stretch by
        // up to a row.
        for (var row = 0; stretch.X + (row * Stone) < stretch.Y; row++)
        {
            var pose = Course.route.At(stretch.X + (row * Stone));
            // The bed reaches 6 cm into the next row, which covers narrow gaps where the route
            // bends, and lies lower than the stones so that the joints show.
            ground.AddPatch(pose, new Rect(-HalfWidth, 0f, 2f * HalfWidth, Stone + Joint), 0.012f, Mortar);
            // Odd rows are shifted by 0.25 m, half a stone, and hold 11 stones instead of 12.
            for (var x = -HalfWidth + (row % 2 * Stone / 2f); x < HalfWidth - (Stone / 2f) - Joint; x += Stone)
            {
                ground.AddPatch(pose, new Rect(x, 0f, Stone - Joint, Stone - Joint), 0.03f, Chance.Pick(Stones));
            }
        }

        _meshes.Add(ground.Take());
        new SceneObject("Stones", Placement).Add<MeshRenderer>().Mesh = _meshes[^1];
    }
}
