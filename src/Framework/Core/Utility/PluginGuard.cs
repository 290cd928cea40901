using Engine.Plugins;

namespace Kestrum.Utility;

/// <summary>Calls into an SDK that the game can do without. A failure is logged once, and again only after a call has worked.</summary>
/// <param name="loss">What the game goes without, for the log.</param>
public sealed class PluginGuard(string loss)
{
    /// <summary>Real seconds after which an SDK counts as silent: a little more than it gives its own server.</summary>
    public const double AnswerLimit = 12;

    private bool _isFailing;

    public bool Try(Action call)
    {
        try
        {
            call();
            _isFailing = false;
        }
        catch (PluginException failure)
        {
            if (!_isFailing)
            {
                Log.WarningFormat("Going on without {0}: {1}", loss, failure.Message);
            }

            _isFailing = true;
        }

        return !_isFailing;
    }

    /// <summary>For an answer that nobody waits for: if it is not there in time, the log says so. Main thread.</summary>
    public void Expect(string answer, Func<bool> hasCome) => WatchAsync(answer, hasCome).Forget();

    private async Task WatchAsync(string answer, Func<bool> hasCome)
    {
        await Frames.Delay(AnswerLimit, ClockKind.Real);
        if (!_isFailing && !hasCome())
        {
            Log.WarningFormat("Going on without {0}: no answer within {1} seconds.", answer, AnswerLimit);
        }
    }
}
