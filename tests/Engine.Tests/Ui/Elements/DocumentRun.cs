/*
 * Starts a game from a scene with one UiDocument, whose layout and style sheet come from the
 * strings passed in, and hands out its elements by name or type. The constructor steps one frame
 * and requires an empty error list, so a test starts from a document that is already laid out.
 * Each lookup goes through Root, which throws while the document is disabled. Disposing the run
 * ends the game.
 */
using Engine.Hosting;
using Engine.Testing;
using Engine.Ui.Elements;

namespace Engine.Tests.Ui;

/// <summary>A document of its own over a scene, 400 units wide, in which a unit is a pixel.</summary>
internal sealed class DocumentRun : IDisposable
{
    public DocumentRun(string elements = "", string sheet = "", string scene = "")
    {
        Game = GameHarness.StartScene(
            $"""
            <scene>
              {scene}
              <object name="Tools"><UiDocument layout="tools"><settings inPixels="true" takesKeys="true"/></UiDocument></object>
            </scene>
            """,
            new GameSetup { Window = new(400, 800), DataFolder = ProjectFolders.Data },
            ("tools.layout", $"""<layout sheets="looks">{elements}</layout>"""),
            ("looks.css", sheet));
        Game.Step();
        Assert.Empty(Game.Errors);
    }

    public GameHarness Game { get; }

    public UiDocument Document => Game.Find<UiDocument>("Tools");

    public Element Root => Document.Root ?? throw new InvalidOperationException("The document is disabled.");

    public Element this[string name] => Get<Element>(name);

    public T Get<T>(string? name = null) where T : Element => Assert.IsAssignableFrom<T>(Root.Find<T>(name));

    public void Dispose() => Game.Dispose();
}
