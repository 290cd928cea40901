namespace Kestrum;

internal static class CoreStart
{
    /// <summary>Runs the step now if the services run, else when they do. The step takes itself off the event again.</summary>
    public static void Then(Action step)
    {
        Core.InitializationSucceeded -= step;
        if (Core.IsInitialized)
        {
            step();
        }
        else
        {
            Core.InitializationSucceeded += step;
        }
    }
}
