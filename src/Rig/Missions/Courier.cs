using System.Numerics;
using Engine.Inputs;
using Engine.Objects;
using Engine.Testing;
using Engine.Ui;
using Game.Minigames.Missions;
using Game.Minigames.Missions.Courier;
using Game.Minigames.Missions.Road;
using Game.Minigames.Missions.Yard;
using Game.Shell;
using Rig.Playing;

namespace Rig.Missions;

/// <summary>
/// Plays missions with real presses: waits for what the arrows announce, answers well, and clears the yard nearest first.
/// </summary>
public static class Courier
{
    private const float BrakesWithin = 6.5f;
    private const float TooLateWithin = 2.2f;

    public static MissionCourse? Course => Finder.First<MissionCourse>();

    public static bool IsInMission => ScriptRegistry.Instance is { deliveryMinigameLoader.IsBusy: true };

    /// <summary>The button that leaves the end screen, once it can be tapped.</summary>
    public static SceneObject? WayOut => IsInMission
        ? Finder.All<Engine.Ui.Widgets.Button>().Find(button => button.Name == "Leave" && Player.CanTap(button.Owner))?.Owner
        : null;

    /// <summary>Makes one move; it has to be asked at least every tenth of a second.</summary>
    /// <returns>Whether there is a mission to be played.</returns>
    [Steers]
    public static bool Steer(GameHarness game)
    {
        if (!IsInMission)
        {
            return false;
        }

        if (WayOut is { } leave)
        {
            Tap(game, leave);
        }
        else
        {
            Move(game, isCareful: true);
        }

        return true;
    }

    /// <summary>A careless courier never brakes, and gives the wrong answers.</summary>
    public static void Move(GameHarness game, bool isCareful)
    {
        if (Finder.First<YardShift>() is { On: true } yard)
        {
            Walk(game, yard);
        }
        else if (Course is not { courier.movementTween: not null } course
            || !ScriptRegistry.Current.deliveryMinigameLoader.moveButton.IsLive)
        {
            Cyclist.Hold(game, down: false);
        }
        else if (Finder.All<EncounterOutcome>().Find(encounter => encounter.AwaitsAnswer) is { } open)
        {
            Tap(game, (open.yieldsToStrength == isCareful ? open.strength : open.fold).Owner);
        }
        else
        {
            // A press that did not count, under a cover or in an encounter, has to be made again.
            var wasIgnored = Input.PrimaryHeld && course.courier.currentBicycleState != PlayerDeliveryController.BicycleStates.Ride;
            Cyclist.Hold(game, !wasIgnored && !(isCareful && MustWait(course.courier)));
        }
    }

    private static bool MustWait(PlayerDeliveryController courier) => Finder.All<StopLine>().Exists(line =>
    {
        var front = courier.Owner.Require<Engine.Collisions.BoxCollider>().Size.Z / 2f;
        var seen = courier.Placement.PointFromWorld(line.Placement.Position);
        var slack = courier.movementTween is { IsPlaying: true, TimeScale: > 0.6f } && Input.PrimaryHeld ? TooLateWithin : 0.5f;
        return line.IsRed && MathF.Abs(seen.X) < 3f && seen.Z - front > slack && seen.Z - front < BrakesWithin - 2f;
    });

    private static void Tap(GameHarness game, SceneObject button)
    {
        if (Input.PrimaryHeld)
        {
            Cyclist.Hold(game, down: false);
        }
        else if (Player.CanTap(button))
        {
            game.TapAt(button.Require<UiRect>().ScreenRect.Centre);
        }
    }

    private static void Walk(GameHarness game, YardShift yard)
    {
        var here = yard.walker.Placement.Position;
        var stack = yard.stack;
        var isUnloading = stack.currentStack > 0 && !stack.startedStacking;
        var next = yard.coins.Children.Where(coin => coin.Owner.Tag == MissionTags.Cash)
            .Concat(yard.stall.ActiveSelf ? [yard.stall.Placement] : [])
            .Concat(yard.litter.Children.Where(item => !stack.IsFull && (!stack.startedStacking || item.Owner.Tag == stack.type)))
            .Where(item => !isUnloading && Vector3.Distance(item.Position, here) > 0.3f)
            .MinBy(item => Vector3.Distance(item.Position, here));
        var point = yard.walker.camera.WorldToScreen((next ?? yard.hatch.Placement).Position).AsVector2();
        game.Send(Input.PrimaryHeld ? InputEvent.PointerMove(point) : InputEvent.PointerDown(point));
    }
}
