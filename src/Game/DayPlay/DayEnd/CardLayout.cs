using Game.Shell;

namespace Game.DayPlay.DayEnd;

/// <summary>
/// Stacks the card on its next button, which a banner may lift, and gives the 3D view the room above the ticket: so the sleeping hero
/// is seen in any window and with texts of any length.
/// </summary>
[Needs(typeof(UiRect))]
public sealed class CardLayout : Component
{
    /// <summary>The view goes on this far behind the ticket's top edge, where the card's shade has not closed yet.</summary>
    private const float ViewOverlap = 80f;

    public required UiRect next;
    public required UiRect replay;

    /// <summary>The heading with the ticket below it.</summary>
    public required UiRect sheet;

    public required UiRect ticket;
    public required CardEntrance entrance;

    /// <summary>Between the buttons and the ticket.</summary>
    public float gap;

    protected override void OnLateFrame()
    {
        if (ScriptRegistry.Instance is not { dayCompleteHandler.isShowDayCompleteUI: true } registry)
        {
            return;
        }

        var ticketBottom = next.OffsetMax.Y + gap;
        replay.AnchoredPosition = replay.AnchoredPosition with { Y = next.AnchoredPosition.Y };
        sheet.AnchoredPosition = sheet.AnchoredPosition with { Y = ticketBottom - entrance.Drop };

        var viewBottom = (ticketBottom + ticket.Size.Y - ViewOverlap) / Owner.Require<UiRect>().Size.Y;
        if (Cameras.Main is { } camera && camera.Viewport.Y != viewBottom)
        {
            registry.textGameController.SetCameraRectY(viewBottom, camera);
        }
    }
}
