using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine.Text;

/// <summary>
/// Placed glyphs as Skia keeps them, in a holder that is filled again and again. Skia's own wrapper is a new object for every text,
/// which would make a ticking clock leave garbage.
/// </summary>
internal sealed class GlyphBlob : IDisposable
{
    private const string Skia = "libSkiaSharp";

    private nint _blob;

    ~GlyphBlob() => Empty();

    /// <summary>False when the builder had no glyph.</summary>
    public bool TakeFrom(SKTextBlobBuilder builder)
    {
        Empty();
        _blob = sk_textblob_builder_make(builder.Handle);
        return _blob != 0;
    }

    public void Draw(SKCanvas canvas, Vector2 offset, SKPaint paint) =>
        sk_canvas_draw_text_blob(canvas.Handle, _blob, offset.X, offset.Y, paint.Handle);

    public void Dispose()
    {
        Empty();
        GC.SuppressFinalize(this);
    }

    [DllImport(Skia)]
    private static extern nint sk_textblob_builder_make(nint builder);

    [DllImport(Skia)]
    private static extern void sk_canvas_draw_text_blob(nint canvas, nint blob, float x, float y, nint paint);

    [DllImport(Skia)]
    private static extern void sk_textblob_unref(nint blob);

    private void Empty()
    {
        if (_blob != 0)
        {
            sk_textblob_unref(_blob);
            _blob = 0;
        }
    }
}
