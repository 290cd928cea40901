using ContentBuild.Frame;
using Engine.Runtime;
using Game;
using Kestrum;
using Kestrum.Config;
using Kestrum.Data.Config;
using Kestrum.Serialization.Json;
using Kestrum.Utility;

namespace ContentBuild.Configuration;

/// <summary>
/// Writes the framework's configuration with every field of every node, and its hash. It must be complete: undoing a remote patch
/// turns a key that the package lacks into null instead of its default.
/// </summary>
public sealed class ConfigurationStep : BuildStep
{
    public const string Source = "Core/config.values.json";

    public override void Run(Build build)
    {
        foreach (var file in build.Claim(Source))
        {
            build.Job("configuration", [file], job =>
            {
                var values = File.ReadAllText(file.DiskPath);
                var text = Generate(values, (key, sentence) => job.Report(file, LineOf(key, values), sentence), build.Note);
                job.Asset(ConfigTools.RelativeConfigPath, text);
                job.Asset(ConfigHash.ResourcePath, ConfigTools.GetChecksum(text));
            });
        }
    }

    /// <summary>The default records with the values laid over them.</summary>
    /// <param name="values">JSON, laid out like the configuration.</param>
    /// <param name="report">Gets the key that a problem is about, and a sentence.</param>
    /// <param name="warn">Gets what does not fail the build.</param>
    internal static string Generate(string values, Action<string, string> report, Action<string>? warn = null)
    {
        using var session = Session.Begin(new() { Assemblies = GameAssemblies.All });

        // Built now, or its remarks about the missing package would count as problems of the first node.
        _ = Log.Logger;
        var overlay = Parse(values);
        var config = new PropertyTree();

        // A node that derives from another is only a second name for it.
        var types = ReflectionUtility.GetInheritingTypes(typeof(ConfigNode)).Where(static type => type.BaseType is { IsAbstract: true });
        foreach (var node in types.Select(Activator.CreateInstance).OfType<ConfigNode>())
        {
            var tree = Written(node);
            if (overlay.PropertyTrees.Remove(node.Key, out var ours))
            {
                Check(ours, tree, node.Key, report);
                var configured = Read(node.GetType(), tree, ours, sentence => report(node.Key, sentence)) ?? node;
                (configured as IPreBuildCheck)?.CheckBeforeBuild(sentence => report(node.Key, sentence), sentence => warn?.Invoke(sentence));
                tree = Written(configured);
            }

            if (!config.PropertyTrees.TryAdd(node.Key, tree))
            {
                report(node.Key, $"{node.GetType().Name} has the key \"{node.Key}\", which another node has too.");
            }
        }

        foreach (var key in overlay.PropertyTrees.Keys.Concat(overlay.Properties.Keys))
        {
            report(key, $"There is no configuration node \"{key}\".");
        }

        return Json.GetJsonFromPropertyTree(config, prettyPrint: true);
    }

    // Stricter than the game's reader, which would take a file that breaks off in the middle.
    private static PropertyTree Parse(string values)
    {
        System.Text.Json.JsonDocument.Parse(values).Dispose();
        return Json.GetPropertyTreeFromJson(values);
    }

    /// <summary>Through the record, so that the elements of a list get all their fields too.</summary>
    private static ConfigNode? Read(Type type, PropertyTree defaults, PropertyTree ours, Action<string> report)
    {
        EngineLog.Written += Report;
        defaults.Update(ours);
        var node = (ConfigNode?)Json.DeserializeFromPropertyTree(type, defaults);
        if (node is { IsValid: false })
        {
            report($"\"{node.Key}\" lacks a value that it needs, or has one that it can't use.");
        }

        EngineLog.Written -= Report;
        return node;

        void Report(string text, string stack, LogKind kind) => report(text);
    }

    private static PropertyTree Written(ConfigNode node)
    {
        (node as IVersionedConfigNode)?.UpgradeVersion();
        node.OnWillSerialize();
        return Json.GetPropertyTreeFromJson(
            JsonSerializer.Serialize(node, null, new() { dontSerializeFieldAttributesTypes = [typeof(DontSerializeToConfig)] }));
    }

    /// <summary>Finds misspelt keys. Lists, and maps that are empty by default, may hold any.</summary>
    private static void Check(PropertyTree ours, PropertyTree defaults, string path, Action<string, string> report)
    {
        if (defaults.HasSequentialLayout || defaults.Properties.Count + defaults.PropertyTrees.Count == 0)
        {
            return;
        }

        foreach (var key in ours.Properties.Keys.Concat(ours.PropertyTrees.Keys))
        {
            if (!defaults.ContainsKey(key))
            {
                report(key, $"\"{path}\" has no field \"{key}\".");
            }
            else if (ours.PropertyTrees.TryGetValue(key, out var inner) && defaults.PropertyTrees.TryGetValue(key, out var innerDefaults))
            {
                Check(inner, innerDefaults, $"{path}/{key}", report);
            }
        }
    }

    private static int LineOf(string key, string text) =>
        text.AsSpan(0, Math.Max(0, text.IndexOf($"\"{key}\"", StringComparison.Ordinal))).Count('\n') + 1;
}
