/*
 * Tests interactive icons at three levels: the ads themselves, single displays placed in a scene,
 * and the overlay that fills slots of a UI document. Each test fills the icon queue through
 * UnitRun first, then takes ads or activates one of the two inactive objects of the scene. That
 * order matters, since displays look for ads once they are active. Results are read from the ads,
 * the layout, and the journal behind Impressions and Calls.
 */
using Engine.Hosting;
using Engine.Objects;
using Engine.Rendering;
using Engine.Ui;
using Engine.Ui.Elements;
using Kestrum.CrossPromo;
using Kestrum.CrossPromo.InteractiveIconsUI;

namespace Game.Tests.Pages;

public sealed class IconTests : IDisposable
{
    /// <summary>
    /// Late stands before Early in the scene but has the higher priority number, so loading in
    /// scene order would give the wrong result.
    /// </summary>
    private readonly UnitRun _run = new("""
        <object name="Screen" layer="UI">
          <Canvas/>
          <object name="Singles" active="false">
            <OpacityGroup/><IconContainer canvasGroup="#"/>
            <object name="Late" from="ui/promotion/icon" priority="2"><UiRect anchors="0 0" size="200"/></object>
            <object name="Early" from="ui/promotion/icon" priority="1"><UiRect anchors="1 1" size="200"/></object>
          </object>
        </object>
        <object name="Overlay" active="false"><UiDocument/><InteractiveIconsUiOverlay overrideIconSizeInLayout="true"/></object>
        """);

    [Fact]
    public void An_app_gets_a_second_icon_only_when_its_first_is_destroyed()
    {
        _run.Queue(AdUnit.InteractiveIcon, "plumtide/icon.png", "plumtide/banner.png", "loftling/icon.gif");
        var icons = _run.Service.GetAdsInBulk<InteractiveIcon>(3);
        // Three were queued, but two are for plumtide. The second of those is held back while the
        // first lives, so the third place stays null.
        Assert.Equal(["plumtide", "loftling", null], icons.Select(icon => icon?.DisplayedAdInfo.PromotedAppId));

        icons[1]?.Destroy();
        _run.Game.StepUntil(() => _run.Service.GetAd<InteractiveIcon>()?.DisplayedAdInfo.PromotedAppId == "loftling", seconds: 0.1);
    }

    [Fact]
    public void A_shown_icon_tells_the_server_more_and_is_hidden_once()
    {
        _run.Queue(AdUnit.InteractiveIcon, "plumtide/icon.png");
        var icon = _run.Take<InteractiveIcon>();
        // Added before Show, because showing sends the impression that must carry it.
        icon.AddTrackingParam("af_sub", "corner");
        icon.Show();
        Assert.Equal(["plumtide"], _run.Impressions);

        icon.Hide();
        // The second call must add no event, so one Hidden is heard below.
        icon.Hide();

        Assert.Equal(["Shown", "Hidden"], _run.Heard);
        Assert.Contains(_run.Game.Journal, line => line.Contains("af_sub=corner", StringComparison.Ordinal));
    }

    [Fact]
    public void Every_frame_of_a_gif_lasts_as_long_as_the_first_until_it_is_destroyed()
    {
        _run.Queue(AdUnit.InteractiveIcon, "loftling/icon.gif");
        var icon = _run.Take<InteractiveIcon>();
        icon.Show();
        _run.Game.StepUntil(() => icon.Tex is Texture);
        var first = icon.Tex;
        // The time limits are the real check: the second frame has to come within 0.15 seconds and
        // the first has to return within 0.3.
        _run.Game.StepUntil(() => icon.Tex != first, seconds: 0.15);
        _run.Game.StepUntil(() => icon.Tex == first, seconds: 0.3);

        icon.Destroy();
        // However often the animation went round, the impression is counted once.
        Assert.Equal(["loftling"], _run.Impressions);
        Assert.Null(icon.Tex);
    }

    [Fact]
    public void Single_displays_load_by_priority_and_one_that_is_tapped_with_no_app_left_hides()
    {
        _run.Queue(AdUnit.InteractiveIcon, "plumtide/icon.png", "loftling/icon.gif");
        var singles = Finder.Named("Singles", inactive: true).First();
        singles.SetActive(true);
        _run.Game.Wait(0.3);
        var early = _run.Game.Find<InteractiveIconsUiSingleDisplay>("Early");
        var late = _run.Game.Find<InteractiveIconsUiSingleDisplay>("Late");
        Assert.Equal(("plumtide", "loftling"), (early.Ad?.DisplayedAdInfo.PromotedAppId, late.Ad?.DisplayedAdInfo.PromotedAppId));

        _run.Game.Tap("Early");
        _run.Game.Wait(0.3);
        // Early has nothing more to show and hides, but the group stays opaque because Late is
        // still visible in it.
        Assert.Equal((false, 1f), (early.IsVisible, singles.Require<OpacityGroup>().Opacity));

        var shown = late.Ad;
        late.Hide();
        // With the last display hidden, the whole group turns transparent.
        Assert.Equal(0f, singles.Require<OpacityGroup>().Opacity);
        late.Show();
        // Showing again brings back the same ad and takes no new one from the queue.
        Assert.Equal((shown, 1f), (late.Ad, singles.Require<OpacityGroup>().Opacity));
    }

    [Fact]
    public void The_overlay_keeps_inside_the_safe_area_and_gives_up_a_broken_icon_after_five_seconds()
    {
        _run.Queue(AdUnit.InteractiveIcon, "plumtide/icon.png", "broken/icon.gif");
        Screen.CutSafeArea(top: 0.1f, bottom: 0f);
        var host = Finder.Named("Overlay", inactive: true).First();
        var document = host.Require<UiDocument>();
        const string Slot = "<Element class='icon'/>";
        // There are three slots for two queued icons, one of them broken. The layout is set while
        // the host is inactive, so it is there when the overlay starts.
        document.Layout = new($"<layout><SafeArea>{Slot}{Slot}{Slot}</SafeArea></layout>");
        host.SetActive(true);
        host.Require<InteractiveIconsUiOverlay>().ShowAll();
        var slots = document.Root?.FindAll<Element>(withClass: "icon").ToArray() ?? [];
        _run.Game.Wait(4.5);
        // After 4.5 seconds the broken icon is still being waited for, and until that is settled
        // no slot is shown, not even the good one.
        Assert.DoesNotContain(slots, slot => slot.IsDisplayedInTree);

        _run.Game.Wait(1);
        // At 5.5 seconds the wait is over: the good icon takes the first slot, and the broken and
        // the missing one stay hidden.
        Assert.Equal([true, false, false], slots.Select(slot => slot.IsDisplayedInTree && slot.Style.Picture is not null));
        Assert.Equal(94.49, slots[0].Layout.Width, tolerance: 0.01);
        Assert.Equal(Screen.SafeArea.Max.Y, slots[0].ScreenRect.Max.Y, tolerance: 0.5);
        Assert.Equal(["plumtide"], _run.Impressions);

        // Switching off and on would reveal a tap handler that was added twice, since the one tap
        // below must open the store once.
        host.Require<InteractiveIconsUiOverlay>().On = false;
        host.Require<InteractiveIconsUiOverlay>().On = true;
        _run.Game.Wait(0.2);
        _run.Game.TapAt(slots[0].SeenRect.Centre);
        _run.Game.Wait(0.5);
        Assert.Equal(1, _run.Calls("Open"));
    }

    public void Dispose() => _run.Dispose();
}
