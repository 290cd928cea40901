/*
 * Runs web view pages through the plug-in host without the advertising framework, with this object
 * as the listener. Open writes the page to a temporary file, calls the plug-in's static methods
 * and steps the game until an event arrives. Tests then tap elements of the page by id and read
 * Events.
 */
using System.Text;
using Engine.Plugins;
using Engine.Serialisation;
using Engine.Testing;
using Engine.Ui.Elements;
using Simulation;
using Simulation.Pages.Viewing;

namespace Game.Tests.Pages;

/// <summary>The plug-in's web views over an empty scene, called as the framework calls them.</summary>
internal sealed class PageRun : IDisposable
{
    private readonly TemporaryFolder _folder = new();

    public GameHarness Game { get; } = GameHarness.StartScene("<scene/>", WholeGame.Setup);

    /// <summary>Each as its id and its data.</summary>
    public List<string> Events { get; } = [];

    /// <summary>
    /// Without a document this is an empty element, so a search in it finds nothing instead of
    /// failing on null.
    /// </summary>
    public Element Root => Game.Find<PageScreen>("PageScreen").view.Owner.Require<UiDocument>().Root ?? new Element();

    public static string PathOf(string name) => Path.Combine(ProjectFolders.Content, "server", "promo", name);

    public static byte[] Served(string name) => File.ReadAllBytes(PathOf(name));

    public void Open(string unit, string html, params (string Key, string Value)[] map) => Open(unit, Encoding.UTF8.GetBytes(html), map);

    /// <summary>Returns once the plug-in has said whether the page is shown.</summary>
    public void Open(string unit, byte[] html, params (string Key, string Value)[] map)
    {
        var path = Path.Combine(_folder.Path, "page.html");
        var javaClass = $"com.ostrel.crosspromotion.WebView{unit}";
        File.WriteAllBytes(path, html);
        // Cleared before the call, or an event of the page before would end the wait below at
        // once.
        Events.Clear();
        // Has to be set before the page is shown, as that is when it takes effect.
        PluginHost.SwitchesOf(javaClass).WaitsForPlayer = true;
        PluginHost.CallStatic(javaClass, $"Show{unit}", "id", path, Json.Write(map.ToDictionary()));
        PluginHost.CallStatic(javaClass, "SetAdEventListener", PluginHost.Listener("WebViewAdEventListener", this));
        Game.StepUntil(() => Events.Count > 0);
        Game.Step(2);
    }

    public void Tap(string id)
    {
        Game.TapAt(Root.Find<Element>(id)?.SeenRect.Centre ?? throw new HarnessException($"The page has no {id}."));
        Game.Step(2);
    }

    /// <summary>
    /// The plug-in host calls this through the listener made in Open, so nothing here calls it.
    /// Trim removes the space that is left when there is no data.
    /// </summary>
    public void OnAdEventReceived(string adId, string eventId, string data) => Events.Add($"{eventId} {data}".Trim());

    public void Dispose()
    {
        // The game goes first, since its page was opened from a file in the folder.
        Game.Dispose();
        _folder.Dispose();
    }
}
