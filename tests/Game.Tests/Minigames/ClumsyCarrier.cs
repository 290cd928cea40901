/*
 * Plays the stacking yard by pointer input as an unpractised player would, with the errors drawn
 * from one seeded random source. Clears runs the rounds while the yard is on: Choose keeps or
 * picks a goal out of what Wanted offers, the spot is blurred, and the pointer goes there after a
 * delay. The goal outlives a round and is replaced once it is no longer wanted.
 */
using Engine.Inputs;
using Engine.Objects;
using Engine.Testing;
using Game.Minigames.Missions;
using Game.Minigames.Missions.Yard;
using Rig.Playing;

namespace Game.Tests.Minigames;

/// <summary>
/// A newcomer in the stacking yard. He looks up only now and then, points beside things, doesn't always go for the nearest or for the
/// right kind, and every second one never thinks of the coins.
/// </summary>
internal sealed class ClumsyCarrier
{
    private const float MissesBy = 0.7f;
    private const double MixesUpKinds = 0.15;

    private readonly GameHarness _game;
    private readonly YardShift _yard;
    private readonly Random _dice;
    private readonly bool _wantsTray;
    private readonly float _slowness;
    private Placement? _goal;

    public ClumsyCarrier(GameHarness game, YardShift yard, int seed)
    {
        _game = game;
        _yard = yard;
        _dice = new Random(seed);
        _wantsTray = seed % 2 == 0;
        // Must come after _dice is set, as Between draws from it. It scales two waits a round, so
        // a round lasts between 0.32 and 1.2 seconds.
        _slowness = Between(0.4f, 1f);
    }

    private Vector3 Here => _yard.walker.Placement.Position;

    public bool Clears()
    {
        var isWon = false;
        _yard.onWon.Add(() => isWon = true);
        while (_yard.On)
        {
            // What he sees now, his hand follows only after his reaction time.
            var spot = Choose().Position + new Vector3(Between(-MissesBy, MissesBy), 0f, Between(-MissesBy, MissesBy));
            _game.Wait(_slowness * Between(0.4f, 0.6f));
            // Projected after the wait, so an old spot is seen through the camera as it stands
            // now.
            var point = _yard.walker.camera.WorldToScreen(spot).AsVector2();
            _game.Send(Input.PrimaryHeld ? InputEvent.PointerMove(point) : InputEvent.PointerDown(point));
            _game.Wait(_slowness * Between(0.4f, 0.6f));
        }

        Cyclist.Hold(_game, down: false);
        return isWon;
    }

    private Placement Choose()
    {
        var wanted = Wanted().OrderBy(item => Vector3.Distance(item.Position, Here)).ToList();
        if (_goal is null || !wanted.Contains(_goal))
        {
            // Takes the nearest or second nearest at random; with nothing wanted, he heads for the
            // hatch.
            _goal = wanted.Count == 0 ? _yard.hatch.Placement : wanted[_dice.Next(Math.Min(2, wanted.Count))];
        }

        return _goal;
    }

    private IEnumerable<Placement> Wanted()
    {
        var stack = _yard.stack;
        if (stack.IsFull || (stack.currentStack > 0 && !stack.startedStacking))
        {
            return [];
        }

        // Rolled once per call, so a goal of the wrong kind is usually dropped in the next round.
        var takesAny = !stack.startedStacking || _dice.NextDouble() < MixesUpKinds;
        var litter = _yard.litter.Children.Where(item => item.Owner.ActiveSelf && (takesAny || item.Owner.Tag == stack.type));
        var coins = _yard.coins.Children.Where(coin => _wantsTray && coin.Owner.Tag == MissionTags.Cash);
        return _yard.stall.ActiveSelf ? [_yard.stall.Placement] : litter.Concat(coins);
    }

    private float Between(float least, float most) => float.Lerp(least, most, _dice.NextSingle());
}
