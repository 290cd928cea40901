using System.Text.Json;
using System.Text.Json.Serialization;

namespace Simulation.Companion;

/// <summary>
/// Reads the files of her <see cref="Mind"/> with code that is compiled beforehand: made at run time, it would stay in memory for good.
/// </summary>
[JsonSourceGenerationOptions(Converters = [typeof(GistReader)], GenerationMode = JsonSourceGenerationMode.Metadata)]
[JsonSerializable(typeof(ReplyBook))]
[JsonSerializable(typeof(Understanding))]
internal sealed partial class MindJson : JsonSerializerContext;

/// <summary>Tens of thousands of examples, without a text for each direction.</summary>
internal sealed class GistReader : JsonConverter<Gist>
{
    public override Gist Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
    {
        byte[] packed = [];
        var said = "";
        List<string> names = [], marks = [];
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            if (reader.ValueTextEquals(nameof(Gist.Said)))
            {
                reader.Read();
                said = reader.GetString() ?? "";
            }
            else if (reader.ValueTextEquals(nameof(Gist.Packed)))
            {
                reader.Read();
                packed = reader.GetBytesFromBase64();
            }
            else
            {
                ReadTexts(ref reader, reader.ValueTextEquals(nameof(Gist.Names)) ? names : marks);
            }
        }

        return new Gist(packed) { Said = said, Names = names, Marks = marks };
    }

    public override void Write(Utf8JsonWriter writer, Gist value, JsonSerializerOptions options) => throw new NotSupportedException();

    private static void ReadTexts(ref Utf8JsonReader reader, List<string> into)
    {
        reader.Read();
        while (reader.Read() && reader.TokenType == JsonTokenType.String)
        {
            into.Add(string.Intern(reader.GetString() ?? ""));
        }
    }
}
