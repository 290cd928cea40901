using Engine.Plugins;

namespace Kestrum.Firebase;

/// <summary>
/// One answer of the plug-in. After a fetch the changed entries are all there are; after an update, only those that differ.
/// </summary>
public sealed class AndroidFetchData
{
    /// <summary>False when the SDK answered from its cache.</summary>
    public bool Fetched { get; init; }

    public List<KeyValuePair<string, string>> ChangedEntries { get; } = [];

    public List<string> RemovedKeys { get; } = [];

    public List<string> ChangedKeys { get; } = [];

    /// <exception cref="PluginException">The object is not what it should be.</exception>
    public static AndroidFetchData Parse(PluginObject? native)
    {
        if (native is null)
        {
            throw new PluginException("The answer has no data.");
        }

        var data = new AndroidFetchData { Fetched = native.Get<bool>("fetched") };
        foreach (var entry in ItemsOf<PluginObject>(native, "getChangedEntries"))
        {
            var key = entry.Get<string>("key") ?? throw new PluginException("An entry has no key.");
            data.ChangedEntries.Add(new(key, entry.Get<string>("value") ?? ""));
            data.ChangedKeys.Add(key);
        }

        data.RemovedKeys.AddRange(ItemsOf<string>(native, "getRemovedEntries"));
        return data;
    }

    private static IEnumerable<T> ItemsOf<T>(PluginObject native, string method) where T : class
    {
        var list = native.Call<PluginObject>(method) ?? throw new PluginException($"{method} gave no list.");
        return Enumerable.Range(0, Math.Max(0, list.Call<int>("size"))).Select(index => list.Call<T>("get", index)).OfType<T>();
    }
}
