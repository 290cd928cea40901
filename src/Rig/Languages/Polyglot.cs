using System.IO.Compression;
using Engine.Hosting;
using Engine.Languages;
using Engine.Loading;
using Engine.Objects;
using Engine.Runtime;
using Engine.Testing;
using Engine.Text;
using Engine.Ui.Arranging;
using Game.Localisation;
using Game.Shell.Boot;

namespace Rig.Languages;

/// <summary>
/// Reads the screen in one language after the other while no time passes, and leaves it as it was. The fonts are taken straight from the
/// server's folder, so it works on any screen, offline too.
/// </summary>
public sealed class Polyglot
{
    private const int SquatWidth = 600, SquatHeight = 800;

    /// <summary>Those with the most or the highest lines are read in the squattest window too.</summary>
    private static readonly string[] TallLanguages = ["de", "ru", "ar"];

    private readonly FontDownloader _installer = new();
    private readonly Dictionary<Locale, Phrasebook> _phrasebooks = [];

    public Polyglot()
    {
        Assets.Mount(new AssetSource(Directory.GetFiles(Path.Combine(ProjectFolders.Server, "content"), "fonts-*").SelectMany(FilesIn)));
        _installer.DownloadAndApplyFont(Locales.English, GameInit.instance!.fontAssetsHolder, showProgressUI: false, waitBudgetSeconds: 0f);
    }

    /// <param name="game">Its window is made squat for a moment.</param>
    /// <param name="report">Gets a language's code and its faults while the screen still shows them.</param>
    public static void ReadScreen(GameHarness game, Action<string, List<string>> report) => Session.State<Polyglot>().Read(game, report);

    private static List<AssetFile> FilesIn(string bundle)
    {
        using var archive = ZipFile.OpenRead(bundle);
        return [.. archive.Entries.Select(entry => entry.FullName).Select(path => new AssetFile(path, () => Unpack(bundle, path)))];
    }

    private static MemoryStream Unpack(string bundle, string path)
    {
        using var archive = ZipFile.OpenRead(bundle);
        using var packed = archive.GetEntry(path)!.Open();
        var bytes = new MemoryStream();
        packed.CopyTo(bytes);
        bytes.Position = 0;
        return bytes;
    }

    /// <summary>Its width was worked out for the very text that it has.</summary>
    private static bool IsFittedByCode(Label label) => label.Fit == TextFit.Overflow && label.Owner.Get<LayoutHint>()?.PreferredWidth > 0;

    private void Read(GameHarness game, Action<string, List<string>> report)
    {
        var own = Locales.Selected;
        var width = Screen.Width;
        var height = Screen.Height;
        var written = WrittenOnce();
        var designed = Collision.All().ConvertAll(collision => collision.Key);
        var overboard = new Overboard();
        foreach (var locale in SupportedLocalesSO.Active!.locales)
        {
            Show(locale);
            var collisions = Collision.All().ExceptBy(designed, collision => collision.Key).Select(collision => collision.Sentence);
            report(locale.Code, [.. Proofreader.Faults(), .. collisions, .. overboard.Faults()]);
        }

        game.Loop.Resize(SquatWidth, SquatHeight);
        foreach (var code in TallLanguages)
        {
            Show(Locales.Find(code)!);
            report($"{code}-squat", [.. Proofreader.Faults(), .. overboard.Faults()]);
        }

        game.Loop.Resize(width, height);
        written.ForEach(text => InlineLocalizer.Write(text.Label, text.Text));
        Select(own);
        GameHarness.StepStill(2);

        void Show(Locale locale)
        {
            Select(locale);
            written.ForEach(text => InlineLocalizer.Write(text.Label, text.Again()));
            GameHarness.StepStill(2);
        }
    }

    /// <summary>The labels that code filled from a table when their screen opened, and that don't follow a switch.</summary>
    private List<(Label Label, string Text, Func<string> Again)> WrittenOnce()
    {
        var own = Locales.Selected;
        var phrasebook = _phrasebooks.GetValueOrDefault(own) ?? (_phrasebooks[own] = new Phrasebook(own));
        var before = Proofreader.ShownLabels().ConvertAll(label => (label, label.Text));
        Select(Locales.Find("ru")!);
        GameHarness.StepStill(2);
        var unmoved = before.FindAll(each => each.label.Alive()?.Text == each.Text && !IsFittedByCode(each.label));
        Select(own);
        GameHarness.StepStill(2);
        return
        [
            .. from each in unmoved
               let again = phrasebook.Find(each.Text)
               where again is not null
               select (each.label, each.Text, again),
        ];
    }

    private void Select(Locale locale)
    {
        if (Assets.Load<FontAssetsHolder>($"data/fonts/{locale.Code}") is { } fonts)
        {
            _installer.SetFallback(fonts);
        }

        Locales.Selected = locale;
    }
}
