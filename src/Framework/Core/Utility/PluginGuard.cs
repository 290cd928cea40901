using Engine.Plugins;

namespace Kestrum.Utility;

/// <summary>Calls into an SDK that the game can do without. A failure is logged once, and again only after a call has worked.</summary>
/// <param name="loss">What the game goes without, for the log.</param>
public sealed class PluginGuard(string loss)
{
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
}
