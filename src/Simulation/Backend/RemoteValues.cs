using System.Collections.Concurrent;
using System.Text.Json;
using Engine.Runtime;
using Engine.Serialisation;

namespace Simulation.Backend;

/// <summary>
/// The flat remote configuration, text to text: the served files remote/*.json, over them a tester's remote-values.json in
/// the profile folder, over that what was set here. In the files a value may be any JSON; it is served as its text.
/// </summary>
public sealed class RemoteValues(string? servedFolder, string? profileFolder)
{
    private readonly ConcurrentDictionary<string, string?> _overrides = new();

    /// <summary>A value was set here; the files are not watched.</summary>
    public event Action? Changed;

    /// <summary>None takes the key out of the answer. Main thread.</summary>
    public void Set(string key, string? value)
    {
        _overrides[key] = value;
        Changed?.Invoke();
    }

    /// <summary>Reads the files anew, so call it on a worker.</summary>
    public IReadOnlyDictionary<string, string> All()
    {
        var values = new SortedDictionary<string, string>(StringComparer.Ordinal);
        foreach (var (key, value) in SourceFiles().SelectMany(Read).Concat(_overrides))
        {
            if (value is null)
            {
                values.Remove(key);
            }
            else
            {
                values[key] = value;
            }
        }

        return values;
    }

    private static Dictionary<string, string?> Read(string path)
    {
        try
        {
            return (Json.Read<Dictionary<string, JsonElement?>>(File.ReadAllText(path)) ?? []).ToDictionary(
                pair => pair.Key,
                pair => pair.Value is { ValueKind: not JsonValueKind.String } json ? Json.Write(json) : pair.Value?.GetString());
        }
        catch (JsonException failure)
        {
            EngineLog.Warning($"The remote values in \"{path}\" are left out: {failure.Message}");
            return [];
        }
    }

    private IEnumerable<string> SourceFiles()
    {
        var served = servedFolder is null ? null : Path.Combine(servedFolder, "remote");
        string[] testers = profileFolder is null ? [] : [Path.Combine(profileFolder, "remote-values.json")];
        return (Directory.Exists(served) ? Directory.GetFiles(served, "*.json") : [])
            .Order(StringComparer.Ordinal)
            .Concat(testers.Where(File.Exists));
    }
}
