/*
 * Goes through the visible plates in child order each frame and gives each the lowest free place
 * at or above its fighter's head. Earlier children keep their place and later ones give way. The
 * result goes into the plate's Lift, which moves towards it by steps and which CrewMemberHUD adds
 * in the next frame.
 */
namespace Game.Minigames.Combat.Hud;

/// <summary>Keeps the name plates among its children apart: one that would cover an earlier one slides up above it.</summary>
[RunOrder(CrewMemberHUD.AfterTheCamera + 1)]
public sealed class PlateStack : Component
{
    /// <summary>In plate heights, like the speeds a second below.</summary>
    private const float Gap = 0.06f;

    private const float RiseSpeed = 14f;
    private const float SinkSpeed = 4f;

    private readonly List<Rect> _taken = [];

    protected override void OnLateFrame()
    {
        _taken.Clear();
        for (var i = 0; i < Placement.Children.Count; i++)
        {
            if (Placement.Children[i].Owner.Get<CrewMemberHUD>() is { } plate && plate.Owner.Require<OpacityGroup>().Opacity > 0f)
            {
                Place(plate);
            }
        }
    }

    private void Place(CrewMemberHUD plate)
    {
        var now = plate.Owner.Require<UiRect>().ScreenRect;
        // The measured place includes the present lift, which must come off or it would be counted
        // again: 540 with a lift of 40 gives 500.
        var overHead = now.Min.Y - plate.Lift;
        var free = FirstFree(new Rect(now.Min.X, overHead, now.Width, now.Height));
        _taken.Add(free);

        var wanted = free.Min.Y - overHead;
        var speed = wanted > plate.Lift ? RiseSpeed : SinkSpeed;
        plate.Lift = Maths.MoveTowards(plate.Lift, wanted, speed * now.Height * GameClock.Delta);
    }

    private Rect FirstFree(Rect place)
    {
        var gap = place.Height * Gap;
        foreach (var other in _taken)
        {
            if (other.Intersect(place) is { Width: > 0f, Height: > 0f })
            {
                // Starts again from the first taken place, since the higher one may touch a plate
                // that was already passed. Each step goes up, so the search ends.
                return FirstFree(new Rect(place.Min.X, other.Max.Y + gap, place.Width, place.Height));
            }
        }

        return place;
    }
}
