using System.Globalization;
using Engine.Loading;
using Engine.Objects;
using Engine.Runtime;
using Engine.Sound;
using Engine.Text;
using Engine.Tweening;
using Engine.Ui.Interaction;
using Engine.Ui.Painting;

namespace Simulation.Ads.Screens;

/// <summary>
/// The SDK's player, over everything. The game and its sound stand still behind it. There is always a way out: a rewarded video asks
/// before it is left, and the others can be closed after a moment.
/// </summary>
public sealed class FullscreenAd : Component
{
    private const string Address = "ads/player";
    private const float SkipAfterSeconds = 3f;

    /// <summary>A hitch, or a window that was away, doesn't count as watching.</summary>
    private const float LongestStep = 0.1f;

    /// <summary>The close buttons lie over the game's own, which the second half of a double tap would press.</summary>
    private const float TapGuardSeconds = 0.4f;

    public required SceneObject tapGuard;
    public required SceneObject screen;
    public required SceneObject bar;
    public required SceneObject closeButton;
    public required SceneObject timer;
    public required Picture timerRing;
    public required Label timerText;
    public required SceneObject rewardNote;
    public required SceneObject question;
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
    private int _secondsShown;
    private bool _wasSoundPaused;

    private bool IsOver => endCard.ActiveSelf;

    private bool IsRewarded => _showing?.Ad.Format == AdFormat.Rewarded;

    /// <summary>Does ahead of the show what would make its first frame long.</summary>
    public static async Task<LoadedAd> PrepareAsync(LoadedAd ad)
    {
        await Assets.PreloadAsync([Address, ad.Creative.film]);
        var player = LoadedAd.Built(Address);
        await Frames.Next();
        return ad with { Held = [player, LoadedAd.Built(ad.Creative.film)] };
    }

    public static void Open(LoadedAd ad, Action<AdHappening> tell)
    {
        var player = Things.Clone(Assets.Require<SceneObject>(Address)).Require<FullscreenAd>();
        player.Owner.Name = nameof(FullscreenAd);
        Scenes.KeepAcrossScenes(player.Owner);
        player.Begin(new(ad, tell));
    }

    /// <summary>The close button and the back key.</summary>
    public void RequestClose()
    {
        if (IsRewarded && !IsOver)
        {
            question.SetActive(!question.ActiveSelf);
        }
        else if (closeButton.ActiveSelf)
        {
            Close();
        }
    }

    public void KeepWatching() => question.SetActive(false);

    public void Click()
    {
        slogan.Text = _showing?.Ad.Creative.reply.Get() ?? "";
        Tweens.Kill(slogan.Placement);
        slogan.Placement.LocalScale = new(0.6f);
        slogan.Placement.TweenScale(1f, 0.35f).Ease(Ease.OutBack).Clock(ClockKind.Real);
        _showing?.Tell(AdHappening.Clicked);
    }

    /// <summary>The game runs again before it hears of it.</summary>
    public void Close()
    {
        if (_showing is not { } showing)
        {
            return;
        }

        _showing = null;
        EscapeKey.RemoveOverlay(RequestClose);
        GameClock.Hold(this, false);
        Mixer.Paused = _wasSoundPaused;
        LeaveTapGuard();
        showing.Tell(AdHappening.Hidden);
    }

    protected override void OnFrame()
    {
        if (_showing is null || question.ActiveSelf)
        {
            return;
        }

        // The cover, the bar and the film come a frame apart: each has to be built, and has shaders to compile the first time.
        var film = _film = _film.Alive() ?? BuildFilm(_showing.Ad);
        _framesShown++;
        bar.SetActive(_framesShown > 1);
        film.Owner.SetActive(_framesShown > 2);
        _time += Math.Min(GameClock.RealDelta, LongestStep);
        film.Show(_time);
        if (IsOver)
        {
            return;
        }

        ShowTimeLeft(film.length);
        if (_time >= film.length)
        {
            ShowEndCard(_showing);
        }
    }

    private void Begin(Showing showing)
    {
        _showing = showing;
        _wasSoundPaused = Mixer.Paused;
        Mixer.Paused = true;
        GameClock.Hold(this, true);
        EscapeKey.AddOverlay(RequestClose);
        rewardNote.SetActive(IsRewarded);
    }

    private AdFilm BuildFilm(LoadedAd ad) =>
        Things.Clone(Assets.Require<SceneObject>(ad.Creative.film), screen.Placement).Require<AdFilm>();

    private void LeaveTapGuard()
    {
        foreach (var part in Placement.Children)
        {
            part.Owner.SetActive(part.Owner == tapGuard);
        }

        Tweens.After(TapGuardSeconds, () => Things.Destroy(Owner), ClockKind.Real).LiveWith(this);
    }

    private void ShowTimeLeft(float length)
    {
        closeButton.SetActive(_showing?.Ad.Format != AdFormat.Interstitial || _time >= SkipAfterSeconds);
        timerRing.FillAmount = Math.Max(0f, 1f - (_time / length));
        var seconds = (int)MathF.Ceiling(length - _time);
        if (seconds != _secondsShown)
        {
            _secondsShown = seconds;
            timerText.Text = seconds.ToString(CultureInfo.InvariantCulture);
        }
    }

    private void ShowEndCard(Showing showing)
    {
        timer.SetActive(false);
        rewardNote.SetActive(false);
        brand.Text = showing.Ad.Creative.brand.Get();
        slogan.Text = showing.Ad.Creative.slogan.Get();
        action.Text = showing.Ad.Creative.action.Get();
        collectButton.SetActive(IsRewarded);
        continueButton.SetActive(!IsRewarded);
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
