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
    private const int LargestSquare = 4096;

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

    /// <summary>Reads a PNG, JPEG or WebP file; none when the bytes are no whole picture, or a huge one. Any thread.</summary>
    public static Sprite? Decode(ReadOnlySpan<byte> file) => Decode(file, out _);

    /// <param name="refusal">Why there is none, as the rest of a sentence about the file.</param>
    internal static Sprite? Decode(ReadOnlySpan<byte> file, out string refusal)
    {
        refusal = "is not a whole PNG, JPEG or WebP picture.";
        using var data = SKData.CreateCopy(file);
        using var codec = SKCodec.Create(data);
        if (codec is null)
        {
            return null;
        }

        var (width, height) = (codec.Info.Width, codec.Info.Height);
        if ((long)width * height > LargestSquare * LargestSquare)
        {
            refusal = $"has {width} x {height} pixels; a picture may have as many as {LargestSquare} x {LargestSquare}.";
            return null;
        }

        using var pixels = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        if (codec.GetPixels(pixels.Info, pixels.GetPixels()) != SKCodecResult.Success)
        {
            return null;
        }

        pixels.SetImmutable();
        return new Sprite(SKImage.FromBitmap(pixels));
    }
}

[AssetImporter(".png", ".jpg", ".jpeg", ".webp")]
internal sealed class SpriteImporter : IAssetImporter
{
    public Asset Import(AssetFile file) =>
        Sprite.Decode(file.ReadAllBytes(), out var refusal).Alive() ?? throw new AssetException($"{file.Path} {refusal}");
}
