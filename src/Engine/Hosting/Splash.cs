using Silk.NET.OpenGL;
using SkiaSharp;

namespace Engine.Hosting;

/// <summary>
/// The picture that a window shows from its first moment until the first scene is up: "scenes/NAME/splash.jpg", if that scene has
/// one. It goes round the asset library and Skia's shaders, whose starts are most of what it is there to bridge.
/// </summary>
internal static class Splash
{
    /// <summary>On a thread of its own, beside the graphics driver's start. None when there is no such picture.</summary>
    public static Task<SKBitmap?> DecodeAsync(GameSetup setup) =>
        Task.Factory.StartNew(() => Decode(setup), CancellationToken.None, TaskCreationOptions.LongRunning, TaskScheduler.Default);

    /// <summary>Into the window's back buffer, cut at the sides so that it fills the screen's height.</summary>
    public static unsafe void Draw(GraphicsDevice device, SKBitmap picture)
    {
        var gl = device.Gl;
        device.BeginGl();
        var (texture, source) = (gl.GenTexture(), gl.GenFramebuffer());
        gl.BindTexture(TextureTarget.Texture2D, texture);
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)picture.Width, (uint)picture.Height, 0,
            PixelFormat.Rgba, PixelType.UnsignedByte, (void*)picture.GetPixels());
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, source);
        gl.FramebufferTexture2D(FramebufferTarget.ReadFramebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, texture, 0);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, 0);

        // The picture's rows run from the top, the window's from the bottom.
        var cut = Math.Max(0, picture.Width - (picture.Height * Screen.Width / Screen.Height)) / 2;
        var (x, y) = Screen.Origin;
        gl.BlitFramebuffer(cut, picture.Height, picture.Width - cut, 0, x, y, x + Screen.Width, y + Screen.Height,
            ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Linear);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        gl.DeleteFramebuffer(source);
        gl.DeleteTexture(texture);
        device.EndGl();
    }

    private static SKBitmap? Decode(GameSetup setup)
    {
        if (setup is not { DataFolder: { } folder, Scene: { } scene })
        {
            return null;
        }

        using var codec = SKCodec.Create(Path.Combine(folder, "scenes", scene, "splash.jpg"));
        return codec is null ? null : SKBitmap.Decode(codec, codec.Info.WithColorType(SKColorType.Rgba8888));
    }
}
