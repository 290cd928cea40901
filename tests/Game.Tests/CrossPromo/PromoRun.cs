using Engine.Testing;
using Kestrum;
using Kestrum.CrossPromo;
using Kestrum.Privacy;
using Simulation;

namespace Game.Tests.CrossPromo;

/// <summary>The framework with the shipped promotion server and no scene. Mediation leaves the service alone.</summary>
internal sealed class PromoRun : IDisposable
{
    public const string Plumtide = "com.kestrum.plumtide";
    public const string Files = "https://cdn.kestrum.invalid/promo/";

    private readonly TemporaryFolder _profile = new();
    private Action? _beforeStart;

    public PromoRun(Action? arrange = null)
    {
        _beforeStart = arrange;
        var setup = WholeGame.Setup with { Scene = null, ProfileFolder = _profile.Path };
        Game = GameHarness.Start(setup.Then(Ads.AdsRun.WithoutHouseAds).Then(() => _beforeStart?.Invoke()));
        Game.StepUntil(() => Core.IsInitialized);
    }

    public static CrossPromoService Service => Core.GetService<CrossPromoService>()!;

    public static IConsentService Consents => Core.GetService<IConsentService>()!;

    public GameHarness Game { get; }

    /// <summary>What has reached the tracking server, each with its query.</summary>
    public List<string> Tracked =>
        [.. Game.Journal.Select(line => line.Split("tracking server got ")).Where(parts => parts.Length > 1).Select(parts => parts[1])];

    /// <summary>As the home screen does, and until the first files have come.</summary>
    public PromoRun Prepared()
    {
        Service.PrepareQueues();
        Game.Wait(1);
        return this;
    }

    public void Restart(Action? arrange = null, bool kill = false, double afterSeconds = 0)
    {
        _beforeStart = arrange;
        Game.Restart(kill, afterSeconds);
        Game.StepUntil(() => Core.IsInitialized);
    }

    public int Logged(string part) => Game.Log.Count(line => line.Text.Contains(part, StringComparison.Ordinal));

    public void Dispose()
    {
        Game.Dispose();
        _profile.Dispose();
    }
}
