/*
 * Takes the first built day through its real path: load the packaged database, refresh it by
 * download from a local backend, then start it and look at variables and portraits. The backend
 * must run before the fetch, and the import must finish before the day is added and played.
 */
using Engine.Conversations;
using Engine.Loading;
using Engine.Testing;
using Engine.Ui.Painting;
using Game.DayPlay.Import;
using Simulation.Backend;

namespace Game.Tests.DayPlay.Import;

public sealed class BuiltStoryTests
{
    [Fact]
    public void A_built_day_loads_is_refreshed_from_the_backend_and_has_its_pictures()
    {
        using var game = GameHarness.StartScene(
            """<scene><object name="Dialogue"><DialogueHost initialDatabase="story/common"/></object></scene>""",
            new() { DataFolder = ProjectFolders.Data, Assemblies = [typeof(DialogueHelper).Assembly], RunsStartStages = false });
        LocalBackend.Start(ProjectFolders.Server);
        // The import writes into the database it is given, so it gets a clone and the loaded asset
        // keeps its packaged content.
        var day = Assets.Require<DialogueDatabase>("story/Marvane/DAY01").Clone();

        game.Finish(DialogueHelper.FetchAndImportFromUrl(day, "https://story.marvane.invalid/story/Marvane/DAY01.json"));
        Lua.Register("DayEvents", () => { });
        Dialogue.AddDatabase(day);
        Dialogue.Start(DialogueContract.TitleOfDay(1));
        Dialogue.Continue();

        Assert.Empty(game.Errors);
        Assert.Contains(game.Log, line => line.Text.StartsWith("Success", StringComparison.Ordinal));
        Assert.Equal((1, 300), (Dialogue.Variables.GetInt("DAY"), Dialogue.Variables.GetInt("CASH")));
        var wren = Dialogue.CurrentState?.Line.Speaker.Actor;
        // Season S4 leads to the s2 picture while index 0 holds s1, so the lookup did not merely
        // return the first portrait.
        Assert.Equal("portraits/wren-s2-calm", wren?.Portrait(wren.PortraitNumber("S4"))?.Address);
        Assert.Equal("portraits/wren-s1-calm", wren?.Portrait(0)?.Address);
        Assert.NotNull(Packaged.Load<Sprite>($"{DialogueContract.ChatPictureFolder}baby_incubator"));
    }
}
