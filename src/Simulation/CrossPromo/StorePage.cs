/*
 * Shows one catalogue entry in a dialog, or the dialog's not-found part, and plays installing and
 * uninstalling by changing the simulated package manager. The constructor fills the page and
 * starts a task for each picture without waiting; the install button starts another. These tasks
 * can outlast the page, so they look at IsOpen again once their wait is over. Decoded pictures
 * that were shown belong to the page until it closes.
 */
using Engine.Languages;
using Engine.Loading;
using Engine.Net;
using Engine.Objects;
using Engine.Plugins;
using Engine.Runtime;
using Engine.Text;
using Engine.Ui.Painting;
using Simulation.Plugins;

namespace Simulation.CrossPromo;

/// <summary>One app's page in the store, over everything. An installation goes on when the player leaves.</summary>
internal sealed class StorePage
{
    private const float InstallSeconds = 2.2f;
    private const int Shots = 3;

    private static readonly string[] Offers = ["Install", "Installing", "Installed"];

    private readonly SdkDialog _dialog;
    private readonly SimulatedPackageManager _phone = PluginHost.Simulated<SimulatedPackageManager>();
    private readonly List<Sprite> _pictures = [];

    public StorePage(string? package)
    {
        _dialog = new SdkDialog("store/page", pausesGame: true, back: Close);
        _dialog.OnClick("Back", Close);
        _dialog.OnClick("Return", Close);
        // A null package matches no listing, so a link without a readable package ends at the
        // not-found part as well.
        var app = Assets.Require<StoreCatalogue>(StoreCatalogue.Document).apps.Find(app => app.package == package);
        _dialog["App"].SetActive(app is not null);
        _dialog["NotFound"].SetActive(app is null);
        if (app is not null)
        {
            Fill(app);
        }
    }

    public bool IsOpen { get; private set; } = true;

    private void Close()
    {
        if (IsOpen)
        {
            // Cleared before the dialog starts to close, so that a picture arriving meanwhile
            // isn't added to a list about to be destroyed.
            IsOpen = false;
            // The pictures go only once the dialog is gone, as it may still draw them while
            // closing.
            _dialog.Close(whenGone: () => _pictures.ForEach(Things.Destroy));
        }
    }

    private void Fill(StoreListing app)
    {
        _dialog["Name"].Require<Label>().Text = app.name;
        _dialog["Rating/Top/Value"].Require<Label>().Text = app.rating;
        _dialog["Downloads/Top/Value"].Require<Label>().Text = app.downloads;
        _dialog["Size/Top/Value"].Require<Label>().Text = app.size;
        _dialog["About"].Require<LocalisedLabel>().Text = app.about;
        _dialog.OnClick("Install", () => InstallAsync(app.package).Forget());
        _dialog.OnClick("Uninstall", () => SetInstalled(app.package, false));
        Offer(_phone.IsInstalled(app.package) ? "Installed" : "Install");
        ShowPictureAsync(app, "AppIcon", "icon.png").Forget();
        for (var number = 1; number <= Shots; number++)
        {
            ShowPictureAsync(app, $"Shot{number}", $"shot-{number}.jpg").Forget();
        }
    }

    /// <summary>
    /// Shows the one named part and hides the other two, so the name has to be one of Offers.
    /// </summary>
    private void Offer(string shown) => Array.ForEach(Offers, part => _dialog[part].SetActive(part == shown));

    private void SetInstalled(string package, bool isInstalled)
    {
        // Recorded before the check of IsOpen, so an installation counts even when the page has
        // been left.
        _phone.SetInstalled(package, isInstalled);
        if (IsOpen)
        {
            Offer(isInstalled ? "Installed" : "Install");
        }
    }

    private async Task InstallAsync(string package)
    {
        Offer("Installing");
        var bar = _dialog["Installing/Bar/Fill"].Require<Picture>();
        var start = GameClock.RealNow;
        await Frames.Until(() =>
        {
            // Runs on real time because the dialog pauses the game: after 1.1 of 2.2 seconds the
            // bar is half full. The cap gives exactly 1, on which the comparison below relies.
            bar.FillAmount = Math.Min(1f, (float)(GameClock.RealNow - start) / InstallSeconds);
            return bar.FillAmount == 1f;
        });
        SetInstalled(package, true);
    }

    /// <summary>The app's colour stands in until the picture has come, and for good when it doesn't.</summary>
    private async Task ShowPictureAsync(StoreListing app, string part, string file)
    {
        var frame = _dialog[part];
        frame.Require<Picture>().Colour = app.colour;
        var answer = await Http.SendAsync(HttpRequest.Get($"{app.pictures}/{file}"));
        // A failed download or an undecodable file gives null, which leaves the coloured frame as
        // it is. IsOpen is read after the decoding, since the page may have closed during either
        // wait.
        if (await BackgroundWork.Run(() => answer.IsSuccess ? Sprite.Decode(answer.Body) : null) is { } picture && IsOpen)
        {
            _pictures.Add(picture);
            _dialog[$"{part}/Image"].Require<RawPicture>().Source = picture;
            frame.Require<Picture>().Colour = app.colour.WithAlpha(0f);
        }
    }
}
