using Engine.Loading;
using Engine.Objects;
using Engine.Runtime;
using Engine.Ui.Elements;
using Simulation.Ads.Screens;
using Simulation.Pages.Reading;

namespace Simulation.Pages.Viewing;

public enum PageKind
{
    Interstitial,
    Rewarded,
    MoreGames,
}

/// <summary>A page over the whole game. The way out is the screen's own, so no page can take it away.</summary>
public sealed class PageScreen : AdScreen
{
    private const string Address = "ads/page";
    private const float PlainPageSeconds = 5f;

    /// <summary>However long a page or its video wants to be looked at.</summary>
    private const float LongestSeconds = 30f;

    public required PageView view;

    private PageKind _kind;
    private float _length = PlainPageSeconds;
    private float _time;

    /// <summary>With whether the page was looked at to its end.</summary>
    internal event Action<bool>? Closed;

    internal bool HasPage { get; private set; }

    protected override bool HasRewardAtStake => _kind == PageKind.Rewarded && HasPage && !IsOver;

    private bool IsOver => HasPage && (view.HasWatchedVideo || _time >= (view.Video == null ? _length : LongestSeconds));

    /// <summary>It covers the game first; the page follows when it has been read.</summary>
    internal static async Task<PageScreen> OpenAsync(PageKind kind)
    {
        await Task.WhenAll(Assets.PreloadAsync([Address]), UiDocument.PrepareAsync());

        // Building the template and copying it are half a frame each.
        Assets.Load<SceneObject>(Address);
        await Frames.Next();
        var screen = Open<PageScreen>(Address);
        screen._kind = kind;
        screen.view.CloseAsked += screen.RequestClose;
        return screen;
    }

    internal void Show(PageNode page)
    {
        HasPage = true;
        _time = 0f;
        _length = Math.Clamp(page.RewardSeconds ?? PlainPageSeconds, 1f, LongestSeconds);
        view.Show(page);
    }

    protected override void OnFrame()
    {
        view.Video.Alive()?.On = !IsAsking;
        if (!IsOpen || IsAsking)
        {
            return;
        }

        _time += Step;
        bar.SetActive(true);
        closeButton.SetActive(_kind != PageKind.Interstitial || _time >= SkipAfterSeconds || IsOver);
        rewardNote.SetActive(HasRewardAtStake);
        timer.SetActive(_kind != PageKind.MoreGames && HasPage && !IsOver);
        if (view.Video.Alive() is { Duration: > 0 } video)
        {
            ShowTimeLeft((float)video.Time, MathF.Min((float)video.Duration, LongestSeconds));
        }
        else if (view.Video == null)
        {
            ShowTimeLeft(_time, _length);
        }
    }

    protected override void OnClosed() => Closed?.Invoke(IsOver);
}
