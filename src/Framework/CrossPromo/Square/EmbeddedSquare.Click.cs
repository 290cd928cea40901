/*
 * Turns a tap on the square into a reported click and the reaction that the configuration chooses.
 * Click starts the report through the service and, without waiting for its answer, raises the
 * event and calls Follow. WaitForClick runs alongside, notes the answer on the ad and clears
 * _currentClickTask, which lets the next tap through. Without a service there is no task, but the
 * event and the reaction still come.
 */
namespace Kestrum.CrossPromo;

// A tap, and what the configuration lets follow it.
public sealed partial class EmbeddedSquare
{
    /// <summary>While there is one, taps do nothing. One that has failed stays.</summary>
    private Task<bool>? _currentClickTask;

    public void Click()
    {
        if (!CanBeUsed || _currentClickTask is not null)
        {
            return;
        }

        try
        {
            _currentClickTask = Service?.ExecuteClickAsync(AdUnit.EmbeddedSquare, DisplayedAdInfo);
            var node = CrossPromoConfigNode.Live ?? throw new InvalidOperationException("Cross-promotion has no configuration.");
            if (_currentClickTask is { } click)
            {
                // The ad is handed over now, because Next may put another in DisplayedAdInfo
                // before the report answers, and the result belongs to the one that was tapped.
                WaitForClick(click, DisplayedAdInfo).Forget();
            }

            // With ShowNextVideo the first tap only arms ShowNextOnce. The second runs and removes
            // it here, and Follow then arms it anew for the third.
            RaiseClicked();
            Follow(node.embeddedSquareConfiguration ?? new() { nextVideoDelay = 0f });
        }
        catch (Exception failure)
        {
            Log.ErrorFormat("[CP] Exception during click.\n{0}", failure);
        }
    }

    private void Follow(EmbeddedSquareAdUnitConfiguration configuration)
    {
        switch (configuration.behaviourOnClick)
        {
            case EmbeddedSquareBehaviourOnClick.DoNothing:
                break;
            case EmbeddedSquareBehaviourOnClick.Hide:
                Hide();
                break;
            case EmbeddedSquareBehaviourOnClick.ShowNextVideo:
                // This click's event has been raised already, so the next video comes with the next tap.
                Clicked += ShowNextOnce;
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(configuration), configuration.behaviourOnClick, null);
        }

        // Uses the configuration of the tap that armed it, not of the tap that sets it off.
        void ShowNextOnce()
        {
            DelayedNext(configuration.nextVideoDelay);
            Clicked -= ShowNextOnce;
        }
    }

    private async Task WaitForClick(Task<bool> click, IAdInfo clicked)
    {
        try
        {
            clicked.AlreadyClicked = await click;
            _currentClickTask = null;
        }
        catch (Exception failure)
        {
            Log.WarningFormat("[CP] Waiting for click task failed: {0}.", failure);
        }
    }
}
