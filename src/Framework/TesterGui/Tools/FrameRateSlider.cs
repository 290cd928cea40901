using Engine.Hosting;
using Engine.Ui.Elements.Controls;

namespace Kestrum.TesterGui;

internal static class FrameRateSlider
{
    private const float Lowest = 5f;
    private const float Highest = 60f;

    /// <summary>The slider that two panels have. It starts at its top, whatever the frame rate is.</summary>
    public static SliderElement AddFrameRateSlider(this IElementFactory factory, Action<int> setFrameRate) =>
        factory.AddSlider("Target Frame Rate", Lowest, Highest, Highest, value =>
        {
            setFrameRate((int)value);
            Core.GetService<TesterGUIService>()?.DisplayStatus(FormattableString.Invariant($"Set target frame rate = {Screen.FrameCap} "));
        });
}
