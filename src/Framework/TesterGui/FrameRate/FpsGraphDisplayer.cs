using System.Numerics;
using Engine.Hosting;
using Engine.Numerics;
using Engine.Ui.Immediate;

namespace Kestrum.TesterGui;

/// <summary>The frame-time graph and its two lines of figures, in a rectangle of the screen.</summary>
public sealed partial class FpsGraphDisplayer
{
    private const float averageWeight = 0.1f;
    private const float TextInset = 5f;

    private readonly FPSCounterSettings settings;
    private readonly FrameTimeBuffer buffer;
    private readonly string[] stats = ["", ""];
    private float averageTime;

    public FpsGraphDisplayer(FPSCounterSettings settings, FrameTimeBuffer buffer)
    {
        this.settings = settings;
        this.buffer = buffer;
        SetRect(settings.initialRectNormalized, normalized: true);
    }

    /// <summary>A share of the screen from its left. Start and end may come in either order.</summary>
    public float XStart { get; set => Place(ref field, value); }

    public float XEnd { get; set => Place(ref field, value); }

    /// <summary>A share of the screen from its top.</summary>
    public float YStart { get; set => Place(ref field, value); }

    public float YEnd { get; set => Place(ref field, value); }

    /// <summary>In pixels from the top left.</summary>
    public Rect currentRect { get; private set; }

    public IReadOnlyList<string> Statistics => stats;

    public float Opacity
    {
        get => settings.opacity;
        set
        {
            settings.opacity = value;
            PrepareTexture();
        }
    }

    /// <param name="rect">From the top left.</param>
    /// <param name="normalized">Whether it is in shares of the screen, or else in pixels.</param>
    public void SetRect(Rect rect, bool normalized)
    {
        var unit = normalized ? Vector2.One : Screen.Size;
        XStart = rect.Min.X / unit.X;
        XEnd = rect.Max.X / unit.X;
        YStart = rect.Min.Y / unit.Y;
        YEnd = rect.Max.Y / unit.Y;
    }

    public void RecaluclateRect()
    {
        Vector2 start = new(XStart, YStart), end = new(XEnd, YEnd);
        currentRect = Rect.Between(Vector2.Min(start, end) * Screen.Size, Vector2.Max(start, end) * Screen.Size);
    }

    /// <summary>Only inside the immediate pass.</summary>
    public void Draw()
    {
        // A desktop's window may have changed its size.
        RecaluclateRect();

        // Without a dark ground the figures are lost among the game's own.
        GuiPass.Box(currentRect, Colour.Black.WithAlpha(Opacity));
        GuiPass.Picture(currentRect, texture, pixelated: true);

        var ink = Colour.White.WithAlpha(MathF.Min(1f, Opacity * 1.5f));
        for (var line = 0; line < stats.Length; line++)
        {
            var top = currentRect.Y + TextInset + (line * (settings.fontSize + 3));
            var place = new Rect(currentRect.X + TextInset, top, currentRect.Width, settings.fontSize + 5);
            GuiPass.Label(place, stats[line], settings.fontSize, ink);
        }
    }

    private static string Milliseconds(float seconds) =>
        seconds == 0f ? "NaN" : string.Create(AppInfo.SystemLanguage, $"{MathF.Ceiling(seconds * 1000f)}ms");

    private static string Rate(float seconds) =>
        seconds == 0f ? "NaN" : string.Create(AppInfo.SystemLanguage, $"{MathF.Round(1f / seconds, 1)} FPS");

    private void Place(ref float share, float value)
    {
        share = value;
        RecaluclateRect();
    }

    private void WriteStatistics()
    {
        var last = buffer.GetLastValue();
        averageTime = averageTime == 0f ? last : float.Lerp(averageTime, last, averageWeight);
        var (min, max) = buffer.GetMinMaxFromRange();
        stats[0] = $"Low: {Milliseconds(max)}/{Rate(max)} High: {Milliseconds(min)}/{Rate(min)}";
        stats[1] = $"Current average  {Rate(averageTime)} last time {Milliseconds(last)} ";
    }
}
