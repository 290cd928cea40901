/*
 * Reads binary glTF: the constructor checks the header, parses the JSON description and keeps the
 * binary chunk as a view of the caller's bytes. ClipReader and MeshReader then ask for accessors
 * by number, and Numbers, Values and Indices turn those into arrays. Each such request is first
 * counted against a budget shared by the whole file, so a small description can't demand endless
 * memory. GlbJson reads members that may be missing, and Mirror converts to the engine's
 * handedness. Dispose only when no JSON element of the file is needed any more.
 */
using System.Buffers.Binary;
using System.Runtime.InteropServices;
using System.Text.Json;

namespace Engine.Rendering.Import;

/// <summary>The two halves of a binary glTF file: its description, and the numbers that its accessors point at.</summary>
internal sealed class GlbFile : IDisposable
{
    private const int Float = 5126;

    /// <summary>64 MB. A few bytes of description can ask for any amount, or for the same amount over and over.</summary>
    private const long MostNumbers = 16_000_000;

    private const int MostDescriptionBytes = 4 << 20;

    // What a parsed document gives back to the runtime's pool stays there, and for the longest description that is 2 MB. So the collector gets it.
    private const int MostPooledBytes = 256 << 10;

    /// <summary>
    /// Null for a description over 256 KB, which Dispose then leaves to the collector. For a
    /// shorter one, Dispose ends the life of Root and of the elements taken from it.
    /// </summary>
    private readonly JsonDocument? _pooled;
    private readonly ReadOnlyMemory<byte> _binary;
    private readonly JsonElement[] _accessors;
    private readonly JsonElement[] _views;
    /// <summary>
    /// Only ever grows: an accessor that is read twice counts twice.
    /// </summary>
    private long _numbersMade;

    public GlbFile(byte[] bytes)
    {
        const int JsonStart = 20, ChunkHeader = 8;
        // The length at byte 8 covers the whole file, so one that is cut short or has bytes added
        // is refused.
        if (bytes.Length < JsonStart || !bytes.AsSpan().StartsWith("glTF"u8)
            || BinaryPrimitives.ReadInt32LittleEndian(bytes.AsSpan(8)) != bytes.Length)
        {
            throw new InvalidDataException("It is not a whole binary glTF file.");
        }

        var length = BinaryPrimitives.ReadInt32LittleEndian(bytes.AsSpan(12));
        if (length > MostDescriptionBytes)
        {
            throw new InvalidDataException($"Its description is longer than {MostDescriptionBytes >> 20} MB.");
        }

        var description = JsonDocument.Parse(bytes.AsMemory(JsonStart, length));
        _pooled = length > MostPooledBytes ? null : description;
        Root = description.RootElement;
        // Skips the description and the eight bytes of the next chunk's header: a description of
        // 1000 bytes puts the numbers at 1028. A file without a second chunk ends earlier, and Min
        // then leaves this empty instead of throwing.
        _binary = bytes.AsMemory(Math.Min(bytes.Length, JsonStart + length + ChunkHeader));
        _accessors = Root.List("accessors");
        _views = Root.List("bufferViews");
    }

    public JsonElement Root { get; }

    /// <summary>
    /// Only makes the exception; the caller throws it.
    /// </summary>
    public static InvalidDataException NamesWhatItLacks(Exception? cause = null) =>
        new("It names a node, a mesh or numbers that it doesn't have.", cause);

    /// <summary>Call it before making room for so many numbers of four bytes.</summary>
    public void Reserve(long numbers)
    {
        // Abs keeps a negative count from winning back room.
        _numbersMade += Math.Abs(numbers);
        if (_numbersMade > MostNumbers)
        {
            throw new InvalidDataException($"It holds more numbers than the {MostNumbers / 1_000_000} million that a model may have.");
        }
    }

    /// <summary>An accessor's numbers in a row. Normalised integers become 0 to 1.</summary>
    public float[] Numbers(int number)
    {
        var accessor = _accessors[number];
        var width = Width(number);
        var count = accessor.Int("count");
        var type = accessor.Int("componentType");
        var normalised = accessor.Flag("normalized");
        Reserve((long)count * width);
        // An accessor without a view is all zeros in glTF, and its sparse part, if any, then fills
        // in the rest.
        var values = accessor.Has("bufferView") ? Read(accessor, type, count, width, normalised) : new float[count * width];
        if (accessor.Member("sparse") is { ValueKind: JsonValueKind.Object } sparse)
        {
            // Each changed element costs its place and its values: ten changed VEC3s count as 40
            // numbers.
            Reserve((long)sparse.Int("count") * (1 + width));
            var indices = sparse.Member("indices");
            var places = Read(indices, indices.Int("componentType"), sparse.Int("count"), 1, normalised: false);
            var changed = Read(sparse.Member("values"), type, places.Length, width, normalised);
            for (var i = 0; i < places.Length; i++)
            {
                // Place 7 of a VEC3 accessor overwrites values 21 to 23. Places arrive as floats,
                // which are exact up to 16,777,216, beyond what the budget lets an array hold.
                Array.Copy(changed, i * width, values, (int)places[i] * width, width);
            }
        }

        return values;
    }

    /// <summary>An accessor read as vectors or matrices of its own width; empty for −1.</summary>
    public Span<T> Values<T>(int number) where T : struct => number < 0 ? [] : MemoryMarshal.Cast<float, T>(Numbers(number).AsSpan());

    /// <summary>The corners of triangles, which are most of a model's numbers and nearly always of two bytes.</summary>
    public int[] Indices(int number)
    {
        const int UnsignedShort = 5123;
        var accessor = _accessors[number];
        // The short way below reads two-byte numbers that lie side by side. Other sizes, sparse
        // changes, a stride or a missing view need the general way through Numbers.
        if (accessor.Int("componentType") != UnsignedShort || !accessor.Has("bufferView") || accessor.Has("sparse")
            || _views[accessor.Int("bufferView")].Has("byteStride"))
        {
            return Array.ConvertAll(Numbers(number), static index => (int)index);
        }

        var count = accessor.Int("count");
        Reserve(count);
        var indices = new int[count];
        var start = _views[accessor.Int("bufferView")].Int("byteOffset", 0) + accessor.Int("byteOffset", 0);
        // Slice throws if the description points outside the binary chunk.
        var values = MemoryMarshal.Cast<byte, ushort>(_binary.Span.Slice(start, sizeof(ushort) * count));
        for (var i = 0; i < indices.Length; i++)
        {
            indices[i] = values[i];
        }

        return indices;
    }

    /// <summary>How many values an accessor says it holds; 0 for −1.</summary>
    public int Count(int number) => number < 0 ? 0 : Math.Max(0, _accessors[number].Int("count"));

    /// <summary>
    /// How many numbers make up one element. A missing type reads as "" and throws too.
    /// </summary>
    public int Width(int number) => _accessors[number].Text("type") switch
    {
        "SCALAR" => 1,
        "VEC2" => 2,
        "VEC3" => 3,
        "VEC4" => 4,
        "MAT4" => 16,
        var other => throw new InvalidDataException($"Accessors of the type \"{other}\" are not read."),
    };

    public void Dispose() => _pooled?.Dispose();

    /// <summary>
    /// Decodes count elements of width numbers each. The source may be an accessor or either half
    /// of its sparse part, since all of them name a view and an offset in the same way.
    /// </summary>
    private float[] Read(JsonElement source, int type, int count, int width, bool normalised)
    {
        // The second value is what a normalised integer is divided by: a byte of 51 becomes 51 /
        // 255 = 0.2. Four-byte numbers are never divided.
        var (size, full) = type switch
        {
            5121 => (1, (float)byte.MaxValue),
            5123 => (2, ushort.MaxValue),
            5125 or Float => (4, 1f),
            _ => throw new InvalidDataException($"Numbers of the type {type} are not read."),
        };
        var view = _views[source.Int("bufferView")];
        // A stride in the view means that other data lies between the elements; without one they
        // are packed.
        var stride = view.Int("byteStride", size * width);
        // The last element needs no gap after it: ten VEC3s of floats with a stride of 32 take 9 *
        // 32 + 12 = 300 bytes. An overflow throws rather than wrapping to a small length.
        var length = count == 0 ? 0 : checked(((count - 1) * stride) + (size * width));
        var bytes = _binary.Span.Slice(view.Int("byteOffset", 0) + source.Int("byteOffset", 0), length);
        if (type == Float && stride == size * width)
        {
            return MemoryMarshal.Cast<byte, float>(bytes).ToArray();
        }

        var values = new float[count * width];
        var divisor = normalised ? full : 1f;
        for (var i = 0; i < values.Length; i++)
        {
            // The element's start plus the place within it. For value 7 of VEC3 floats with a
            // stride of 32, that is element 2, number 1: 64 + 4 = 68.
            var at = (i / width * stride) + (i % width * size);
            values[i] = size switch
            {
                1 => bytes[at] / divisor,
                2 => (bytes[at] | (bytes[at + 1] << 8)) / divisor,
                _ => type == Float ? BinaryPrimitives.ReadSingleLittleEndian(bytes[at..])
                    : BinaryPrimitives.ReadUInt32LittleEndian(bytes[at..]),
            };
        }

        return values;
    }
}

/// <summary>Reads members that glTF lets a file leave out.</summary>
internal static class GlbJson
{
    /// <summary>
    /// An owner that isn't an object gives an undefined element too, so calls can be chained
    /// through missing members, as in extras and then targetNames.
    /// </summary>
    public static JsonElement Member(this JsonElement owner, string name) =>
        owner.ValueKind == JsonValueKind.Object && owner.TryGetProperty(name, out var member) ? member : default;

    /// <summary>
    /// A member that is explicitly null counts as there.
    /// </summary>
    public static bool Has(this JsonElement owner, string name) => owner.Member(name).ValueKind != JsonValueKind.Undefined;

    public static bool Flag(this JsonElement owner, string name) => owner.Member(name).ValueKind == JsonValueKind.True;

    /// <summary>
    /// The usual −1 stands for "no such index", which Values and Count take as empty. A number that
    /// isn't a whole one of 32 bits throws.
    /// </summary>
    public static int Int(this JsonElement owner, string name, int otherwise = -1) =>
        owner.Member(name) is { ValueKind: JsonValueKind.Number } member ? member.GetInt32() : otherwise;

    public static float Number(this JsonElement owner, string name, float otherwise = 0f) =>
        owner.Member(name) is { ValueKind: JsonValueKind.Number } member ? member.GetSingle() : otherwise;

    public static string Text(this JsonElement owner, string name) =>
        owner.Member(name) is { ValueKind: JsonValueKind.String } member ? member.ToString() : "";

    public static JsonElement[] List(this JsonElement owner, string name) =>
        owner.Member(name) is { ValueKind: JsonValueKind.Array } member ? [.. member.EnumerateArray()] : [];

    public static int[] Ints(this JsonElement owner, string name) => Array.ConvertAll(owner.List(name), item => item.GetInt32());

    /// <summary>
    /// The fallback is for a missing member only; one that isn't a list gives an empty array.
    /// </summary>
    public static float[] Floats(this JsonElement owner, string name, params float[] otherwise) =>
        owner.Has(name) ? Array.ConvertAll(owner.List(name), item => item.GetSingle()) : otherwise;
}

/// <summary>glTF's x points the other way. Everything is mirrored once, here, as it is read.</summary>
internal static class Mirror
{
    public static Vector3 Of(Vector3 vector) => vector with { X = -vector.X };

    /// <summary>
    /// A mirror across x keeps turns about x and reverses those about y and z: 90 degrees about y
    /// become −90.
    /// </summary>
    public static Quaternion Of(Quaternion rotation) => new(rotation.X, -rotation.Y, -rotation.Z, rotation.W);

    /// <summary>
    /// Mirrors back, applies the matrix and mirrors again, so a mirrored point moved by the result
    /// lands where the moved point's mirror image lies.
    /// </summary>
    public static Matrix4x4 Of(Matrix4x4 matrix) => Matrix4x4.CreateScale(-1f, 1f, 1f) * matrix * Matrix4x4.CreateScale(-1f, 1f, 1f);
}
