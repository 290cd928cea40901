using Silk.NET.OpenGL;
using SkiaSharp;

namespace Engine.Hosting;

/// <summary>
/// The picture that a window shows from its first moment until the first scene is up: "scenes/NAME/splash.jpg", if that scene has
/// one. It goes round the asset library, whose start is part of what it is there to bridge.
/// </summary>
internal static class Splash
{
    /// <summary>On a thread of its own, beside the graphics driver's start. None when there is no such picture.</summary>
    /// <param name="setup">Names the scene.</param>
    /// <param name="height">The window's, as soon as there is one: a picture of about that size is decoded and shown in half the time.</param>
    public static Task<SKBitmap?> DecodeAsync(GameSetup setup, Task<int> height) => Task.Factory.StartNew(
        () => Decode(setup, height), CancellationToken.None, TaskCreationOptions.LongRunning, TaskScheduler.Default);

    /// <summary>Into the window's back buffer, cut at the sides so that it fills the screen's height.</summary>
    public static void Draw(GraphicsDevice device, SKBitmap picture, (int Width, int Height) size)
    {
        // Through Skia, since a software driver keeps those shaders on disk, but compiles the one for a blit at every start.
        var (x, y, width, height) = Screen.PlaceIn(size.Width, size.Height);
        using var window = new GRBackendRenderTarget(size.Width, size.Height, 0, 0, new GRGlFramebufferInfo(0, (uint)InternalFormat.Rgba8));
        using var surface = SKSurface.Create(device.Skia, window, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
        using var image = SKImage.FromBitmap(picture);
        var cut = Math.Max(0, picture.Width - (picture.Height * width / height)) / 2;
        var middle = new SKRect(cut, 0, picture.Width - cut, picture.Height);
        surface?.Canvas.DrawImage(image, middle, SKRect.Create(x, y, width, height), new SKSamplingOptions(SKFilterMode.Linear));
        device.Skia.Flush();
    }

    private static SKBitmap? Decode(GameSetup setup, Task<int> height)
    {
        if (setup is not { DataFolder: { } folder, Scene: { } scene })
        {
            return null;
        }

        using var codec = SKCodec.Create(Path.Combine(folder, "scenes", scene, "splash.jpg"));
        if (codec is null)
        {
            return null;
        }

        var size = codec.GetScaledDimensions(Math.Min(1f, (float)height.GetAwaiter().GetResult() / codec.Info.Height));
        var picture = SKBitmap.Decode(codec, new SKImageInfo(size.Width, size.Height, SKColorType.Rgba8888, codec.Info.AlphaType));

        // Else the image that is made of it copies every pixel.
        picture?.SetImmutable();
        return picture;
    }
}
