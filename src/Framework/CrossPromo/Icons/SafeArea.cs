using Engine.Hosting;
using Engine.Ui.Elements;

namespace Kestrum.CrossPromo.InteractiveIconsUI;

/// <summary>Fills its parent, less a margin for each edge that the screen's safe area leaves out.</summary>
public sealed class SafeArea : Element
{
    public SafeArea()
    {
        Style.Grow = 1f;
        Style.Shrinks = true;
        LayoutChanged += KeepInside;
    }

    private void KeepInside()
    {
        CatchesPointer = false;
        if (Document.Alive() is not { PixelsPerUnit: var pixels })
        {
            return;
        }

        var safe = Screen.SafeArea;
        Style.MarginLeft = safe.X / pixels;
        Style.MarginTop = (Screen.Height - safe.Max.Y) / pixels;
        Style.MarginRight = (Screen.Width - safe.Max.X) / pixels;
        Style.MarginBottom = safe.Y / pixels;
    }
}
