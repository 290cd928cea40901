/*
 * Shows the identifiers that this build uses for MAX, opens the SDK's own debugger and lists the
 * mediation adapters with their versions. The values are read once, when the panel is filled, and
 * each can be copied on its own.
 */
using Engine.Hosting;
using Kestrum.Advertisements.AlMax;
using Kestrum.Attribution;
using Kestrum.TesterGui;

namespace Kestrum.Advertisements.Panels;

public sealed class ApplovinMaxFoldout : ITesterGUIFoldout
{
    /// <summary>The end of a key is enough to tell which one a build has.</summary>
    private const int ShownKeyLength = 4;

    public string Name => "Applovin MAX";

    public void FillContent(IElementFactory factory)
    {
        var config = AlmaxConfigNode.Current;
        // Only a key longer than four characters is shown, as an ellipsis and its last four. A
        // missing or shorter one gives an empty value, since its end would be the whole key.
        factory.AddCopiableValue("Applovin ID", config.appLovinId is { Length: > ShownKeyLength } key ? $"…{key[^ShownKeyLength..]}" : "");
        factory.AddCopiableValue("Banner ID", config.bannerId);
        factory.AddCopiableValue("Video ID", config.videoId);
        factory.AddCopiableValue("Interstitial ID", config.interstitialId);
        factory.AddCopiableValue("App Open ID", config.appOpenAdId);
        factory.AddCopiableValue("AdMob ID", config.adMobAppId);
        factory.AddButton("MAX Debugger", AlMaxSdk.ShowMediationDebugger);
        // The attribution service is optional here; without it a label takes the place of the
        // value.
        if (Core.GetService<IAttributionService>() is { } attribution)
        {
            factory.AddCopiableValue("UserJourney Attribution Id (UniqueDeviceId)", attribution.UniqueDeviceId);
        }
        else
        {
            factory.AddLabel("(No User Journey Attribution Id (UniqueDeviceId)).");
        }

        AddAdapters(factory, AlMaxAdapterVersionInfo.AdapterList);
    }

    private static void AddAdapters(IElementFactory factory, List<AlMaxAdapterVersionInfo> adapters)
    {
        // Returns before the copy button is made, so an empty list can't overwrite the clipboard
        // with a bare heading.
        if (adapters.Count == 0)
        {
            factory.AddLabel("Adapter info not available.\nThis is normal when running in editor.");
            return;
        }

        // Copies all adapters at once, one "name: version" per line, whereas the rows below copy
        // one each.
        factory.AddButton("Copy adapter versions:", () =>
        {
            Clipboard.Text = "Android adapters:\n" + string.Concat(adapters.Select(adapter => $"{adapter.name}: {adapter.version}\n"));
            Log.Info("Copied adapter info");
        });
        adapters.ForEach(adapter => factory.AddCopiableValue("", $"{adapter.name} {adapter.version}"));
    }
}
