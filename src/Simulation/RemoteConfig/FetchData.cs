/*
 * Carries the outcome of a fetch, or the difference between two sets of values, to the plugin
 * listener. Lists and entries are wrapped in small plugin objects, which the caller reads through
 * Size, Get, Key and Value.
 */
using Engine.Plugins;

namespace Simulation.RemoteConfig;

/// <summary>An answer of the remote-values SDK. Values can hold keys, so reading it leaves nothing in the journal.</summary>
internal sealed class FetchData(bool fetched, Dictionary<string, string> changed, List<string> removed) : Plugin
{
    [Quiet]
    public bool Fetched => fetched;

    /// <summary>None when nothing differs.</summary>
    public static FetchData? Between(Dictionary<string, string> before, Dictionary<string, string> after)
    {
        // Pairs are compared by key and value. From a=1, b=2 to a=1, b=3, c=4 gives b=3 and c=4 as
        // changed, and nothing as removed.
        var changed = after.Except(before).ToDictionary();
        var removed = before.Keys.Except(after.Keys).ToList();
        return changed.Count + removed.Count > 0 ? new FetchData(fetched: true, changed, removed) : null;
    }

    [Quiet]
    public NativeList GetChangedEntries() => new([.. changed.Select(pair => new Entry(pair.Key, pair.Value))]);

    [Quiet]
    public NativeList GetRemovedEntries() => new([.. removed]);

    public sealed class Entry(string key, string value) : Plugin
    {
        [Quiet]
        public string Key => key;

        [Quiet]
        public string Value => value;
    }

    public sealed class NativeList(object[] items) : Plugin
    {
        [Quiet]
        public int Size() => items.Length;

        [Quiet]
        public object Get(int index) => items[index];
    }
}
