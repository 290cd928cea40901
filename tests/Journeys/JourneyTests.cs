using System.Collections.Concurrent;
using Engine.Testing;

namespace Journeys;

/// <summary>Every *.journey file in and under this folder is a test.</summary>
public sealed class JourneyTests(JourneyTests.Plays plays) : IClassFixture<JourneyTests.Plays>
{
    public static TheoryData<string> All => [.. Names];

    private static IEnumerable<string> Names => Directory.EnumerateFiles(ProjectFolders.Journeys, "*.journey", SearchOption.AllDirectories)
        .Select(path => Path.GetRelativePath(ProjectFolders.Journeys, path))
        .Order(StringComparer.Ordinal);

    [Theory]
    [MemberData(nameof(All))]
    public async Task Goes_well(string journey)
    {
        var (code, output) = await plays.Of(journey);

        Assert.True(code == 0, output);
    }

    /// <summary>Tests take turns, so the journeys are all begun ahead of them, several at a time.</summary>
    public sealed class Plays : IDisposable
    {
        private readonly SemaphoreSlim _seats = new(Math.Max(1, Environment.ProcessorCount / 2));
        private readonly ConcurrentDictionary<string, Task<(int, string)>> _plays = [];

        public Plays()
        {
            // ./test passes its filter on, so that no journey is played that no test will ask for.
            var filter = Environment.GetEnvironmentVariable("JOURNEY_FILTER") ?? "";
            foreach (var journey in Names.Where(name =>
                $"{typeof(JourneyTests).FullName} {name}".Contains(filter, StringComparison.OrdinalIgnoreCase)))
            {
                _ = Of(journey);
            }
        }

        public Task<(int Code, string Output)> Of(string journey) => _plays.GetOrAdd(journey, name => Task.Run(() => PlayAsync(name)));

        public void Dispose() => Task.WaitAll(_plays.Values);

        private async Task<(int, string)> PlayAsync(string journey)
        {
            await _seats.WaitAsync();
            try
            {
                using var game = new GameProcess(["--offscreen", "--journey", Path.Combine("tests", "Journeys", journey)]);
                return await game.EndAsync();
            }
            finally
            {
                _seats.Release();
            }
        }
    }
}
