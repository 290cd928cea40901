/*
 * Starts a game for each test, mounts the language fonts from their zip bundles and sets the
 * project's fallbacks. Derived tests then build layouts through Lay and read them back with
 * GlyphsOf and LinesOf. The game is a property initializer and so runs before the constructor's
 * body, which needs it for mounting.
 */
using System.IO.Compression;
using Engine.Loading;
using Engine.Testing;
using Engine.Text;

namespace Engine.Tests.Text;

/// <summary>A running game with the real fonts and typography, which the content build must have made.</summary>
public abstract class TextFixture : IDisposable
{
    /// <summary>Of the fonts that a player fetches with a language, those that the tests write in.</summary>
    private static readonly string[] Fetched = ["ar", "hi", "th", "ja"];

    protected TextFixture()
    {
        foreach (var bundle in Fetched)
        {
            // Single throws if the content build left no bundle for the language, or more than
            // one.
            var path = Directory.GetFiles(Path.Combine(ProjectFolders.Server, "content"), $"fonts-{bundle}.*").Single();
            using var archive = ZipFile.OpenRead(path);
            var names = archive.Entries.Select(entry => entry.FullName);
            // The archive closes at the end of this round, so each file reopens the bundle by its
            // path when it is read.
            Assets.Mount(new AssetSource(names.Select(name => new AssetFile(name, () => Unpack(path, name)))));
        }

        string[] order = ["arabic-500", "rubik-400", "devanagari-500", "thai-500", "japanese-500", "emoji"];
        // Has to follow the mounts, since FontNamed requires fonts that come from the bundles.
        Fonts.ProjectFallbacks = [.. order.Select(FontNamed)];
    }

    protected GameHarness Game { get; } = GameHarness.Start(new() { DataFolder = ProjectFolders.Data });

    /// <summary>
    /// Expected numbers in the tests rest on size 50, such as a line height of 60.
    /// </summary>
    protected static TextFormat Body => new(FontNamed("barlow-500"), 50) { Markup = true };

    public void Dispose()
    {
        Game.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static Font FontNamed(string name) => Assets.Require<Font>($"fonts/{name}");

    /// <summary>
    /// The default box is large enough to keep short texts on one line. Set has to come before
    /// Arrange, which makes the lines.
    /// </summary>
    protected static TextLayout Lay(string text, TextFormat? format = null, float width = 5000, float height = 5000)
    {
        var layout = new TextLayout();
        layout.Set(text, format ?? Body);
        layout.Arrange(new Vector2(width, height));
        return layout;
    }

    protected static ushort[] GlyphsOf(TextLayout layout) => [.. layout.Glyphs.ToArray().Select(glyph => glyph.Id)];

    /// <summary>The lines without their end blanks, with "|" between them.</summary>
    protected static string LinesOf(TextLayout layout) =>
        string.Join('|', layout.Lines.ToArray().Select(line => layout.Characters[line.Start..line.End].TrimEnd(' ').ToString()));

    private static MemoryStream Unpack(string bundle, string name)
    {
        using var archive = ZipFile.OpenRead(bundle);
        using var entry = archive.GetEntry(name)!.Open();
        var copy = new MemoryStream();
        entry.CopyTo(copy);
        // Without going back to the start, a reader would find the stream at its end. The copy
        // also outlives the archive, which closes on return.
        copy.Position = 0;
        return copy;
    }
}
