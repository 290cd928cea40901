namespace Engine.Content;

/// <summary>
/// Content that may have to be downloaded first. A key is an address or a label; an unknown one fails everything but
/// <see cref="Locate"/> with <see cref="InvalidKeyException"/>. No call throws: failures are in the handle.
/// </summary>
public static class ContentSystem
{
    /// <summary>The content host's folder, which has a folder for each content version.</summary>
    public static string RemoteUrl
    {
        get => Loader.Catalogues.RemoteUrl;
        set => Loader.Catalogues.RemoteUrl = value;
    }

    /// <summary>The one in force; empty until the start is done.</summary>
    public static Catalogue Catalogue => Loader.Catalogues.Current;

    /// <summary>A copy.</summary>
    public static IReadOnlyList<LoadedBundle> LoadedBundles => [.. Loader.Loaded];

    /// <summary>Loads an archive that no catalogue lists. None when it is no bundle, or one of that name is loaded already.</summary>
    public static async Task<LoadedBundle?> LoadBundleFileAsync(string name, string path) =>
        await BackgroundWork.Run(() => LoadedBundle.Describe(name, path)) is { } bundle
        && !Loader.Loaded.Exists(other => other.Name == name)
            ? new LoadedBundle(bundle, path, Loader.Loaded)
            : null;

    private static ContentLoader Loader => Session.State<ContentLoader>();

    /// <summary>Reads the catalogue on the device for a content version. Any other call that comes first starts with "current".</summary>
    public static ContentHandle<Catalogue> Start(string version) => new(_ => Loader.Catalogues.StartAsync(version));

    /// <summary>Whether the host has another catalogue than the one in force.</summary>
    public static ContentHandle<bool> CheckForUpdate() => new(handle => Loader.Catalogues.HasUpdateAsync(handle.Released));

    /// <summary>Puts the host's catalogue in force and keeps it for later starts. After a failure the old one stays.</summary>
    public static ContentHandle<Catalogue> UpdateCatalogue() => new(handle => Loader.Catalogues.UpdateAsync(handle.Released));

    /// <summary>An empty list for an unknown key. The type narrows the files of a label.</summary>
    public static ContentHandle<IReadOnlyList<ContentLocation>> Locate(string key, Type? type = null) =>
        new(async _ => (await Loader.Catalogues.StartAsync()).Locate(key, type));

    /// <summary>The bytes still to download for the keys and all that they depend on; 0 when all is on the device.</summary>
    public static ContentHandle<long> Size(params IEnumerable<string> keys) => new(_ => Loader.SizeAsync([.. keys]));

    /// <summary>Brings the keys and all that they depend on onto the device. It goes on when its handle is released.</summary>
    /// <returns>The bytes that were missing.</returns>
    public static ContentHandle<long> Fetch(params IEnumerable<string> keys) => new(handle => Loader.FetchAsync(handle, [.. keys]));

    /// <summary>Of a label, the first file that loads as a <typeparamref name="T"/>.</summary>
    public static ContentHandle<T> Load<T>(string key) where T : class =>
        new(async handle => Assets.Require<T>(await Loader.PrepareOneAsync(handle, key, typeof(T))));

    public static ContentHandle<IReadOnlyList<T>> LoadAll<T>(string label) where T : class =>
        new(async handle => [.. (await Loader.PrepareAsync(handle, label, typeof(T), most: int.MaxValue)).Select(Assets.Require<T>)]);

    /// <summary>Clones a template, which keeps its local placement. When the parent has gone by then, the copy never wakes.</summary>
    public static ContentHandle<SceneObject> Spawn(string key, Placement? parent = null) =>
        new(handle => Loader.SpawnAsync(handle, key, parent));

    /// <inheritdoc cref="Spawn(string, Placement?)"/>
    public static ContentHandle<SceneObject> Spawn(ContentRef reference, Placement? parent = null) => Spawn(reference.Address, parent);

    /// <summary>Releases the handle that spawned an object, which destroys it. False for any other object.</summary>
    public static bool ReleaseInstance(SceneObject instance)
    {
        var handle = Loader.Instances.GetValueOrDefault(instance);
        handle?.Release();
        return handle is not null;
    }

    /// <summary>
    /// Not activated, it waits for <see cref="LoadedScene.ActivateAsync"/>. The handle is released when the scene unloads.
    /// </summary>
    public static ContentHandle<LoadedScene> LoadScene(string key, bool activate = true, SceneMode mode = SceneMode.Replace) =>
        new(async handle =>
        {
            var scene = new LoadedScene(await Loader.PrepareOneAsync(handle, key, typeof(Scene)), mode, handle);
            await (activate ? scene.ActivateAsync() : Task.CompletedTask);
            return scene;
        });

    /// <summary>Deletes the cached versions of a bundle but this one, and any that is loaded.</summary>
    public static void ClearOtherVersions(Bundle bundle)
    {
        if (Bundle.IsValidName(bundle.Name))
        {
            Loader.Cache.ClearOtherVersions(bundle, path => Loader.Loaded.Exists(loaded => loaded.ArchivePath == path));
        }
    }
}
