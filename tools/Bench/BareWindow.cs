/*
 * Draws one simple picture with Skia straight into an offscreen window and prints what that costs,
 * as a baseline for the game's own times. The local Frame serves both the first picture and the
 * optional series of frames. Course starts this in a separate process and parses the printed
 * lines, so they must stay in the form that Measure.Parse reads.
 */
using System.Diagnostics;
using Engine.Hosting;
using Engine.Testing;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Bench;

/// <summary>
/// The yardstick: the game's window, GL and Skia with one rounded box on a plain ground, and nothing of the engine running.
/// </summary>
internal static class BareWindow
{
    public const string Option = "--bare-window";
    public const string FirstPicture = "first_picture";

    public static void Show(bool measureFrames)
    {
        // Disposal runs in reverse order, so the Skia objects go while the window they draw to
        // still exists.
        using var window = new GameWindow("Bare window", size: null, offscreen: true);
        using var gl = GL.GetApi(GameWindow.FindGlFunction);
        // Names that begin with egl are answered with 0, so Skia finds no such functions. All
        // others use the same lookup as GL.
        using var functions =
            GRGlInterface.CreateOpenGl(name => name.StartsWith("egl", StringComparison.Ordinal) ? 0 : GameWindow.FindGlFunction(name));
        using var skia = GRContext.CreateGl(functions);
        var (width, height) = window.PixelSize;
        // Framebuffer 0 is the window's own. GL counts its rows from the bottom, hence the
        // BottomLeft origin below.
        using var target = new GRBackendRenderTarget(width, height, 0, 0, new GRGlFramebufferInfo(0, (uint)InternalFormat.Rgba8));
        using var surface = SKSurface.Create(skia, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
        using var paint = new SKPaint { Color = SKColors.Coral, IsAntialias = true };

        Frame();
        Console.WriteLine(Measure.SinceProcessStart(FirstPicture));
        foreach (var measure in measureFrames ? Measure.OfFrames("bare", Frame) : [])
        {
            Console.WriteLine(measure);
        }

        (double Seconds, int Draws) Frame()
        {
            var began = Stopwatch.GetTimestamp();
            surface.Canvas.Clear(SKColors.DarkSlateGray);
            surface.Canvas.DrawRoundRect(20, 20, width - 40, 80, 16, 16, paint);
            skia.Flush();
            // Flush only hands the work over. Finish waits until it is done, so the cost includes
            // the drawing, while Swap comes after the clock is read and stays out of it.
            gl.Finish();
            var cost = Stopwatch.GetElapsedTime(began).TotalSeconds;
            window.Swap();
            return (cost, Draws: 1);
        }
    }
}
