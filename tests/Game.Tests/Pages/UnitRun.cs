using Engine.Testing;
using Kestrum;
using Kestrum.CrossPromo;
using Simulation;

namespace Game.Tests.Pages;

/// <summary>The framework over a small scene, with queues that the test fills itself.</summary>
internal sealed class UnitRun : IDisposable
{
    private const string Files = "https://cdn.kestrum.invalid/promo/";

    public UnitRun(string objects = "")
    {
        Game = GameHarness.StartScene($"<scene>{objects}</scene>", WholeGame.Setup);
        Game.StepUntil(() => Core.IsInitialized);
        Service = Core.GetService<CrossPromoService>() ?? throw new HarnessException("There is no cross-promotion.");
    }

    public GameHarness Game { get; }

    public CrossPromoService Service { get; }

    /// <summary>The events of the ads that were taken, by name.</summary>
    public List<string> Heard { get; } = [];

    /// <summary>The apps, in the order in which the tracking server has counted them as seen.</summary>
    public string[] Impressions
    {
        get
        {
            Game.Wait(0.5);
            return [.. Game.Journal.Where(line => line.Contains("got /impression", StringComparison.Ordinal))
                .Select(line => line.Split("app=")[1].Split('&')[0])];
        }
    }

    /// <summary>One ad for each file, such as "plumtide/film.mp4"; its folder is its app. All are on the device afterwards.</summary>
    public void Queue(AdUnit unit, params string[] files)
    {
        var entries = files.Select(file => new WaterfallEntry
        {
            internalId = file.Split('/')[0],
            bundleId = file.Split('/')[0],
            targetPlacement = "default",
            contents = [new(new() { RemoteUri = Files + "banner.html" }, new() { RemoteUri = Files + file })],
            impressionUrls = [$"https://track.kestrum.invalid/impression?app={file.Split('/')[0]}"],
        });
        var controller = Service.GetAdUnitController(unit);
        controller.SetWaterfallsData([.. entries]);
        foreach (var _ in files)
        {
            Game.Wait(0.2);
            controller.AdvanceQueue("default");
        }

        Game.Wait(0.2);
    }

    public T Take<T>() where T : class, IAd
    {
        var ad = Service.GetAd<T>() ?? throw new HarnessException($"There is no {typeof(T).Name}.");
        ad.Shown += () => Heard.Add("Shown");
        ad.ShowFailed += () => Heard.Add("ShowFailed");
        ad.Clicked += () => Heard.Add("Clicked");
        ad.Hidden += () => Heard.Add("Hidden");
        return ad;
    }

    public int Calls(string method) => Game.Journal.Count(line => line.Contains($".{method}(", StringComparison.Ordinal));

    public void Dispose() => Game.Dispose();
}
