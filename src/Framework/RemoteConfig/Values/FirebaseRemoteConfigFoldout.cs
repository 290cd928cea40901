using Engine.Text;
using Kestrum.TesterGui;

namespace Kestrum.Firebase;

/// <summary>The remote values as the game sees them, and the switch of the configuration's overrides.</summary>
public sealed class FirebaseRemoteConfigFoldout : ITesterGUIFoldout
{
    private const string Tag = "[FirebaseRemoteConfigFoldout]";
    private const string ValuesTitle = "Remote Values";

    public string Name => "Firebase Remote Config";

    public void FillContent(IElementFactory factory)
    {
        if (Core.GetService<IFirebaseRemoteConfigService>() is not { } service)
        {
            factory.AddLabel("Firebase remote config service not available.");
            return;
        }

        var node = FirebaseRemoteConfigConfigNode.Current;
        var section = factory.AddSubFactory(ValuesTitle);
        section.AddLabel("No values received (Please fetch).");
        service.RemoteConfigUpdated += OnUpdated;
        factory.Destroyed += () => service.RemoteConfigUpdated -= OnUpdated;
        factory.AddButton("Fetch Remote Config", () =>
        {
            DrawValues(section, node, new Dictionary<string, string>());
            service.FetchRemoteConfig(OnFetched, OnFailed);
        });
        AddOverrides(factory, node);

        void OnUpdated(IReadOnlyDictionary<string, string> values, IReadOnlyList<string> changedKeys) => DrawValues(section, node, values);

        void OnFetched(IReadOnlyDictionary<string, string> values)
        {
            Log.Info($"{Tag} Config Received with {values.Count} values");
            DrawValues(section, node, values);
        }

        void OnFailed()
        {
            Log.Info($"{Tag} Fetch failed");
            factory.AddLabel("Fetch failed.");
        }
    }

    private static List<OverrideKeyValuePair> OverridesOf(FirebaseRemoteConfigConfigNode node) =>
        [.. (node.overrideValues ?? []).OfType<OverrideKeyValuePair>()];

    private static void DrawValues(IElementFactory section, FirebaseRemoteConfigConfigNode node, IReadOnlyDictionary<string, string> values)
    {
        section.Clear();
        section.Text = $"{ValuesTitle} ({values.Count})";
        var overrides = OverridesOf(node).ToLookup(entry => entry.key);
        foreach (var (key, value) in values.OrderBy(pair => pair.Key, StringComparer.InvariantCultureIgnoreCase))
        {
            var inForce = overrides[key].Any(IsInForce) ? " [Override]" : "";
            var available = overrides[key].All(IsInForce) ? "" : " [Override Available]";
            section.AddValueLabel(key + inForce + available, RemoteSecrets.Hide(value));
        }

        bool IsInForce(OverrideKeyValuePair entry) => node.UseOverrideValues && entry.Enabled;
    }

    private static void AddOverrides(IElementFactory factory, FirebaseRemoteConfigConfigNode node)
    {
        var enabled = OverridesOf(node).FindAll(entry => entry.Enabled);
        if (enabled.Count == 0)
        {
            return;
        }

        var restart = factory.GetButton("Restart App to apply changes", GameHost.Quit);
        restart.Style.Displayed = false;
        factory.AddToggle($"Use {enabled.Count} overrides", node.UseOverrideValues, isOn =>
        {
            restart.Style.Displayed = true;
            node.UseOverrideValues = isOn;
        });
        factory.Add(restart);
        if (!node.UseOverrideValues)
        {
            factory.AddLabel(
                node.useOverrideValues ? "Use the toggle to enable overrides for this install." : "Overrides are disabled globally.");
            return;
        }

        factory.AddLabel("Used value overrides:");
        var box = factory.AddRoundedBox();
        enabled.ForEach(entry => factory.AddLabelTo(RichText.Escape($"{entry.key}: {RemoteSecrets.Hide(entry.value ?? "")}"), box));
    }
}
