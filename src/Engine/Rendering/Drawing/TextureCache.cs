/*
 * Puts pictures into OpenGL textures and binds them for drawing. Bind takes one of three ways: a
 * render target already has a texture of its own, a painted Texture keeps its upload in itself,
 * and other sources share one upload for each image through a weak table. Upload turns an image
 * into plain RGBA pixels and hands them to Create, which TargetBuffer also calls to get empty
 * storage. Everything here changes the texture binding of the GL context, so that context must be
 * current.
 */
using System.Runtime.CompilerServices;
using Engine.Hosting;
using Engine.Ui.Painting;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Engine.Rendering.Drawing;

/// <summary>The pictures of materials on the graphics card, each for as long as its image lives.</summary>
internal sealed unsafe class TextureCache(GraphicsDevice device)
{
    /// <summary>
    /// Keys are compared by reference and held weakly. Two sprites cut from one SKImage share a
    /// texture, and an entry doesn't keep its image alive.
    /// </summary>
    private readonly ConditionalWeakTable<SKImage, GpuObject> _textures = [];

    /// <summary>Leaves the new texture bound.</summary>
    public static GpuObject Create(GraphicsDevice device, int width, int height, void* pixels)
    {
        var gl = device.Gl;
        var texture = device.Own(GpuKind.Texture, gl.GenTexture());
        gl.BindTexture(TextureTarget.Texture2D, texture.Id);
        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 4);
        // With null for the pixels, the storage is made but not filled, so TargetBuffer clears it
        // afterwards.
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)width, (uint)height, 0, PixelFormat.Rgba,
            PixelType.UnsignedByte, pixels);
        // OpenGL's default filter expects mipmaps, and a texture with only its first level would
        // count as incomplete. Linear needs no more than that level.
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)TextureMinFilter.Linear);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)TextureWrapMode.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)TextureWrapMode.ClampToEdge);
        return texture;
    }

    /// <summary>Binds the picture and gives the corner and size of its part of the texture; none when it has nothing to show.</summary>
    public Vector4? Bind(IPictureSource source)
    {
        if (source is RenderTarget target)
        {
            device.Gl.BindTexture(TextureTarget.Texture2D, target.TextureId);
            return target.TextureId == 0 ? null : new Vector4(0f, 0f, 1f, 1f);
        }

        if (source.Image is not { } image)
        {
            return null;
        }

        GpuObject? texture;
        if (source is Texture painted)
        {
            // The image is read again only once Uploaded is null.
            texture = painted.Uploaded ??= Upload(image);
        }
        else if (!_textures.TryGetValue(image, out texture))
        {
            texture = Upload(image);
            _textures.Add(image, texture);
        }

        device.Gl.BindTexture(TextureTarget.Texture2D, texture.Id);

        // An image's first row is its top one, so the region runs backwards.
        var part = source is Sprite sprite ? sprite.Region : SKRectI.Create(image.Width, image.Height);
        // Dividing by the image's size gives fractions. In an image of 100 by 200, a region with
        // left 10, top 50, width 20 and height 40 has its bottom at 90 and gives (0.1, 0.45, 0.2,
        // -0.2); a whole image gives (0, 1, 1, -1).
        return new Vector4(part.Left, part.Bottom, part.Width, -part.Height)
            / new Vector4(image.Width, image.Height, image.Width, image.Height);
    }

    private GpuObject Upload(SKImage image)
    {
        using var pixels = new SKBitmap(new SKImageInfo(image.Width, image.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        // Skia converts to the bitmap's format here, which has to match the RGBA bytes that Create
        // tells OpenGL to expect.
        image.ReadPixels(pixels.Info, pixels.GetPixels(), pixels.RowBytes, 0, 0, SKImageCachingHint.Disallow);
        var texture = Create(device, image.Width, image.Height, (void*)pixels.GetPixels());
        // These two calls act on the texture that Create has left bound. The filter may ask for
        // mipmaps only now that they exist.
        device.Gl.GenerateMipmap(TextureTarget.Texture2D);
        device.Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)TextureMinFilter.LinearMipmapLinear);
        return texture;
    }
}
