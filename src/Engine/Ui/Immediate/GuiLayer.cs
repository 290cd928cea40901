using Engine.Ui.Elements;

namespace Engine.Ui.Immediate;

/// <summary>The elements of one listener of the immediate pass, in the order of its calls.</summary>
internal sealed class GuiLayer(Action draw) : Element
{
    private int _used;

    public Action Draw => draw;

    public void Run()
    {
        _used = 0;
        EngineLog.Guard(draw);
        while (Children.Count > _used)
        {
            Children[^1].RemoveFromParent();
        }
    }

    /// <summary>The element that the call at this point had in the last frame, or a new one if that was of another kind.</summary>
    public T Next<T>(Rect place, Func<T> make) where T : Element
    {
        if (_used == Children.Count || Children[_used].GetType() != typeof(T))
        {
            Insert(_used, make()).Style.IsAbsolute = true;
        }

        var element = (T)Children[_used++];
        element.Style.Left = place.X;
        element.Style.Top = place.Y;
        element.Style.Width = place.Width;
        element.Style.Height = place.Height;
        return element;
    }
}
