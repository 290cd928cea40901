using Engine.Loading;
using Engine.Testing;
using Engine.Text;

namespace Engine.Tests.Text;

/// <summary>A running game with the real fonts and typography, which the content build must have made.</summary>
public abstract class TextFixture : IDisposable
{
    protected GameHarness Game { get; } = GameHarness.Start(new() { DataFolder = ProjectFolders.Data });

    protected static TextFormat Body => new(FontNamed("barlow-500"), 50) { Markup = true };

    public void Dispose()
    {
        Game.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static Font FontNamed(string name) => Assets.Require<Font>($"fonts/{name}");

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
}
