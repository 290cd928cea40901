using System.Collections;
using Engine.Ui.Elements;
using Kestrum;
using Kestrum.CrossPromo;
using Kestrum.CrossPromo.InteractiveIconsUI;

namespace Game.Promotion;

/// <summary>The button that opens the <see cref="GamesDialog"/>, and two icons above it.</summary>
public sealed class GamesShelf : Component
{
    private const float RefillEverySeconds = 2f;

    public required IconContainer icons;
    public ContentRef<SceneObject> dialog = new();

    private GamesDialog? _open;

    /// <summary>Where the dialog goes, over the rest of the home screen.</summary>
    internal Placement? DialogPlace { private get; set; }

    /// <summary>An app has one icon at a time, so the shelf lends its two to the dialog.</summary>
    public void OpenDialog()
    {
        if (_open != null)
        {
            return;
        }

        foreach (var icon in icons.Icons)
        {
            icon.Hide();
            icon.Unload();
        }

        _open = Things.Clone(Assets.Require<SceneObject>(dialog.Address), DialogPlace).Require<GamesDialog>();
    }

    // The dialog's row of icons is a document.
    protected override void OnWake() => UiDocument.PrepareAsync().Forget();

    protected override void OnEnabled() => StartRoutine(Refill());

    private static bool IsInstalled(InteractiveIcon? icon) =>
        icon?.DisplayedAdInfo is DisplayedAdInfo { adData: { } ad } && Core.GetService<CrossPromoService>()?.CanShowAd(ad) == false;

    /// <summary>Icons arrive one after the other. A display doesn't ask again when it got none, or its game has been installed.</summary>
    private IEnumerator Refill()
    {
        foreach (var display in icons.Icons.Where(display => IsInstalled(display.Ad)))
        {
            display.Hide();
            display.Unload();
        }

        var pause = Wait.RealSeconds(RefillEverySeconds);
        while (true)
        {
            yield return pause;
            for (var i = 0; i < icons.Icons.Count && _open == null; i++)
            {
                if (!icons.Icons[i].IsVisible)
                {
                    icons.Icons[i].Show();
                }
            }
        }
    }
}
