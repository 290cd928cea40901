/*
 * Covers what is kept in Preferences: the list of tracked keys with its export and wipe, the keys
 * that depend on the selected story, strict parsing of story names, and the record of completed
 * stories. PlayerPrefsTracked writes through to Preferences and notes each key in a JSON array
 * under __TRACKED_KEYS__; a key written straight to Preferences stays off that list, so exports
 * and wipes pass it by.
 */
using Engine.Runtime;
using Engine.Storage;
using Game.Base.Extensions;
using Game.Base.Saves;
using Game.DayPlay.Progress;

namespace Game.Tests.Shell;

public sealed class KeyStoreTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test case, so each begins a session of its own and
    /// Dispose ends it.
    /// </summary>
    private readonly Session _session = Session.Begin(new());

    public void Dispose() => _session.Dispose();

    [Fact]
    public void The_export_holds_each_tracked_key_with_the_type_last_written_and_nothing_of_the_device()
    {
        PlayerPrefsTracked.SetInt("name", 1);
        PlayerPrefsTracked.SetString("name", "a:b");
        PlayerPrefsTracked.SetFloat("speed", 0.1f);
        PlayerPrefsTracked.SetFloat("tiny", 0.0001f);
        PlayerPrefsTracked.SetInt("gems", -3);
        PlayerPrefsTracked.SetInt("lost", 1);
        // Deleting through Preferences leaves the name in the tracked list. The export must
        // therefore skip listed keys that have no value.
        Preferences.DeleteKey("lost");
        Preferences.SetInt("device", 1);

        var export = PlayerPrefsTracked.ToDictionary();

        // Floats are written with nine significant digits and no exponent, enough to read the same
        // float back: 0.0001f becomes 0.0000999999975.
        Assert.Equal(
            new() { ["name"] = "str:a:b", ["speed"] = "float:0.100000001", ["tiny"] = "float:0.0000999999975", ["gems"] = "int:-3" },
            export);
        Assert.Equal("""["name","speed","tiny","gems","lost"]""", Preferences.GetString("__TRACKED_KEYS__"));
        // Only a known type is cut off, and only once: "str:a:b" gives "a:b", while "x:y" stays
        // whole.
        Assert.Equal(("a:b", "x:y"), (PlayerPrefsTracked.StripTypePrefix(export["name"]), PlayerPrefsTracked.StripTypePrefix("x:y")));
    }

    [Fact]
    public void A_wipe_spares_device_keys_and_those_asked_for()
    {
        Preferences.SetInt("device", 1);
        PlayerPrefsTracked.SetInt("kept", 1);
        PlayerPrefsTracked.SetInt("progress", 1);

        Assert.Equal(1, PlayerPrefsTracked.DeleteAllExcept(key => key == "kept"));
        Assert.Equal([true, true, false], new[] { "device", "kept", "progress" }.Select(Preferences.HasKey));
        Assert.Equal(["kept"], PlayerPrefsTracked.LoadKeys());
    }

    [Theory]
    [InlineData("null")]
    [InlineData("[\"cut")]
    [InlineData("{\"a\":1}")]
    [InlineData("")]
    public void A_damaged_key_list_starts_anew(string stored)
    {
        Preferences.SetString("__TRACKED_KEYS__", stored);
        PlayerPrefsTracked.SetInt("HP", 1);
        Assert.Equal(["HP"], PlayerPrefsTracked.LoadKeys());
    }

    [Theory]
    [InlineData("Marvane", "HP")]
    [InlineData("None", "HP")]
    [InlineData("LoveRurav", "HP_LoveRurav")]
    [InlineData("loverurav", "HP")]
    [InlineData("42", "HP")]
    public void Each_story_writes_its_own_key(string selected, string key)
    {
        // Only the exact name LoveRurav adds a suffix here. Wrong case and a bare number fall back
        // to the plain key, which Marvane uses too.
        Preferences.SetString("selected_rurav", selected);
        RuravPlayerPrefs.SetInt("HP", 7);
        Assert.Equal([key], PlayerPrefsTracked.Keys);
    }

    [Theory]
    [InlineData("")]
    [InlineData("marvane")]
    [InlineData("1")]
    [InlineData("Marvane, RizuVazud")]
    public void Only_the_exact_name_of_a_story_is_one(string text)
    {
        // Enum.Parse by itself would take "1" and the comma list, so ToEnum has to be stricter
        // than that.
        Assert.Throws<ArgumentException>(() => text.ToEnum<Rurav>());
        Assert.Equal(Rurav.LoveRurav, text.ToEnumOrDefault(Rurav.LoveRurav));
    }

    [Fact]
    public void Progress_skips_unknown_stories_and_never_goes_back()
    {
        PlayerPrefsTracked.SetString("RuravProgress.Completed", "RizuVazud||Atlantis|DadOravuz");
        PlayerPrefsTracked.SetInt("is_rurav_completed_LoveRurav", 1);
        var progress = new RuravProgressService();

        progress.MarkCompleted(Rurav.Marvane);
        progress.RecordRuravDay(Rurav.DadOravuz, 9);
        progress.RecordRuravDay(Rurav.DadOravuz, 7);

        // The empty entry and Atlantis are dropped when the list is written again, and Marvane
        // goes to the end. LoveRurav counts as completed through its own is_rurav_completed key
        // without joining this list.
        Assert.Equal("RizuVazud|DadOravuz|Marvane", Preferences.GetString("RuravProgress.Completed"));
        Assert.Equal((true, false), (progress.IsCompleted(Rurav.LoveRurav), progress.IsCompleted(Rurav.Vozaz_Ezovi)));
        // Day 7 came after day 9 and must not lower the stored maximum.
        Assert.Equal(9, Preferences.GetInt("RuravProgress.MaxDay.DadOravuz"));
    }
}
