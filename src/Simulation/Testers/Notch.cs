using Engine.Hosting;
using Engine.Numerics;
using Engine.Ui.Immediate;

namespace Simulation.Testers;

/// <summary>Cuts a phone's notch and home bar out of the safe area, and draws both, so that one sees what they would hide.</summary>
internal sealed class Notch
{
    // Shares of the screen's height.
    private const float Top = 0.04f;
    private const float Bottom = 0.03f;

    public bool IsShown
    {
        get;
        set
        {
            field = value;
            Screen.CutSafeArea(value ? Top : 0f, value ? Bottom : 0f);
            GuiPass.Drawing -= Draw;
            if (value)
            {
                GuiPass.Drawing += Draw;
            }
        }
    }

    private static void Draw()
    {
        GuiPass.Box(OnScreen(0.32f, 0f, 0.36f, Top), Colour.Black);
        GuiPass.Box(OnScreen(0f, 1f - Bottom, 1f, Bottom), Colour.Black.WithAlpha(0.35f));
        GuiPass.Box(OnScreen(0.33f, 1f - (Bottom / 2f), 0.34f, 0.005f), Colour.White);
    }

    private static Rect OnScreen(float x, float y, float width, float height) =>
        new(x * Screen.Width, y * Screen.Height, width * Screen.Width, height * Screen.Height);
}
