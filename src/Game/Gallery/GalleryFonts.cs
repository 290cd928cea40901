using Game.Localisation;

namespace Game.Gallery;

/// <summary>Fetches languages' fonts for a page that shows several scripts at once.</summary>
public sealed class GalleryFonts : Component
{
    public string[] labels = [];

    protected override void OnFirstFrame() => FetchAsync().Forget();

    private async Task FetchAsync()
    {
        foreach (var label in labels)
        {
            foreach (var holder in await ContentSystem.LoadAll<FontAssetsHolder>(label))
            {
                FontDownloader.AddToGlobalFallback(holder);
            }
        }
    }
}
