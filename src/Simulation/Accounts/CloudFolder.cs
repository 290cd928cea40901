using System.Text;
using System.Text.Json;
using Engine.Runtime;
using Engine.Serialisation;
using Engine.Storage;
using Simulation.Plugins;

namespace Simulation.Accounts;

/// <summary>
/// The cloud: a folder that several profiles share, as devices share an account. A file in it is replaced whole, so a kill or a second
/// game that writes at the same moment leaves one whole version.
/// </summary>
public sealed class CloudFolder
{
    /// <summary>The name of the folder beside a player's profile.</summary>
    public const string UsualName = "Marvane-cloud";

    private string? _path;
    private Task _lastWork = Task.CompletedTask;

    public static CloudFolder Current => Session.State<CloudFolder>();

    /// <summary>Unless it is set, the cloud lies inside the profile: tests and journeys then share nothing.</summary>
    public string Location
    {
        get => _path ??= Path.Combine(Session.Current.Options.ProfileFolder ?? Files.Persistent, "cloud");
        set => _path = value;
    }

    /// <summary>The file behind a saved game. Its name is escaped, so that it leads nowhere else.</summary>
    public FileInfo SavedGame(string name) => new(Path.Combine(SavedGames.FullName, Uri.EscapeDataString(name)));

    internal DirectoryInfo SavedGames => new(Path.Combine(Location, "saved-games"));

    public void Replace(FileInfo file, byte[] bytes)
    {
        file.Directory?.Create();
        var draft = Path.Combine(Location, Phone.IdOf("cloud") + ".draft");
        using (var stream = File.Create(draft))
        {
            stream.Write(bytes);
            stream.Flush(flushToDisk: true);
        }

        Files.ReplaceFile(file.FullName, withFile: draft);
    }

    /// <summary>A document of a service; a new one when it is missing or damaged.</summary>
    internal T Read<T>() where T : new()
    {
        try
        {
            return (FileOf<T>() is { Exists: true } file ? Json.Read<T>(File.ReadAllText(file.FullName)) : default) ?? new T();
        }
        catch (JsonException)
        {
            return new T();
        }
    }

    internal void Write<T>(T document) => Replace(FileOf<T>(), Encoding.UTF8.GetBytes(Json.Write(document, indented: true)));

    /// <summary>Runs on a worker, behind all that was asked before. Main thread.</summary>
    internal Task<T> InTurn<T>(Func<T> work, T whenDiskFails)
    {
        var turn = RunAsync(_lastWork);
        _lastWork = turn;
        return turn;

        async Task<T> RunAsync(Task before)
        {
            await before;
            try
            {
                return await BackgroundWork.Run(work);
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
            {
                return whenDiskFails;
            }
        }
    }

    private FileInfo FileOf<T>() => new(Path.Combine(Location, typeof(T).Name + ".json"));
}
