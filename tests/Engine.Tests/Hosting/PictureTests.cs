/*
 * Draws pictures through GL and Skia and checks their pixels, draw calls, allocations, freed
 * textures and place in the window. Step advances the game without drawing, while Screenshot and
 * DrawStill draw, and the first picture brings the device into being. Tests that draw register
 * their callbacks before they ask for a picture.
 */
using Engine.Hosting;
using Engine.Runtime;
using Engine.Testing;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Engine.Tests.Hosting;

public sealed class PictureTests
{
    /// <summary>
    /// Looked up at each use, because a new session starts without a device.
    /// </summary>
    private static GraphicsDevice Device => GraphicsDevice.Current ?? throw new InvalidOperationException("No device in the draw step.");

    [Theory]
    [InlineData(450, 975)]
    [InlineData(300, 500)]
    public void Raw_GL_and_Skia_draw_into_one_picture_in_session_after_session(int width, int height)
    {
        using var game = GameHarness.Start(new() { Window = (width, height) });
        using var paint = new SKPaint { Color = SKColors.Red };
        // Registered before the world but drawn after it: DrawOrder decides, and so the red square
        // covers the blue at (10, 10).
        FrameLoop.Register(FrameStep.Draw, () => Device.Canvas.DrawRect(0, 0, 50, 50, paint), DrawOrder.Ui);
        FrameLoop.Register(FrameStep.Draw, FillUpperHalfWithBlue, DrawOrder.World);
        game.Step(3);
        Assert.Null(GraphicsDevice.Current);

        using var picture = game.Screenshot();

        Assert.Equal((width, height), (picture.Width, picture.Height));
        Assert.Equal(SKColors.Red, picture.GetPixel(10, 10));
        Assert.Equal(SKColors.Blue, picture.GetPixel(100, 10));
        Assert.Equal(new SKColor(Screen.PageColour.ToArgb()), picture.GetPixel(10, height - 10));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Skias_draw_calls_are_counted_and_an_empty_frame_allocates_nothing()
    {
        using var game = GameHarness.Start();
        // The first measurement is thrown away, since it also pays for creating the device and
        // other things done once.
        game.AllocatedPerFrame(draw: true);
        Assert.Equal(0, game.AllocatedPerFrame(draw: true));
        Assert.Equal(0, Device.DrawCalls);

        using var paint = new SKPaint { Color = SKColors.Red, IsAntialias = true };
        FrameLoop.Register(FrameStep.Draw, () => Device.Canvas.DrawCircle(50, 50, 20, paint), DrawOrder.Ui);
        game.Loop.DrawStill();

        Assert.Equal(1, Device.DrawCalls);
    }

    [Fact]
    public void A_collected_owner_frees_its_GL_object_before_the_next_picture()
    {
        using var game = GameHarness.Start();
        var device = game.Loop.DrawStill();
        var texture = MakeUnheldTexture(device);
        Assert.True(device.Gl.IsTexture(texture));

        GC.Collect();
        GC.WaitForPendingFinalizers();
        // A finalizer runs on a thread without the GL context, so the deletion waits for the next
        // picture.
        game.Loop.DrawStill();

        Assert.False(device.Gl.IsTexture(texture));
    }

    /// <summary>
    /// In 1920 by 1080 the picture keeps the height and gets a width of 1080 * 3 / 4 = 810, which
    /// leaves (1920 - 810) / 2 = 555 on each side. In 300 by 1000 the height stops at 300 * 7 / 3 =
    /// 700.
    /// </summary>
    [Theory]
    [InlineData(450, 975, 450, 975, 0, 0)]
    [InlineData(1920, 1080, 810, 1080, 555, 0)]
    [InlineData(300, 1000, 300, 700, 0, 150)]
    public void The_picture_stays_portrait_and_centred(int windowWidth, int windowHeight, int width, int height, int x, int y)
    {
        using var game = GameHarness.Start(new() { Window = (200, 400) });
        // Settles the starting size, so that the resize alone is counted.
        game.Screenshot().Dispose();
        var changes = 0;
        Screen.Changed += () => changes++;

        game.Resize(windowWidth, windowHeight);
        using var picture = game.Screenshot();

        Assert.Equal((width, height, (x, y), 1), (picture.Width, picture.Height, Screen.Origin, changes));
        Assert.Equal(new Engine.Numerics.Rect(0, 0, width, height), Screen.SafeArea);
    }

    /// <summary>
    /// Inlining could keep the owner reachable from the test's own stack frame, and the collection
    /// would miss it.
    /// </summary>
    [System.Runtime.CompilerServices.MethodImpl(System.Runtime.CompilerServices.MethodImplOptions.NoInlining)]
    private static uint MakeUnheldTexture(GraphicsDevice device)
    {
        var texture = device.Own(GpuKind.Texture, device.Gl.GenTexture());
        // GL takes a generated name for a texture only once it has been bound; without this,
        // IsTexture would be false from the start.
        device.Gl.BindTexture(TextureTarget.Texture2D, texture.Id);
        return texture.Id;
    }

    private static void FillUpperHalfWithBlue()
    {
        Device.BeginGl();
        Device.Gl.Enable(EnableCap.ScissorTest);
        // GL counts y from the bottom, so the upper half begins at Height / 2. The box reaches
        // beyond the top, where there is nothing to fill, and Clear heeds it.
        Device.Gl.Scissor(0, Device.Height / 2, (uint)Device.Width, (uint)Device.Height);
        Device.Gl.ClearColor(0f, 0f, 1f, 1f);
        Device.Gl.Clear(ClearBufferMask.ColorBufferBit);
        Device.EndGl();
    }
}
