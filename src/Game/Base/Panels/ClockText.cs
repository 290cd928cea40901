using System.Globalization;

namespace Game.Base.Panels;

public static class ClockText
{
    /// <summary>Writes "01:59:07" and leaves no garbage, for a countdown that ticks while nothing else moves.</summary>
    public static void ShowClock(this Label label, TimeSpan time)
    {
        Span<char> text = stackalloc char[24];
        ((long)time.TotalHours).TryFormat(text, out var hours, "00", CultureInfo.InvariantCulture);
        time.TryFormat(text[hours..], out var rest, @"\:mm\:ss", CultureInfo.InvariantCulture);
        label.Write(text[..(hours + rest)]);
    }
}
