using SkiaSharp;

namespace Engine.Ui.Painting;

/// <summary>Anything that a <see cref="RawPicture"/> can show, such as a render target.</summary>
public interface IPictureSource
{
    /// <summary>Asked each time it is drawn; none draws nothing.</summary>
    SKImage? Image { get; }
}

/// <summary>A picture, or a region of one. It reaches the graphics card, with its smaller copies, when it is first drawn.</summary>
public sealed class Sprite : Asset, IPictureSource
{
    /// <summary>A file of a few kilobytes can describe gigabytes of one colour.</summary>
    internal const int LargestSquare = 4096;

    public Sprite(SKImage image)
        : this(image, SKRectI.Create(image.Width, image.Height))
    {
    }

    public Sprite(SKImage image, SKRectI region) => (Image, Region) = (image, region);

    public SKImage Image { get; }

    /// <summary>In pixels from the image's top left.</summary>
    public SKRectI Region { get; }

    public Vector2 Size => new(Region.Width, Region.Height);

    public override long MemorySize => 4L * Region.Width * Region.Height;

    /// <summary>
    /// Reads a PNG, JPEG or WebP file whose pixels are needed soon; none when it is no whole picture, or a huge one. Any thread.
    /// </summary>
    public static Sprite? Decode(ReadOnlySpan<byte> file)
    {
        using var data = SKData.CreateCopy(file);
        using var codec = SKCodec.Create(data);
        if (codec is null || IsHuge(codec.Info))
        {
            return null;
        }

        using var pixels = new SKBitmap(codec.Info.WithColorType(SKColorType.Rgba8888).WithAlphaType(SKAlphaType.Premul));
        if (codec.GetPixels(pixels.Info, pixels.GetPixels()) != SKCodecResult.Success)
        {
            return null;
        }

        pixels.SetImmutable();
        return new Sprite(SKImage.FromBitmap(pixels));
    }

    internal static bool IsHuge(SKImageInfo info) => (long)info.Width * info.Height > LargestSquare * LargestSquare;
}

/// <summary>
/// A packaged picture stays packed, at a thirtieth of its size, since most that a scene names are never shown. Skia unpacks it when it
/// is first drawn, and once the graphics card has it, forgets the pixels again.
/// </summary>
[AssetImporter(".png", ".jpg", ".jpeg", ".webp")]
internal sealed class SpriteImporter : IAssetImporter
{
    private static readonly byte[] PngEnd = "IEND"u8.ToArray();
    private static readonly byte[] JpegEnd = [0xFF, 0xD9];

    public Asset Import(AssetFile file)
    {
        var bytes = file.ReadAllBytes();
        using var data = SKData.CreateCopy(bytes);
        if (!IsWhole(bytes) || SKImage.FromEncodedData(data) is not { } image)
        {
            throw new AssetException($"{file.Path} is not a whole PNG, JPEG or WebP picture.");
        }

        return !Sprite.IsHuge(image.Info) ? new Sprite(image) : throw new AssetException(
            $"{file.Path} has {image.Width} x {image.Height} pixels; "
            + $"a picture may have as many as {Sprite.LargestSquare} x {Sprite.LargestSquare}.");
    }

    private static bool IsWhole(ReadOnlySpan<byte> file) => file switch
    {
        [0x89, (byte)'P', ..] => file.LastIndexOf(PngEnd) > 0,
        [0xFF, 0xD8, ..] => file.LastIndexOf(JpegEnd) > 0,
        [(byte)'R', (byte)'I', (byte)'F', (byte)'F', _, _, _, _, ..] => BitConverter.ToUInt32(file[4..]) <= file.Length - 8,
        _ => false,
    };
}
