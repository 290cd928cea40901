/*
 * Draws the ride as shares of its route, from 0 at the start to 1 at the goal. Enabling it sets
 * the texts and rebuilds the marks from the stops found below the course. After that, each late
 * frame moves only the fill and the rider's icon. Marks and icon go through the same Place, so
 * they line up with each other.
 */
using Game.Minigames.Rides.Course;

namespace Game.Minigames.Rides.Looks;

/// <summary>The ride's map: its route as a bar, with the rider, the crossings, and where parcels come and go.</summary>
public sealed class RouteBar : Component
{
    public required DelivaryMinigameController rides;
    public required LocalisedLabel goal;
    public required Picture fill;
    public required Picture riderIcon;

    /// <summary>As wide as the bar. The marks are made in it.</summary>
    public required Placement marks;

    public required SceneObject crossingMark;
    public required SceneObject pickUpMark;
    public required SceneObject dropMark;

    protected override void OnEnabled()
    {
        if (rides.Rider.Alive() is not { Course: var course })
        {
            return;
        }

        goal.Text = course.goal;
        riderIcon.Sprite = course.icon;
        foreach (var old in marks.Children)
        {
            // Marks of the previous ride go first, or they would pile up each time the bar is
            // enabled.
            Things.Destroy(old.Owner);
        }

        Mark<Crossing>(course, crossingMark);
        Mark<PackagesBox>(course, pickUpMark);
        Mark<DeliveryDropPointParent>(course, dropMark);
    }

    protected override void OnLateFrame()
    {
        if (rides.Rider.Alive() is { } rider)
        {
            fill.FillAmount = rider.splineFollower.Fraction;
            Place(riderIcon.Owner, fill.FillAmount);
        }
    }

    private static void Place(SceneObject item, float share)
    {
        var rect = item.Require<UiRect>();
        // Both anchors meet in one point, so the item keeps its size and its place scales with the
        // parent's width.
        rect.AnchorMin = rect.AnchorMax = new Vector2(share, 0.5f);
    }

    private void Mark<T>(RideCourse course, SceneObject template) where T : Component
    {
        foreach (var stop in course.Owner.AllInChildren<T>())
        {
            var mark = Things.Clone(template, marks);
            // Each stop needs an OnRoute on its own object. One at 50 m of a 200 m route is placed
            // at 0.25.
            Place(mark, stop.Owner.Require<OnRoute>().at / course.route.Length);
            mark.SetActive(true);
        }
    }
}
