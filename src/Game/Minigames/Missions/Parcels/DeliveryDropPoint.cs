/*
 * Keeps one customer's order and shows how it ended. DeliveryAgent calls AcceptItems once with
 * what it can hand over, which closes the order and shows the win or the lose object. MissionHud
 * looks for the first point not yet processed, and MissionResult counts the satisfied ones.
 */
namespace Game.Minigames.Missions.Parcels;

/// <summary>Somebody who wants so many parcels, and takes one delivery only.</summary>
public sealed class DeliveryDropPoint : Component
{
    public int targetItems;
    public int currentItems;
    public bool processed;
    public Label? targetItemText;

    /// <summary>The order on display.</summary>
    public SceneObject? targetItemParent;

    public SceneObject? winCondition;
    public SceneObject? loseCondition;
    public SceneObject? completeOrderFX;
    public SceneObject? dropPointIndicator;

    /// <summary>
    /// An order of 0 is met from the start, even before a delivery.
    /// </summary>
    public bool IsSatisfied => currentItems >= targetItems;

    public void AcceptItems(int amount)
    {
        if (processed)
        {
            return;
        }

        currentItems += amount;
        // Set whatever the amount, even 0, so a short delivery can't be topped up later.
        processed = true;
        if (targetItemParent != null)
        {
            targetItemParent.SetActive(false);
            dropPointIndicator.Alive()?.SetActive(false);
        }

        (IsSatisfied ? winCondition : loseCondition).Alive()?.SetActive(true);
        if (IsSatisfied)
        {
            completeOrderFX.Alive()?.SetActive(true);
        }
    }

    /// <summary>
    /// Written once, so a later change of targetItems wouldn't reach the label.
    /// </summary>
    protected override void OnFirstFrame() => targetItemText.Alive()?.Text = Invariant($"{targetItems}");
}
