/*
 * Takes keys through catalogue lookup, download, mounting and preloading on behalf of a
 * ContentHandle. PrepareAsync is the whole way and SpawnAsync adds a clone at its end, while
 * SizeAsync and FetchAsync stop short of mounting. Whatever a handle claims or spawns is noted
 * with its Hold, to be undone at release or after a failure. Loaded and Instances are shared by
 * the handles without a lock, so worker callbacks must leave them alone.
 */
using Engine.Net;

namespace Engine.Content;

/// <summary>The way from a key to a decoded asset. It is steered from the main thread; hashing and decoding run on workers.</summary>
internal sealed class ContentLoader
{
    public CatalogueSource Catalogues { get; } = new();

    public BundleCache Cache => field ??= new BundleCache(Catalogues);

    public List<LoadedBundle> Loaded { get; } = [];

    public Dictionary<SceneObject, ContentHandle> Instances { get; } = [];

    /// <summary>
    /// A bundle that several keys need counts once; the sum is 0 when the cache holds them all.
    /// </summary>
    public async Task<long> SizeAsync(string[] keys) => (await MissingAsync(keys)).Sum(bundle => bundle.Size);

    public async Task<long> FetchAsync(ContentHandle handle, string[] keys)
    {
        var missing = await MissingAsync(keys);
        // Without the handle's token, releasing the handle doesn't stop this download.
        await DownloadAsync(handle, missing, CancellationToken.None);
        return missing.Sum(bundle => bundle.Size);
    }

    /// <summary>
    /// The index can't miss, because Locate throws when a key leads nowhere.
    /// </summary>
    public async Task<string> PrepareOneAsync(ContentHandle handle, string key, Type type) =>
        (await PrepareAsync(handle, key, type, most: 1))[0];

    /// <summary>Downloads, mounts and decodes, and gives the addresses, which then load at little cost.</summary>
    public async Task<List<string>> PrepareAsync(ContentHandle handle, string key, Type type, int most)
    {
        var catalogue = await Catalogues.StartAsync();
        // Cut before the bundles are collected, so those needed only by surplus locations aren't
        // fetched.
        var locations = Locate(catalogue, key, type).Take(most).ToList();
        var bundles = catalogue.BundlesFor(locations);

        // What is mounted is claimed first, so that another's release can't take it away meanwhile.
        bundles.RemoveAll(bundle => TryClaim(handle, bundle));
        if (bundles.Count > 0)
        {
            // Read here so that the lazy creation doesn't happen on the worker.
            var cache = Cache;
            // Hashes each file instead of trusting its length; a damaged one is deleted and so
            // downloaded again.
            var missing = await BackgroundWork.Run(() => bundles.FindAll(bundle => !cache.Verify(bundle)));
            await DownloadAsync(handle, missing, handle.Released);
            bundles.ForEach(bundle => Mount(handle, bundle));
        }

        // With everything mounted already, no download has set this. An empty measure makes
        // Percent show 0.9, the decoding stage, instead of 0.
        handle.MeasureProgress ??= static () => default;
        var addresses = locations.ConvertAll(location => location.Address);
        await Assets.PreloadAsync(addresses);
        handle.Released.ThrowIfCancellationRequested();
        return addresses;
    }

    public async Task<SceneObject> SpawnAsync(ContentHandle handle, string key, Placement? parent)
    {
        var template = Assets.Require<SceneObject>(await PrepareOneAsync(handle, key, typeof(SceneObject)));

        // Building the template and waking its copy each get a frame of their own.
        await Frames.Next(handle.Released);
        var instance = Things.Clone(template, parent is { IsDestroyed: true } ? SceneObject.Detached("Abandoned").Placement : parent);
        Instances[instance] = handle;
        // Holdings are undone last first, so the instance is destroyed before the bundles claimed
        // for it are let go.
        handle.Hold(() =>
        {
            Instances.Remove(instance);
            Things.Destroy(instance);
        });
        return instance;
    }

    private static List<ContentLocation> Locate(Catalogue catalogue, string key, Type? type) =>
        catalogue.Locate(key, type) is [_, ..] locations ? locations : throw new InvalidKeyException(key);

    private async Task<List<Bundle>> MissingAsync(string[] keys)
    {
        var catalogue = await Catalogues.StartAsync();
        return catalogue.BundlesFor(keys.SelectMany(key => Locate(catalogue, key, null))).FindAll(bundle => !Cache.Holds(bundle));
    }

    private async Task DownloadAsync(ContentHandle handle, List<Bundle> bundles, CancellationToken token)
    {
        var total = bundles.Sum(bundle => bundle.Size);
        // For bundles of 300 and 100 bytes, with the first complete and 50 of the second received,
        // this gives 350 of 400.
        handle.MeasureProgress = () => new ByteProgress(bundles.Sum(Cache.Received), total);
        var all = Task.WhenAll(bundles.Select(bundle => Cache.FetchAsync(bundle, token)));
        try
        {
            // Awaiting rethrows only the first failure. When several downloads failed, the catch
            // throws the aggregate with all of them; a single failure or a cancellation passes as
            // it is.
            await all;
        }
        catch (Exception) when (all.Exception is { InnerExceptions.Count: > 1 })
        {
            throw all.Exception;
        }

        handle.MeasureProgress = () => new ByteProgress(total, total);
    }

    private void Mount(ContentHandle handle, Bundle bundle)
    {
        // Tried again because another handle may have mounted the bundle during the download.
        if (!TryClaim(handle, bundle))
        {
            Claim(handle, new LoadedBundle(bundle, Cache.PathOf(bundle), Loaded));
        }
    }

    private bool TryClaim(ContentHandle handle, Bundle bundle)
    {
        // The file name includes the hash, so another version of the same bundle doesn't match.
        var loaded = Loaded.Find(loaded => loaded.Bundle.FileName == bundle.FileName);
        if (loaded is not null)
        {
            Claim(handle, loaded);
        }

        return loaded is not null;
    }

    private void Claim(ContentHandle handle, LoadedBundle loaded)
    {
        // Each increment is paired with one held Release; a claim made elsewhere must keep that
        // pairing.
        loaded.Users++;
        handle.Hold(loaded.Release);
    }
}
