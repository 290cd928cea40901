/*
 * Answers a GET for any address under members/ with the same freshly drawn coral disc, 96 by 96
 * pixels whatever the rest of the path says.
 */
using Simulation.Backend;
using SkiaSharp;

namespace Simulation.Accounts;

/// <summary>The member's profile picture, in whatever size is asked for: a disc.</summary>
internal sealed class PictureRoutes : IBackendRoutes
{
    private const int Side = 96;

    public void MapOnto(LocalBackend backend) => backend.Map("members", "GET https://accounts.marvane.invalid/members/*", async context =>
    {
        using var surface = SKSurface.Create(new SKImageInfo(Side, Side));
        using var paint = new SKPaint { Color = SKColors.Coral, IsAntialias = true };
        surface.Canvas.DrawCircle(Side / 2f, Side / 2f, Side / 2f, paint);
        using var image = surface.Snapshot();
        // Encode without arguments gives PNG, which the content type below has to match.
        using var png = image.Encode();
        context.Response.ContentType = "image/png";
        await context.Response.Body.WriteAsync(png.ToArray());
    });
}
