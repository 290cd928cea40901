/*
 * Plays a loaded video ad and ends it with a card. Open sets _showing, which switches the work in
 * OnFrame on: it builds the film, advances its time and brings up the end card at the film's
 * length. Closing clears _showing, which stops that work. The opener hears of clicks, the reward
 * and the closing through one callback, and Hidden is the last it hears.
 */
using Engine.Loading;
using Engine.Objects;
using Engine.Runtime;
using Engine.Text;
using Engine.Tweening;

namespace Simulation.Ads.Screens;

/// <summary>The SDK's player: a film, and a card at its end.</summary>
public sealed class FullscreenAd : AdScreen
{
    private const string Address = "ads/player";

    public required SceneObject screen;
    public required SceneObject endCard;
    public required Label brand;
    public required Label slogan;
    public required Label action;
    public required SceneObject collectButton;
    public required SceneObject continueButton;

    private Showing? _showing;
    private AdFilm? _film;
    private float _time;
    private int _framesShown;

    /// <summary>
    /// Turns false once the end card is up, so RequestClose asks only while a rewarded film is
    /// still running.
    /// </summary>
    protected override bool HasRewardAtStake => IsRewarded && !IsOver;

    private bool IsOver => endCard.ActiveSelf;

    private bool IsRewarded => _showing?.Ad.Format == AdFormat.Rewarded;

    /// <summary>Does ahead of the show what would make its first frame long.</summary>
    public static async Task<LoadedAd> PrepareAsync(LoadedAd ad)
    {
        await Assets.PreloadAsync([Address, ad.Creative.film]);
        var player = LoadedAd.Built(Address);
        // Puts the building of the player and of the film on different frames, so that their costs
        // don't add up in one.
        await Frames.Next();
        return ad with { Held = [player, LoadedAd.Built(ad.Creative.film)] };
    }

    public static void Open(LoadedAd ad, Action<AdHappening> tell)
    {
        var player = Open<FullscreenAd>(Address);
        player._showing = new(ad, tell);
        player.rewardNote.SetActive(player.IsRewarded);
    }

    public void Click()
    {
        slogan.Text = _showing?.Ad.Creative.reply.Get() ?? "";
        // Without this, a second quick click would leave two tweens driving the same scale.
        Tweens.Kill(slogan.Placement);
        slogan.Placement.LocalScale = new(0.6f);
        slogan.Placement.TweenScale(1f, 0.35f).Ease(Ease.OutBack).Clock(ClockKind.Real);
        _showing?.Tell(AdHappening.Clicked);
    }

    protected override void OnClosed()
    {
        // Cleared first, since the screen lives on for the tap guard's 0.4 s and OnFrame would
        // switch the bar on again.
        var showing = _showing;
        _showing = null;
        showing?.Tell(AdHappening.Hidden);
    }

    protected override void OnFrame()
    {
        if (_showing is null || IsAsking)
        {
            return;
        }

        // The cover, the bar and the film come a frame apart: each has to be built, and has shaders to compile the first time.
        var film = _film = _film.Alive() ?? BuildFilm(_showing.Ad);
        _framesShown++;
        bar.SetActive(_framesShown > 1);
        film.Owner.SetActive(_framesShown > 2);
        _time += Step;
        film.Show(_time);
        // _time keeps growing past this point, so cues timed after the film's length are still
        // posed; only the timer and the close button stop being updated.
        if (IsOver)
        {
            return;
        }

        closeButton.SetActive(_showing.Ad.Format != AdFormat.Interstitial || _time >= SkipAfterSeconds);
        // At 2.5 s of a 7 s film the ring is about 64% full and the label reads 5, which is 4.5
        // rounded up.
        ShowTimeLeft(_time, film.length);
        if (_time >= film.length)
        {
            ShowEndCard(_showing);
        }
    }

    private AdFilm BuildFilm(LoadedAd ad) =>
        Things.Clone(Assets.Require<SceneObject>(ad.Creative.film), screen.Placement).Require<AdFilm>();

    private void ShowEndCard(Showing showing)
    {
        timer.SetActive(false);
        rewardNote.SetActive(false);
        brand.Text = showing.Ad.Creative.brand.Get();
        slogan.Text = showing.Ad.Creative.slogan.Get();
        action.Text = showing.Ad.Creative.action.Get();
        collectButton.SetActive(IsRewarded);
        continueButton.SetActive(!IsRewarded);
        // IsOver reads this flag, so OnFrame gets here once per show and the reward is told once.
        endCard.SetActive(true);
        endCard.Placement.LocalScale = new(0.8f);
        endCard.Placement.TweenScale(1f, 0.3f).Ease(Ease.OutBack).Clock(ClockKind.Real);
        if (IsRewarded)
        {
            showing.Tell(AdHappening.Rewarded);
        }
    }

    private sealed record Showing(LoadedAd Ad, Action<AdHappening> Tell);
}
