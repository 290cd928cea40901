using Engine.Testing;
using Engine.Testing.Journeys;
using Rig;
using Simulation;

namespace Journeys;

/// <summary>Every *.journey file in and under this folder is a test. Sharing a process spares each its warm-up.</summary>
public sealed class JourneyTests
{
    public static TheoryData<string> All =>
    [
        .. Directory.EnumerateFiles(ProjectFolders.Journeys, "*.journey", SearchOption.AllDirectories)
            .Select(path => Path.GetRelativePath(ProjectFolders.Journeys, path))
            .Order(StringComparer.Ordinal),
    ];

    [Theory]
    [MemberData(nameof(All))]
    public void Goes_well(string journey)
    {
        // Journeys name files as one does who calls ./play.
        Environment.CurrentDirectory = ProjectFolders.Root;
        try
        {
            GameJourney.Play(Path.Combine("tests", "Journeys", journey), WholeGame.Setup, Console.Out);
        }
        catch (JourneyException failure)
        {
            Assert.Fail(failure.Message);
        }
    }
}
