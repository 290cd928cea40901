/*
 * Checks how JSON is read into objects, written back and laid over an existing asset. Most tests
 * compare the written text as a whole, so the order of members, their spelling and their defaults
 * are checked together. The private types at the end are the shapes read into, and their declared
 * order and initial values are part of what is expected.
 */
using System.Text.Json;
using Engine.Documents;
using Engine.Serialisation;

namespace Engine.Tests.Serialisation;

public sealed class JsonTests
{
    private enum Mood
    {
        Calm,
        Angry = 4,
    }

    /// <summary>
    /// In the first row "day" has no exact match and goes to DAY, declared first; then "DAY"
    /// overwrites it with 2, and Day stays 0. In the last row null leaves the 7 alone.
    /// </summary>
    [Theory]
    [InlineData("""{"day":1,"DAY":2}""", """{"DAY":2,"Day":0}""")]
    [InlineData("""{"Day":1,"DAY":2,"unknown":[{}]}""", """{"DAY":2,"Day":1}""")]
    [InlineData("""{"day":"3"}""", """{"DAY":3,"Day":0}""")]
    [InlineData("\uFEFF{\"Day\":5.0,\"DAY\":null}", """{"DAY":7,"Day":5}""")]
    public void Members_match_exactly_before_they_match_ignoring_case(string text, string expected) =>
        Assert.Equal(expected, Json.Write(Json.Read<Twins>(text)));

    [Fact]
    public void What_is_written_comes_in_declared_order_and_reads_back()
    {
        const string Text =
            """{"name":"Zoë \"Z\"","Mood":4,"speed":0.1,"Stats":{"HP":80},"lines":[{"Text":"a","Price":3}],"where":{"X":1,"Y":2},"At":"2027-03-01T12:00:00.0000000Z"}""";

        Assert.Equal(Text, Json.Write(Json.Read<Save>(Text)));
        Assert.Equal(Text, Json.Write(Json.Read<Save>(Json.Write(Json.Read<Save>(Text), indented: true))));
    }

    [Fact]
    public void Missing_members_keep_their_defaults_and_enumerations_may_be_named()
    {
        var save = Json.Read<Save>("""{"mood":"angry","lines":[{"text":"a"}]}""");

        // The line's missing price comes from the constructor's default, 5.
        Assert.Equal(("Wren", Mood.Angry, new Line("a", 5)), (save?.name, save?.Mood, save?.lines[0]));
        Assert.Null(Json.Read<Save>("  "));
    }

    /// <summary>
    /// 3000000000 is valid JSON but more than an int holds.
    /// </summary>
    [Theory]
    [InlineData("""{"name":"a" """)]
    [InlineData("""[1]""")]
    [InlineData("""12""")]
    [InlineData("""{"name":{}}""")]
    [InlineData("""{"speed":"fast"}""")]
    [InlineData("""{"Mood":"Sleepy"}""")]
    [InlineData("""{"Stats":{"HP":3000000000}}""")]
    [InlineData("""{"lines":{"Text":"a"}}""")]
    public void Whatever_does_not_fit_throws_the_one_exception(string text) => Assert.ThrowsAny<JsonException>(() => Json.Read<Save>(text));

    [Fact]
    public void Overlay_replaces_what_is_present_or_nothing_at_all()
    {
        var table = new Table();

        Json.Overlay("""{"values":[9],"twins":{"Day":1}}""", table);
        // The bad value comes last, after limit and twins were read. Neither may have changed, so
        // Day stays 1 and limit 3.
        Assert.ThrowsAny<JsonException>(() => Json.Overlay("""{"limit":1,"twins":{"Day":2},"values":["x"]}""", table));

        Assert.Equal("""{"values":[9],"twins":{"DAY":7,"Day":1},"limit":3}""", Json.Write(table));
    }

    private sealed record Line(string Text, int Price = 5);

    private sealed class Twins
    {
        public int DAY = 7;

        public int Day { get; set; }
    }

    private sealed class Save
    {
        public string name = "Wren";

        public Mood Mood { get; set; }

        public float speed = 1;

        public Dictionary<string, int> Stats { get; init; } = [];

        public List<Line> lines = [];

        public Vector2 where = Vector2.One;

        public DateTime? At { get; set; }

        /// <summary>
        /// Has no setter and must not appear in the written text.
        /// </summary>
        public int Derived => lines.Count;
    }

    private sealed class Table : DataAsset
    {
        public int[] values = [1, 2];
        public Twins twins = new();

        [Authored]
        internal int limit = 3;
    }
}
