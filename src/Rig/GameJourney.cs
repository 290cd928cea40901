using Engine.Hosting;
using Engine.Testing.Journeys;

namespace Rig;

/// <summary>Plays a journey with the commands of the whole game, for the program and for the tests alike.</summary>
public static class GameJourney
{
    /// <returns>The journey's name.</returns>
    /// <exception cref="JourneyException">It can't be read, or it did not go well.</exception>
    public static string Play(string path, GameSetup setup, TextWriter output, CancellationToken stop = default)
    {
        var journey = Journey.Read(path, [typeof(GameJourney).Assembly]);
        journey.Play(setup, output, stop);
        return journey.Name;
    }
}
