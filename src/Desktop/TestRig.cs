extern alias rig;

using Engine.Hosting;
using rig::Engine.Testing;
using rig::Engine.Testing.Journeys;
using rig::Rig;

namespace Desktop;

/// <summary>
/// The program's only door to the test rig. The runtime loads the rig's assemblies when a method of this class first runs, so a
/// player's start never does, and a copy of the game works without them.
/// </summary>
internal static class TestRig
{
    /// <returns>The exit code.</returns>
    public static int PlayJourney(string path, GameSetup setup, CancellationToken stop)
    {
        try
        {
            Console.WriteLine($"The journey {GameJourney.Play(path, setup, Console.Out, stop)} went well.");
            return 0;
        }
        catch (JourneyException failure)
        {
            Console.Error.WriteLine(failure.Message);
            return 1;
        }
    }

    public static void PrintFirstPicture(DateTime shownUtc) => Console.WriteLine(Measure.SinceProcessStart("first_picture", shownUtc));
}
