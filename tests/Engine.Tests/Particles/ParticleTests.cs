/*
 * Checks particle emitters over simulated time: a rain effect cloned from the assets, and icons
 * drawn to an attractor on a canvas. Run moves time on, and the tests then read the live
 * particles, the memory used and the arrivals reported.
 */
using Engine.Loading;
using Engine.Objects;
using Engine.Particles;
using Engine.Runtime;
using Engine.Tests.Timelines;
using Engine.Ui;

namespace Engine.Tests.Particles;

public sealed class ParticleTests : TimelineTest
{
    [Fact]
    public void Rain_has_reached_the_ground_at_once_costs_no_memory_and_dies_out_when_stopped()
    {
        var drops = Things.Clone(Assets.Require<SceneObject>("effects/rain")).InChildren<ParticleEmitter>()!;
        // After a single frame there are already hundreds of drops, the lowest near the ground, so
        // the effect must start as if it had been raining for a while.
        Run(1.0 / 60);
        Assert.InRange(drops.Count, 350, 430);
        Assert.InRange(drops.Particles.ToArray().Min(drop => drop.Position.Y), -2f, 0.2f);
        Run(1);
        Assert.Equal(0, AllocatedIn(2));
        drops.Stop();
        Run(0.8);
        Assert.False(drops.IsPlaying);
    }

    [Fact]
    public void Every_icon_flies_to_the_attractor_and_reports_its_arrival_while_the_game_stands()
    {
        Direct("""
            <object name="Screen"><Canvas/>
              <object name="Counter"><UiRect anchors="0.1 0.9" size="80 80"/><ParticleAttractor/></object>
              <object name="Icons" from="effects/icons" count="5"><ParticleEmitter clock="Game"/></object>
            </object>
            """, "");
        var (icons, counter, arrivals) =
            (At("Icons").Owner.Require<ParticleEmitter>(), At("Counter").Owner.Require<ParticleAttractor>(), 0);
        counter.Arrived.Add(() => arrivals++);
        // The emitter is set to the game clock, which stands still below. The icons can move only
        // because attracting them puts them on the real clock.
        counter.Attract(icons, ClockKind.Real);
        GameClock.Scale = 0;
        icons.Play();
        var last = Vector3.Zero;
        for (var frame = 0; frame < 90; frame++)
        {
            Run(1.0 / 60);
            // Arrived icons are gone from the list, so the last position seen is kept for the
            // comparison after the loop.
            last = icons.Count > 0 ? icons.Particles[0].Position : last;
        }

        Assert.Equal(5, arrivals);
        Near(new(counter.Owner.Require<UiRect>().ScreenRect.Centre / icons.PixelsPerUnit, 0), last, 90);
    }
}
