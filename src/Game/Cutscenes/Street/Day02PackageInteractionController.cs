using Game.Cutscenes;
using Game.Shell;

namespace Buildings;

/// <summary>
/// A parcel goes from a sender to the walking hero, and later on to a receiver. All three boxes are attachments of the hero.
/// </summary>
public sealed class Day02PackageInteractionController : Component
{
    private const string SendersBox = "senderbox";
    private const string CarriedBox = "box";
    private const string ReceiversBox = "recieverbox";
    private const float Step = 0.4f;
    private const float StepSeconds = 0.8f;

    public required CharacterNPCInteractionTrigger interactionTrigger;

    public void StartInteraction()
    {
        Show(SendersBox, true);
        Animate("root|M_Box_With_Idle");
    }

    public void GivePlayerPackage()
    {
        PlayScreen.ShowEllipsis(true);
        Animate("root|M_Box_Give");
    }

    public void OnHandOverPackage()
    {
        Show(SendersBox, false);
        Show(CarriedBox, true);
        PlayScreen.ShowEllipsis(false);
    }

    public void DeliverPackage()
    {
        var hero = interactionTrigger.Hero.Placement;
        hero.TweenPosition(hero.Position + (Vector3.UnitX * Step), StepSeconds).LiveWith(this).OnComplete(() =>
        {
            PlayScreen.ShowEllipsis(true);
            Animate("root|Recive_Box");
        });
    }

    public void OnDeliverPackage()
    {
        PlayScreen.ShowEllipsis(false);
        Show(ReceiversBox, true);
        Show(CarriedBox, false);
    }

    /// <summary>It would walk on with the hero.</summary>
    public void LeaveDeliveredBox() => Show(ReceiversBox, false);

    // The hero outlives the day.
    protected override void OnDisabled()
    {
        if (ScriptRegistry.Instance != null)
        {
            Array.ForEach([SendersBox, CarriedBox, ReceiversBox], id => Show(id, false));
        }
    }

    private void Show(string id, bool show) => interactionTrigger.Hero.attachmentHandler.GetAttachment(id)?.item.Alive()?.SetActive(show);

    private void Animate(string state) => CharacterNPCInteractionTrigger.Animate(interactionTrigger.GetActiveCharacetr(), state);
}
