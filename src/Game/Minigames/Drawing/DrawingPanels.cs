/*
 * Holds the panel id of the drawing area's canvas.
 */
using Game.Base.Panels;

namespace Game.Minigames.Drawing;

[PanelIds]
public static class DrawingPanels
{
    public const string DrawingArea = "drawingArea_canvas";
}
