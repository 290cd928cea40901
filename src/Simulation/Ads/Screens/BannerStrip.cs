using System.Numerics;
using Engine.Loading;
using Engine.Objects;
using Engine.Ui;

namespace Simulation.Ads.Screens;

/// <summary>
/// Where banners go: into the game's strip, an object tagged <see cref="Tag"/>, so that whatever opens over that screen covers them
/// too. Where no strip is up, as when a tester shows one, it floats at the screen's edge.
/// </summary>
internal static class BannerStrip
{
    public const string Tag = "BannerStrip";

    private const float EdgeMargin = 60f;

    /// <summary>A copy of the template, whose first child is the banner's card.</summary>
    public static SceneObject Place(string address, bool isAtTop)
    {
        var strip = isAtTop ? null : Finder.WithTag(Tag);
        var banner = Things.Clone(Assets.Require<SceneObject>(address), strip?.Placement);
        if (strip is null)
        {
            Float(banner, isAtTop);
        }

        return banner;
    }

    private static void Float(SceneObject banner, bool isAtTop)
    {
        banner.Add<Canvas>().SortOrder = 1;
        Scenes.KeepAcrossScenes(banner);
        var card = banner.Placement.Children[0].Owner.Require<UiRect>();
        var edge = new Vector2(0.5f, isAtTop ? 1f : 0f);
        card.AnchorMin = edge;
        card.AnchorMax = edge;
        card.Pivot = edge;
        card.AnchoredPosition = new(0f, isAtTop ? -EdgeMargin : EdgeMargin);
    }
}
