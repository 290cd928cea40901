/*
 * Draws a mission's state on the screen from what the course and the delivery agent hold, and
 * changes neither. The first frame clones one mark for each drop point and pins it to the bar.
 * After that each late frame moves the bar and the rider's icon, sets the hold button's look, and
 * compares the parcels carried and wanted with the pair last shown. The order plate is rewritten
 * and punched just when that pair has changed.
 */
using Game.Minigames.Missions.Courier;
using Game.Minigames.Missions.Parcels;
using Game.Minigames.Missions.Road;
using Game.Minigames.Rides.Course;

namespace Game.Minigames.Missions.Looks;

/// <summary>
/// The way as a bar with the drop points on it, what is carried against what the next one wants, and the hold button's face.
/// </summary>
public sealed class MissionHud : Component
{
    private static readonly LocalisedText Order = new("Missions", "order");

    /// <summary>
    /// Starts at a pair that real counts don't give, so the first late frame fills in the order.
    /// </summary>
    private (int Carried, int Wanted) _shown = (-1, -1);

    public required MissionCourse course;
    public required DeliveryAgent agent;
    public required Picture fill;
    public required UiRect riderIcon;
    public required SceneObject dropMark;
    public required LocalisedLabel order;
    public required SceneObject orderPlate;
    public required OpacityGroup holdButton;

    protected override void OnFirstFrame()
    {
        foreach (var drop in course.Drops)
        {
            var mark = Things.Clone(dropMark, dropMark.Placement.Parent);
            // A distance along the route becomes a share of the bar: a drop at 150 on a route of
            // length 600 sits at 0.25.
            Place(mark.Require<UiRect>(), drop.Owner.Require<OnRoute>().at / course.route.Length);
            mark.SetActive(true);
        }
    }

    protected override void OnLateFrame()
    {
        fill.FillAmount = course.Progress;
        Place(riderIcon, course.Progress);
        var isRiding = course.courier.currentBicycleState == PlayerDeliveryController.BicycleStates.Ride;
        // An encounter or a crash hides the button whatever the riding state; otherwise it is half
        // faded while riding and full while standing.
        holdButton.Opacity = course.courier.encounterActive || agent.dying ? 0f : isRiding ? 0.5f : 1f;
        holdButton.Placement.LocalScale = new Vector3(isRiding ? 0.82f : 1f);

        var now = (Carried: agent.currentItems, Wanted: NextOrder());
        if (now != _shown)
        {
            _shown = now;
            orderPlate.SetActive(now.Wanted > 0);
            order.Arguments = [now.Carried, now.Wanted];
            order.Text = Order;
            // Finishes a punch that is still running, so that the next one starts from the plate's
            // resting scale and not from a swollen one.
            Tweens.Complete(orderPlate.Placement);
            orderPlate.Placement.PunchScale(new Vector3(0.15f), 0.3f);
        }
    }

    /// <summary>
    /// With both anchors on one point the item keeps its size and moves along the bar.
    /// </summary>
    private static void Place(UiRect item, float share) => item.AnchorMin = item.AnchorMax = new Vector2(share, 0.5f);

    private int NextOrder()
    {
        // Takes the first open drop in list order, not the nearest one. With none left the result
        // is 0, which hides the plate.
        for (var i = 0; i < course.Drops.Count; i++)
        {
            if (!course.Drops[i].processed)
            {
                return course.Drops[i].targetItems;
            }
        }

        return 0;
    }
}
