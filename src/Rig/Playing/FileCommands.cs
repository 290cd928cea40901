using Engine.Loading;
using Engine.Runtime;
using Engine.Testing.Journeys;

namespace Rig.Playing;

/// <summary>Lets a journey spoil one of the game's own files, as a bad disk or a broken update would.</summary>
internal static class FileCommands
{
    [JourneyCommand("damage file {path}")]
    private static void DamageFile(JourneyRun run, string path) => run.Arrange(() =>
    {
        var damaged = AssetSource.FromTexts((path, "\0 damaged"));
        Session.State<Damage>().Files.Add(damaged);
        Assets.Mount(damaged);
    });

    [JourneyCommand("mend files")]
    private static void Mend(JourneyRun run) => run.Arrange(() => Session.State<Damage>().Files.ForEach(Assets.Unmount));

    private sealed class Damage
    {
        public List<AssetSource> Files { get; } = [];
    }
}
