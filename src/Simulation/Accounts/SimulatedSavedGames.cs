using Engine.Net;
using Engine.Plugins;
using Engine.Runtime;
using Game.Accounts.Sdks;

namespace Simulation.Accounts;

/// <summary>The store's saved games, which are files of the <see cref="CloudFolder"/>. Next result of any request: "fail".</summary>
[PluginClass(SavedGames.ClassName)]
public sealed class SimulatedSavedGames : AccountPlugin
{
    private static readonly SavedGameAnswer Success = new(SavedGameRequestStatus.Success);
    private static readonly SavedGameAnswer Broken = new(SavedGameRequestStatus.InternalError);

    /// <summary>Every request fails, until the game ends.</summary>
    internal bool IsDown { get; set; }

    /// <summary>A file that does not exist opens empty. With one copy of each there is no conflict to resolve.</summary>
    public void Open(string name, DataSource source, ConflictStrategy strategy, PluginListener listener) =>
        Serve(listener, () => Success with { File = Describe(name) });

    /// <summary>Of a file that is too large, only enough to see that.</summary>
    public void ReadBinaryData(SavedGameMetadata file, PluginListener listener) => Serve(listener, () =>
    {
        if (Cloud.SavedGame(file.Filename) is not { Exists: true } stored)
        {
            return Success;
        }

        using var reader = new BinaryReader(stored.OpenRead());
        return Success with { Bytes = reader.ReadBytes((int)Math.Min(reader.BaseStream.Length, SavedGames.MostBytes + 1)) };
    });

    public void CommitUpdate(SavedGameMetadata file, string description, [Secret] byte[] bytes, PluginListener listener) =>
        Serve(listener, () =>
        {
            if (bytes.Length > SavedGames.MostBytes)
            {
                return Broken;
            }

            Cloud.Replace(Cloud.SavedGame(file.Filename), bytes);
            return Success with { File = Describe(file.Filename) };
        });

    public void FetchAll(DataSource source, PluginListener listener) => Serve(listener, () => Success with
    {
        Files = Cloud.SavedGames.Exists ? [.. Cloud.SavedGames.GetFiles().Select(file => Describe(Uri.UnescapeDataString(file.Name)))] : [],
    });

    public void Delete(SavedGameMetadata file) => Cloud.InTurn(
        () =>
        {
            Cloud.SavedGame(file.Filename).Delete();
            return true;
        },
        whenDiskFails: false).Forget();

    private static SavedGameMetadata Describe(string name) => new(name, Cloud.SavedGame(name).LastWriteTimeUtc);

    private void Serve(PluginListener listener, Func<SavedGameAnswer> work)
    {
        var refusal = Switches.TakeNextResult() == Fail || IsDown ? Broken
            : !PluginHost.Simulated<SimulatedStoreServices>().IsAuthenticated ? new(SavedGameRequestStatus.AuthenticationError)
            : !Reachability.IsOnline ? new(SavedGameRequestStatus.TimeoutError)
            : null;
        ReplyFromCloud(listener, () => refusal ?? work(), Broken);
    }
}
