/*
 * Checks the JSON layer from raw text to typed records and back, along with generic node data,
 * schemas, validation attributes and an HTTP body. Text can be read in two ways, through a
 * property tree or straight into a record, and several tests run both and demand the same outcome.
 * Records are compared mostly by writing them out again, so many expectations depend on the order
 * of fields and on which fields are written at all. The nested types at the end are the shared
 * sample records, and their field names, default values and declaration order are part of the
 * expected texts. Each test case has its own running game, whose log supplies the counts of errors
 * and refusals.
 */
using System.Reflection;
using Engine.Testing;
using Kestrum;
using Kestrum.Config;
using Kestrum.Serialization.Json;
using Kestrum.Serialization.JsonSchema;
using Kestrum.Web;

namespace Framework.Tests;

public sealed class JsonTests : IDisposable
{
    /// <summary>
    /// Cat and Parcel are the two types that tests expect to be created from a type name in the
    /// data, and both are handed over at the start.
    /// </summary>
    private readonly GameHarness _game = FrameworkRun.Start(FrameworkRun.Talkative, typeof(Cat), typeof(Parcel));

    /// <summary>
    /// The gap between the values tells a number from a position: Glad is written as 5, while its
    /// index would be 1.
    /// </summary>
    public enum Mood
    {
        Calm = 0,
        Glad = 5,
    }

    /// <summary>
    /// A field or list of this type doesn't say what to create, so the written record has to carry
    /// the type's name.
    /// </summary>
    public interface IPet;

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Numbers keep their spelling, as in 1.50. Words without quotes become texts, and so does 01.
    /// Anything after a closing quote or after the end is ignored, and the first of two equal keys
    /// wins. In a written array, plain values come before nested ones, so [1,{...},2] turns into
    /// [1,2,{...}]. A text that is cut off keeps only its finished values; one that stops right
    /// after a backslash leaves an empty object.
    /// </summary>
    [Theory]
    [InlineData(" { \"a\" : 1.50 , \"b\":1e3,\"c\":\"null\",\"d\":null, } trailing", """{"a":1.50,"b":1e3,"c":"null","d":null}""")]
    [InlineData("""[1,{"a":[ ]},2]""", """[1,2,{"a":[]}]""")]
    [InlineData("""{"a":abc def,"b":01}""", """{"a":"abc","b":"01"}""")]
    [InlineData("""{"k\"\u0041":"\/\n\u200e é"}""", """{"k\"A":"/\n\u200e é"}""")]
    [InlineData("""{"a":"x" y,"b":"\t" z}""", """{"a":"x","b":"\tz"}""")]
    [InlineData("""{"a":1,"a":2}""", """{"a":1}""")]
    [InlineData("""{"a":1,"b":{"c":2,"d":"cut""", """{"a":1,"b":{"c":2}}""")]
    [InlineData("""{"a":"\""", "{}")]
    [InlineData("", "{}")]
    public void Text_is_read_leniently_and_written_compactly(string text, string written) =>
        Assert.Equal(written, Json.GetJsonFromPropertyTree(Json.GetPropertyTreeFromJson(text)));

    /// <summary>
    /// Leniency ends where a key or value is missing: a comma before a closing bracket is refused
    /// in an array, although one before a closing brace passes. The message gives the position and
    /// an excerpt, as in '1' '{:1}' for the colon at index 1.
    /// </summary>
    [Theory]
    [InlineData("[1,]", "a value must come before it")]
    [InlineData("""{"a":}""", "a value must come before it")]
    [InlineData("{:1}", "JSON error at '1' '{:1}': Read a ':' character, but there is no key before it.")]
    [InlineData("nonsense", "JSON error at '0' 'nonsense': Read a 'n' character, but because currently not parsing neither key, nor value")]
    [InlineData("""{"a":1"}""", "but currently parsing unenquoted value")]
    [InlineData("""{"a":"\q"}""", "The incoming character 'q' (113) is not a valid escaped character!")]
    [InlineData("""{"a":"\u12x4"}""", "The incoming unicode sequence '0x12x4' can not be parsed to an integer!")]
    public void Malformed_text_is_a_format_error(string text, string message) =>
        Assert.Contains(
            message, Assert.Throws<InvalidJsonFormatException>(() => Json.GetPropertyTreeFromJson(text)).Message, StringComparison.Ordinal);

    [Fact]
    public void Nesting_ends_at_256_levels()
    {
        // Builds objects inside each other, so Nested(2) is {"next":{"next":null}}.
        static string Nested(int levels) => string.Concat(Enumerable.Repeat("{\"next\":", levels)) + "null" + new string('}', levels);
        // Links 100,001 records without recursion. Writing them must come to an end with a null,
        // because a stack overflow cannot be caught and would take the whole test run down.
        var chain = Enumerable.Range(0, 100_000).Aggregate(new Sample(), (next, _) => new Sample { next = next });

        Assert.NotNull(Json.DeserializeFromString<Sample>(Nested(256)));
        Assert.Throws<InvalidJsonFormatException>(() => Json.DeserializeFromString<Sample>(Nested(257)));
        // Far beyond the limit the answer is still a format error, so the reader must stop at the
        // limit and not descend through the whole text first.
        Assert.Throws<InvalidJsonFormatException>(() => Json.DeserializeFromString<Sample>(Nested(100_000)));
        Assert.Contains("\"next\":null", Json.SerializeToString(chain), StringComparison.Ordinal);
    }

    [Fact]
    public void A_record_inside_itself_is_written_as_null_and_one_that_is_only_shared_in_full()
    {
        var shared = new Sample { n = 7 };
        var loop = new Sample();
        // The two references to loop lead back to the record being written, so each becomes null
        // and logs an error. The shared record is no ancestor of itself and is written twice in
        // full.
        loop.others = [loop, shared, shared, loop];

        var read = Json.DeserializeFromString<Sample>(Json.SerializeToString(loop));

        // The nulls come first although loop stands at both ends of the list, because plain values
        // are written ahead of nested records.
        Assert.Equal([null, null, 7, 7], read?.others?.Select(other => other?.n) ?? []);
        Assert.Equal(2, _game.Errors.Count);
    }

    /// <summary>
    /// A quoted "null" is a text and a bare null is no value. Both readers have to keep them apart
    /// for each collection type, even where the element type is only object.
    /// </summary>
    [Theory]
    [InlineData(typeof(List<string>), """["null",null]""")]
    [InlineData(typeof(string[]), """["null",null]""")]
    [InlineData(typeof(List<object>), """["null",null]""")]
    [InlineData(typeof(Dictionary<string, string>), """{"a":"null","b":null}""")]
    public void The_quoted_word_null_in_a_collection_stays_a_text(Type type, string text)
    {
        Assert.Equal(text, Json.SerializeToString(Json.DeserializeFromString(type, text)));
        Assert.Equal(text, Json.SerializeToString(Json.DeserializeFromPropertyTree(type, Json.GetPropertyTreeFromJson(text))));
    }

    [Fact]
    public void An_untyped_place_takes_a_type_that_is_marked_to_carry_its_name()
    {
        // The field is declared as object, so nothing but the name written for Parcel's attribute
        // can tell the reader what to create.
        var text = Json.SerializeToString(new Sample { any = new Parcel() });

        Assert.IsType<Parcel>(Json.DeserializeFromString<Sample>(text)?.any);
    }

    [Fact]
    public void Records_are_written_by_their_annotations_and_read_back()
    {
        // Shows each rule once: number is renamed to n, quoted and named are written as strings,
        // and mood and letter as numbers. NaN is quoted, since JSON has no such number. The
        // decimal keeps its trailing zero, and 26 hours become 1.02:00:00. The cat carries its
        // type name, because its list is declared with the interface. The line breaks are only for
        // reading and are removed before comparing.
        const string expected = """
            {"text":"a\"b\n","n":-3,"quoted":"7","mood":5,"named":"Glad","letter":65,"reals":[1E+07,0.0001,1E-05,0.3333333,"NaN"],"money":1.50,
            "moment":"2027-03-01T12:00:00","span":"1.02:00:00","grid":[[1,2],[3,4]],"byMood":{"Glad":["x",null]},
            "pets":[{"core_InstanceType":"Framework.Tests.JsonTests+Cat, Framework.Tests","lives":9}],"_kept":1}
            """;

        var text = Json.SerializeToString(new Annotated().Filled());

        Assert.Equal(expected.ReplaceLineEndings(""), text);
        // Reading the text and writing it again must give the same text, which shows that no
        // written field is lost on the way back.
        Assert.Equal(text, Json.SerializeToString(Json.DeserializeFromString<Annotated>(text)));
        Assert.Empty(_game.Errors);
    }

    /// <summary>
    /// The last column is expected from both calls. An unreadable number gives 0, even for int?,
    /// where null might be expected. An unknown enum name comes back as its own text, and so does
    /// the text for a type that is no single value, which counts as read.
    /// </summary>
    [Theory]
    [InlineData(typeof(int), "12", true, 12)]
    [InlineData(typeof(int), "twelve", false, 0)]
    [InlineData(typeof(int?), "twelve", false, 0)]
    [InlineData(typeof(Mood), "Cross", false, "Cross")]
    [InlineData(typeof(Sample), "{}", true, "{}")]
    public void A_single_value_that_cannot_be_read_is_its_types_default(Type type, string text, bool isRead, object? value)
    {
        Assert.Equal(isRead, JsonDeserializer.TryParseValueType(type, text, out var read));
        Assert.Equal(value, read);
        Assert.Equal(value, JsonDeserializer.GetSerializedValue(type, text, "it"));
    }

    [Fact]
    public void A_leaf_is_added_once_and_then_changed_with_its_kind()
    {
        var tree = Json.GetPropertyTreeFromJson("""{"a":{"n":1}}""");

        // The path steps into a with a slash. The leaf was a number, so its kind must change along
        // with its value, or the text two would be written without quotes.
        tree.AddOrUpdateProperty("a/n", "two");
        Assert.Equal("""{"a":{"n":"two"}}""", Json.GetJsonFromPropertyTree(tree));

        tree.AddOrUpdateProperty("b", "3");
        tree.AddOrUpdateProperty("b", "4");
        Assert.Equal("4", tree.GetProperty("b")?.Value);
    }

    [Fact]
    public void A_single_field_is_found_by_its_written_name()
    {
        var record = new Annotated();
        // The lookup goes by the name in the attribute, n, and not by the field's own name,
        // number. A field that is left out of the JSON is not found at all.
        var field = JsonDeserializer.GetFieldForKey("n", typeof(Annotated), new());

        JsonDeserializer.ParseAndSetFieldValue(Assert.IsAssignableFrom<FieldInfo>(field), record, "7", JsonObjectType.Number, default);

        Assert.Equal(7, record.number);
        Assert.Null(JsonDeserializer.GetFieldForKey(nameof(Annotated.skipped), typeof(Annotated), new()));
    }

    /// <summary>
    /// The named types differ in how they miss their place: one is not the record that was asked
    /// for, one is not an IPet, and two would fit an object field but are still refused. Each
    /// refusal logs one line, and the rest of the record is read.
    /// </summary>
    [Theory]
    [InlineData("""{"core_InstanceType":"System.Text.StringBuilder"}""")]
    [InlineData("""{"pet":{"core_InstanceType":"Kestrum.Vantry.FramewrightHostService"}}""")]
    [InlineData("""{"any":{"core_InstanceType":"System.IO.MemoryStream"}}""")]
    [InlineData("""{"any":{"core_InstanceType":"Kestrum.Vantry.FramewrightHostService"}}""")]
    public void A_text_cannot_name_a_type_that_its_place_was_not_declared_for(string text)
    {
        var read = Json.DeserializeFromString(typeof(Sample), text);

        Assert.Null(Assert.IsType<Sample>(read).pet);
        Assert.Single(_game.Lines("Refused to create"));
    }

    [Fact]
    public void A_value_of_the_wrong_type_costs_only_its_field()
    {
        // Five fields get something they cannot hold, and each logs one error and keeps its
        // default. The sixth is valid: parentheses mean a negative number and the comma groups
        // thousands, so (1,000.5) is -1000.5.
        var read =
            Json.DeserializeFromString<Sample>("""{"n":{"a":1},"text":[1],"mood":"Cross","numbers":"x","next":5,"real":"(1,000.5)"}""");

        Assert.Equal(Json.SerializeToString(new Sample { real = -1000.5 }), Json.SerializeToString(read));
        Assert.Equal(5, _game.Errors.Count);
    }

    [Fact]
    public void The_direct_reader_and_the_tree_reader_agree_on_damaged_texts()
    {
        const string sound = """
            {"n":12,"text":"a\tb","mood":"Glad","real":-1.5e3,"numbers":[1,2],"others":[null,{"n":1},{"map":{"k":2,"l":3}}],"next":{"text":"null"}}
            """;
        // The direct reader must accept the undamaged text, or the comparison below would say
        // nothing about it.
        Assert.True(DirectRecordReader.TryRead(typeof(Sample), sound, default, out _));
        // The fixed seed repeats the same damage on each run, so a failure can be reproduced.
        var dice = new Random(1);
        for (var round = 0; round < 4000; round++)
        {
            var at = dice.Next(sound.Length);
            // Takes out up to two characters and puts in one piece, which may be empty. The limit
            // matters near the end: at the last index only one character is left to remove.
            var text = sound
                .Remove(at, Math.Min(dice.Next(3), sound.Length - at))
                .Insert(at, dice.GetItems<string>(["", ",", "\"", " ", "}", "]", "0", ",null", "n", "\\", ":"], 1)[0]);

            // The damaged text is part of both tuples, so a failing comparison shows which input
            // caused it.
            Assert.Equal(
                (text, Outcome(() => Json.DeserializeFromPropertyTree<Sample>(Json.GetPropertyTreeFromJson(text)))),
                (text, Outcome(() => Json.DeserializeFromString<Sample>(text))));
        }

        // Turns a result or a format error into a string, so the readers must agree on the error
        // messages too. Any other exception passes through and fails the test.
        string Outcome(Func<Sample?> read)
        {
            try
            {
                return Json.SerializeToString(read());
            }
            catch (InvalidJsonFormatException failure)
            {
                return failure.Message;
            }
        }
    }

    /// <summary>
    /// The comma and brace inside quotes must not break the line. The key ends in an escaped
    /// backslash, so the quote after it closes the string and is not itself escaped.
    /// </summary>
    [Fact]
    public void Pretty_printing_leaves_strings_alone() =>
        Assert.Equal("{\n\t\"a,\\\\\": [\n\t\t1,\n\t\t\"{\\\"\"\n\t]\n}", JsonUtility.PrettyPrintJson("""{"a,\\":[1,"{\""]}"""));

    [Fact]
    public void A_generic_field_is_written_from_its_owners_data()
    {
        var node = new GenericNode { pet = new Cat { lives = 3 } };
        // The order matters: the data is gathered from pet first, and OnWillSerialize then
        // prepares it for writing, before serializedGenericData is copied.
        GenericData.FillGenericDataForObject(node);
        node.OnWillSerialize();

        // The new node gets only the data and no pet. A fresh Cat has 9 lives, so the 3 read back
        // must come from that data.
        var written = Json.SerializeToString(new GenericNode { serializedGenericData = node.serializedGenericData });

        Assert.Equal(3, Assert.IsType<Cat>(Json.DeserializeFromString<GenericNode>(written)?.pet).lives);
    }

    [Fact]
    public void Generic_data_in_its_older_form_is_converted_although_it_loops()
    {
        // The older form refers to children by propertyGuid, and the value 4 sits in a separate
        // node. The child called itself points back to the cat, so a converter that followed each
        // reference blindly would never finish.
        var lives = new GenericObjectNode { propertyGuid = "2", value = "4" };
        var cat = new GenericObjectNode
        {
            propertyGuid = "1",
            path = "pet",
            type = typeof(Cat).FullName,
            children = [new() { name = "lives", propertyGuid = "2" }, new() { name = "itself", propertyGuid = "1" }],
        };
        var node = new GenericNode();

        LegacyGenericDataConverter.Convert(new OlderData([cat], [cat, lives]), node);

        Assert.Equal(4, Assert.IsType<Cat>(Json.DeserializeFromString<GenericNode>(Json.SerializeToString(node))?.pet).lives);
    }

    [Fact]
    public void A_schema_describes_a_record_that_contains_itself()
    {
        // Sample refers to itself through next and others, so generating has to stop at a type it
        // already knows.
        var schema = JsonSchemaGenerator.Generate(typeof(Sample));

        Assert.Equal([typeof(Sample)], schema.GetFieldDefinition("", typeof(List<Sample>))?.possibleTypes);
        // The field is declared as IPet, and the schema lists the class that can fill it.
        Assert.Equal([typeof(Cat)], schema.GetFieldDefinition("pet", typeof(Sample))?.possibleTypes);
        Assert.Equal("5", Assert.IsType<EnumSchemaTypeDefinition>(schema.GetTypeDefinition(typeof(Mood))).values["Glad"]);
        Assert.Equal(SchemaTypes.Decimal, schema.GetTypeDefinitionForRef("double")?.type);
    }

    [Fact]
    public void A_limits_keyword_says_whether_the_limit_itself_is_allowed()
    {
        var limit = new JsonMaximumAttribute();

        // Exclusive changes the keyword itself, for the plain attribute and for the algorithm one
        // alike.
        Assert.Equal(
            ["maximum", "exclusiveMaximum", "algorithmMinimum", "algorithmExclusiveMinimum"],
            [
                limit.SchemaPropertyName,
                new JsonMaximumAttribute { Exclusive = true }.SchemaPropertyName,
                new JsonAlgorithmMinimumAttribute(1).SchemaPropertyName,
                new JsonAlgorithmMinimumAttribute(1) { Exclusive = true }.SchemaPropertyName,
            ]);
        // Validation looks at the field's type, so a limit suits a decimal but not a string. A
        // multiple of 0 is refused even for an int.
        Assert.Equal((true, false), (limit.Validate(typeof(decimal)), limit.Validate(typeof(string))));
        Assert.False(new JsonMultipleOfAttribute(0).Validate(typeof(int)));
        Assert.Equal("Speed", limit.BuildLabel("Speed"));
    }

    [Fact]
    public void A_tool_must_keep_what_documents_cannot_store()
    {
        var kept = JsonUtility.GetCorePropertySourceFieldsForType(typeof(Annotated));

        // Of the fields that are written, only the two-dimensional array and the private field are
        // reported. The delegate is not among them, since it is not written to JSON either.
        Assert.Equal(["grid", "_kept"], kept.Select(field => field.Name));
        Assert.Equal(SerializationSupport.Json, JsonUtility.GetSerializationSupportForField(kept[0]));
        Assert.True(JsonUtility.IsNotSupportedInGenericObjects(typeof(Action)));
    }

    [Fact]
    public void The_older_names_write_and_read_the_same_records()
    {
        var container = Json.SerializeToContainer(new Cat { lives = 3 });

        Assert.Equal(3, Json.DeserializeFromContainer<Cat>(container)?.lives);
        Assert.Equal("""{"lives":3}""", Json.GetJsonFromContainer(container));
        // Writing and reading through a container still work, but turning text into a container
        // throws, as do both JsonParser calls.
        Assert.Throws<NotSupportedException>(() => Json.GetContainerFromJson("{}"));
        Assert.Throws<NotSupportedException>(() => JsonParser.GetJsonFromContainer(container));
        Assert.Throws<NotSupportedException>(() => JsonParser.ParseJsonToContainer("{}", 0, out _));
    }

    [Fact]
    public void A_record_can_be_the_body_of_a_standard_request()
    {
        using var body = new JsonHttpContent(new Cat());
        using var reader = new StreamReader(body.ReadAsStream());

        // The body is the record's JSON, with the 9 that a new Cat starts with.
        Assert.Equal(("""{"lives":9}""", "application/json"), (reader.ReadToEnd(), body.Headers.ContentType?.MediaType));
    }

    private sealed record OlderData(IReadOnlyList<GenericObjectNode> RootGenericObjects, IReadOnlyList<GenericObjectNode> GenericObjects)
        : ILegacyGenericDataProvider;

    public sealed class Cat : IPet
    {
        /// <summary>
        /// The default is not 0, so tests that expect 3 or 4 can tell a value that was read from
        /// one that was never set.
        /// </summary>
        public int lives = 9;
    }

    [EncodeInstanceTypeToJson]
    public sealed class Parcel;

    /// <summary>
    /// Has a field for each kind of value the readers must handle, and holds itself through next
    /// and others for the nesting and loop tests. Unset references are written as null, so a
    /// comparison of written texts covers them too.
    /// </summary>
    public sealed class Sample
    {
        public int n;
        public string? text;
        public Mood mood;
        public double real;
        public int[]? numbers;
        public List<Sample>? others;
        public Dictionary<string, int>? map;
        public Sample? next;
        public IPet? pet;
        public object? any;
    }

    /// <summary>
    /// Its pet travels in the node's serializedGenericData, which is why the tests can fill one
    /// node from another's data.
    /// </summary>
    public sealed class GenericNode : SerializedConfigNode
    {
        [GenericObject]
        public IPet? pet;

        public override string Key => "generic";
    }

    /// <summary>
    /// Fields are written in the order they are declared here, so moving, adding or renaming one
    /// changes the expected text in the test of the annotations.
    /// </summary>
    public sealed class Annotated
    {
        public string? text;
        [SerializeToJsonAs("n")] public long number;
        [SerializeToJsonAsString] public int quoted;
        public Mood mood;
        [SerializeToJsonAsString] public Mood? named;
        public char letter;
        public float[]? reals;
        public decimal money;
        public DateTime moment;
        public TimeSpan span;
        public int[,]? grid;
        public Dictionary<Mood, List<string?>>? byMood;
        public List<IPet>? pets;
        /// <summary>
        /// The next three fields stay out of the JSON for different reasons: the standard
        /// attribute, the framework's own attribute and a delegate type. The private field after
        /// them is written only because it is marked.
        /// </summary>
        [NonSerialized] public int skipped;
        [DontSerializeToJson] public int alsoSkipped;
        public Action? callback;
        [SerializeToJson] private int _kept;

        public Annotated Filled()
        {
            text = "a\"b\n";
            number = -3;
            quoted = 7;
            mood = Mood.Glad;
            named = Mood.Glad;
            letter = 'A';
            money = 1.50m;
            // Goes from 0 to 1, so the value in the second written text must have been read and
            // cannot be the default.
            _kept++;
            (reals, moment, span) =
                ([1e7f, 0.0001f, 0.00001f, 1f / 3, float.NaN], new DateTime(2027, 3, 1, 12, 0, 0), TimeSpan.FromHours(26));
            grid = new[,] { { 1, 2 }, { 3, 4 } };
            byMood = new() { [Mood.Glad] = ["x", null] };
            pets = [new Cat()];
            return this;
        }
    }
}
