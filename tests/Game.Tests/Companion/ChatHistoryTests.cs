/*
 * Checks how chat history is kept in two places, a full file and a shorter cloud copy in
 * Preferences, and how one stands in for the other. Tests append through one AumiChatHistory and
 * read through a new one, so that they see what was stored rather than what is in memory.
 */
using Engine.Serialisation;
using Engine.Storage;
using Engine.Testing;
using Game.Companion;

namespace Game.Tests.Companion;

public sealed class ChatHistoryTests : IDisposable
{
    private const string Name = "history.json";

    private readonly GameHarness _game = GameHarness.StartScene("<scene/>");

    private static string FilePath => Path.Combine(Files.Persistent, Name);

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// The file keeps 500 lines, the cloud copy 40 or fewer if they are long: 40 lines of 200
    /// letters fit, but of 300 letters only 30, which makes 9,000. The newest line stays even when
    /// it alone has 9,001.
    /// </summary>
    [Theory]
    [InlineData(100, 200, 100, 40)]
    [InlineData(100, 300, 100, 30)]
    [InlineData(2, 9001, 2, 1)]
    [InlineData(501, 4, 500, 40)]
    public void The_file_and_the_cloud_copy_keep_the_newest_lines(int added, int length, int inFile, int inCloud)
    {
        var store = new AumiChatHistory(Name);
        for (var i = 1; i <= added; i++)
        {
            // The chapter serves as a line number: after 501 lines the file must hold 2 to 501 in
            // order.
            store.Append("user", new string('a', length), chapter: i);
        }

        var cloud = Json.Read<AumiChatHistoryFile>(Preferences.GetString(AumiChatHistory.CloudKey))?.entries ?? [];
        Assert.Equal(Enumerable.Range(added - inFile + 1, inFile), new AumiChatHistory(Name).All.Select(entry => entry.chapter));
        Assert.Equal(Enumerable.Range(added - inCloud + 1, inCloud), cloud.Select(entry => entry.chapter));
    }

    [Fact]
    public void A_damaged_file_is_replaced_by_the_cloud_copy_without_its_corrupt_lines()
    {
        File.WriteAllText(FilePath, "{\"entries\":[{");
        // Of five entries one survives; a refusal, raw JSON as text, a missing text and a null are
        // dropped.
        Preferences.SetString(AumiChatHistory.CloudKey, """
            str:{"entries":[{"role":"user","text":"Hi","chapter":3,"ts":5},{"text":"I CANNOT fulfill"},{"text":"{\"d\":1}"},{"ts":1},null]}
            """);

        Assert.Single(new AumiChatHistory(Name).All);
        // Loading also writes the repaired history back to the file.
        Assert.Equal("""{"entries":[{"role":"user","text":"Hi","chapter":3,"ts":5}]}""", File.ReadAllText(FilePath));
    }

    [Fact]
    public void A_failed_save_keeps_the_old_file_and_still_reaches_the_cloud_copy()
    {
        var store = new AumiChatHistory(Name);
        store.Append("user", "First", 1);

        Files.SimulateDiskFull = true;
        store.Append("user", "Second", 1);

        // The readable file wins at loading, although the cloud copy is newer here.
        Assert.Equal("First", Assert.Single(new AumiChatHistory(Name).All).text);
        Assert.Contains("Second", Preferences.GetString(AumiChatHistory.CloudKey), StringComparison.Ordinal);
    }
}
