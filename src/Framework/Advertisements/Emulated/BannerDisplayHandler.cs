/*
 * Draws an emulated banner in immediate mode, anew in each GUI pass. ShowAd subscribes Draw to the
 * pass, and Deinitialize takes it off again. HideAd does the same and then raises Hidden, so
 * Deinitialize alone ends a banner without telling anyone.
 */
using Engine.Hosting;
using Engine.Numerics;
using Engine.Ui.Immediate;

namespace Kestrum.Advertisements.Dummy;

/// <summary>An emulated banner, drawn over everything, with two bars that show it is alive.</summary>
public sealed class BannerDisplayHandler : IAdDisplayHandler
{
    // Shares of the screen.
    private const float BannerHeight = 0.09f;
    private const float BannerHorizMargin = 0.11f;
    private const float BannerBottomMargin = 0.01f;

    /// <summary>The other sizes are pixels of a picture that is this wide.</summary>
    private const float PhoneWidth = 1080f;

    private const float FontSize = 30f;

    private DummyAdConfiguration? _configuration;
    private int _adCount;
    private double _showTime;

    public Action? Shown { get; set; }

    public Action? Clicked { get; set; }

    public Action? Hidden { get; set; }

    public bool IsShowing { get; private set; }

    public void SetConfig(DummyAdConfiguration? configuration) => _configuration = configuration;

    public void ShowAd(string placement)
    {
        _adCount++;
        _showTime = GameClock.RealNow;
        // Removing first keeps a single subscription when ShowAd is called for a banner that is
        // already up; otherwise Draw would run twice in each pass.
        GuiPass.Drawing -= Draw;
        GuiPass.Drawing += Draw;
        IsShowing = true;
        Shown?.Invoke();
    }

    public void HideAd()
    {
        Deinitialize();
        Hidden?.Invoke();
    }

    public void Deinitialize()
    {
        GuiPass.Drawing -= Draw;
        IsShowing = false;
    }

    private void Draw()
    {
        if (_configuration is not { backgroundColor: var colour })
        {
            Log.Info("no configuration");
            return;
        }

        // Screen pixels per layout unit. On a screen 540 wide it is 0.5, and the banner's 842.4
        // units become 421.2 pixels. The height is divided by it because Place multiplies it back.
        var pixel = Screen.Width / PhoneWidth;
        var width = PhoneWidth * (1f - (2f * BannerHorizMargin));
        var height = Screen.Height * BannerHeight / pixel;
        var time = (float)(GameClock.RealNow - _showTime);
        GuiPass.Box(Place(0f, 0f, width, height), colour.Times(0.85f));
        // This bar fills in 20 seconds and the next in 4, then each starts over: after 6 seconds
        // they stand at 0.3 and 0.5 of their length.
        GuiPass.Box(Place(10f, 50f, (width - 20f) * (time / 20f % 1f), height - 60f), colour.Times(1f));
        GuiPass.Box(Place(10f, 10f, (width - 20f) * (time * 0.25f % 1f), 30f), colour.Times(1f));
        var text = string.Create(
            CultureInfo.InvariantCulture, $"{_configuration.adUnitHeader}\nImpression {_adCount}\nVisible For {time:F2}s");
        GuiPass.Label(Place(5f, 5f, width - 10f, height - 10f), text, FontSize * pixel);
        if (GuiPass.Button(Place(width - 120f, (height / 2f) - 25f, 100f, 50f), "click", FontSize * pixel))
        {
            Clicked?.Invoke();
        }

        // Turns layout units, counted from the banner's corner, into screen pixels. The banner
        // starts at 0.11 of the screen's width and 0.9 of its height.
        Rect Place(float x, float y, float across, float down) => new(
            (Screen.Width * BannerHorizMargin) + (x * pixel),
            (Screen.Height * (1f - BannerHeight - BannerBottomMargin)) + (y * pixel),
            across * pixel,
            down * pixel);
    }
}
