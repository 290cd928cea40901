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
            var list = reader.ValueTextEquals(nameof(Gist.Names)) ? names : reader.ValueTextEquals(nameof(Gist.Marks)) ? marks : null;
            var isSaid = reader.ValueTextEquals(nameof(Gist.Said));
            reader.Read();
            if (isSaid)
            {
                said = reader.GetString() ?? "";
                continue;
            }

            if (list is null)
            {
                packed = reader.GetBytesFromBase64();
                continue;
            }

            while (reader.Read() && reader.TokenType == JsonTokenType.String)
            {
                list.Add(string.Intern(reader.GetString() ?? ""));
            }
        }

        return new Gist(packed) { Said = said, Names = names, Marks = marks };
    }

    public override void Write(Utf8JsonWriter writer, Gist value, JsonSerializerOptions options) => throw new NotSupportedException();
}
