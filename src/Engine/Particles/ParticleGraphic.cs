/*
 * Draws the particles of UI emitters, whose positions are in canvas units from the screen's bottom
 * left. An emitter lists itself with the graphic on its own object when it is enabled; while it
 * has an attractor, it also calls ShowOnTop in its late frame, which lists it with the graphic of
 * the session's sheet. Both graphics run the same Paint, and the attractor decides which of the
 * two draws, so an emitter that is in both lists is painted once.
 */
using Engine.Rendering;
using Engine.Ui;
using Engine.Ui.Painting;
using SkiaSharp;

namespace Engine.Particles;

/// <summary>Paints UI particles: free ones at their emitter's place in the UI, attracted ones on one sheet over everything.</summary>
internal sealed class ParticleGraphic : Graphic
{
    /// <summary>Over the panels, under the covers that hide a change of scene.</summary>
    private const int SheetOrder = 29000;

    private bool _isSheet;

    public ParticleGraphic() => CatchesPointer = false;

    public List<ParticleEmitter> Emitters { get; } = [];

    public override float Overhang => Canvas.ReferenceSize.Y;

    /// <summary>Without particles it is as good as clear.</summary>
    protected override PaintedLook? Look => Emitters.Exists(static emitter => emitter.Count > 0) ? null : default(PaintedLook);

    public static void ShowOnTop(ParticleEmitter emitter)
    {
        var emitters = Session.State<Sheet>().Graphic.Emitters;
        // The sheet outlives scenes and a disabled emitter doesn't leave its list, but disabling
        // clears it, so it no longer counts as playing and is dropped here.
        emitters.RemoveAll(static other => !other.IsPlaying);
        if (!emitters.Contains(emitter))
        {
            emitters.Add(emitter);
        }
    }

    protected internal override void Paint(SKCanvas canvas, Vector2 size, float opacity)
    {
        foreach (var emitter in Emitters)
        {
            // The comparison treats a destroyed attractor as null, so the emitter's own graphic
            // takes its particles back.
            if (emitter.Count > 0 && (emitter.Attractor != null) == _isSheet)
            {
                Paint(canvas, emitter, opacity);
            }
        }
    }

    private void Paint(SKCanvas canvas, ParticleEmitter emitter, float opacity)
    {
        var brush = Session.State<Brush>();
        var scale = emitter.PixelsPerUnit;
        var box = Rect.Box;
        foreach (ref readonly var particle in emitter.Particles)
        {
            var place = Rect.PointFromScreen(particle.Position.AsVector2() * scale);
            var half = emitter.SizeOf(particle) / 2f;
            var colour = emitter.ColourOf(particle) * new Colour(1f, 1f, 1f, opacity);
            canvas.Save();
            // The canvas runs down from the box's top left, the UI runs up: in a box from (-50,
            // -20) to (50, 20), the place (0, 15) becomes (50, 5). Moving before turning makes
            // each particle roll about its own centre.
            canvas.Translate(place.X - box.X, box.Max.Y - place.Y);
            canvas.RotateDegrees(particle.Roll);
            if (emitter.Sprite.Alive() is { } sprite)
            {
                // The longer side gets the particle's size and the other keeps the proportions:
                // with a half of 8, a 64 by 32 sprite reaches 8 by 4.
                var reach = sprite.Size * (half / Math.Max(sprite.Size.X, sprite.Size.Y));
                canvas.DrawImage(
                    sprite.Image, sprite.Region, new SKRect(-reach.X, -reach.Y, reach.X, reach.Y), Brush.Smooth, brush.Tinting(colour));
            }
            else
            {
                var radius = emitter.Shape == SoftShape.Square ? 0f : half;
                canvas.DrawRoundRect(new SKRect(-half, -half, half, half), radius, radius, brush.Solid(colour));
            }

            canvas.Restore();
        }
    }

    private sealed class Sheet
    {
        public Sheet()
        {
            var sheet = new SceneObject("Flying particles");
            Scenes.KeepAcrossScenes(sheet);
            sheet.Add<Canvas>().SortOrder = SheetOrder;
            Graphic = sheet.Add<ParticleGraphic>();
            Graphic._isSheet = true;
        }

        public ParticleGraphic Graphic { get; }
    }
}
