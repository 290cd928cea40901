using Engine.Inputs;
using Engine.Ui.Elements.Routing;

namespace Engine.Ui.Elements;

// Pointer, keys, timed work, and what becomes of their exceptions.
public partial class Element
{
    private Action? _clicked;
    private List<ScheduledAction>? _scheduled;

    /// <summary>The pointer went down and up on this element, or on a part that takes no clicks. Listening makes it catch.</summary>
    public event Action? Clicked
    {
        add
        {
            _clicked += value;
            CatchesPointer = true;
        }

        remove => _clicked -= value;
    }

    /// <summary>A listener or scheduled action in this branch has thrown, which is logged. Only the nearest listener is told.</summary>
    public event Action<Exception>? Failed;

    /// <summary>Controls do; boxes and labels leave the pointer to what lies behind them unless this is set.</summary>
    public bool CatchesPointer { get; set; }

    /// <summary>Whether Tab stops here.</summary>
    public bool Focusable { get; set; }

    internal virtual bool TakesClicks => _clicked is not null;

    internal List<ScheduledAction>? Scheduled => _scheduled;

    /// <summary>The element that takes the pointer at a pixel, counted from the bottom left; none where the scene's UI does.</summary>
    public static Element? At(Vector2 pixel) => (Interaction.Pointer.TopNodeAt(pixel) as ElementNode)?.Element;

    /// <summary>Does what a click does, unless the element is disabled.</summary>
    public void Click()
    {
        if (IsEnabledInTree)
        {
            Guard(OnClick);
        }
    }

    /// <summary>Makes this the element that keys go to.</summary>
    public void Focus() => Session.State<ElementKeys>().Focus(this, byKeyboard: true);

    /// <summary>Runs the action in the document's next pass, or as the answer is told: in real time, and only inside a document.</summary>
    public ScheduledAction Schedule(Action action)
    {
        var scheduled = new ScheduledAction(action);
        (_scheduled ??= []).Add(scheduled);
        Document?.Scheduler.Add(this);
        return scheduled;
    }

    /// <summary>False when the action has thrown.</summary>
    internal bool Guard(Action action)
    {
        try
        {
            action();
            return true;
        }
        catch (Exception failure)
        {
            Fail(failure);
            return false;
        }
    }

    internal void Fail(Exception failure)
    {
        EngineLog.Exception(failure);
        var listener = this;
        while (listener is not null && listener.Failed is null)
        {
            listener = listener.Parent;
        }

        listener?.Failed?.Invoke(failure);
    }

    /// <summary>Offered from the element hit outwards. The first to answer yes gets all that the pointer does until it is let go.</summary>
    internal virtual bool TakesPress(Vector2 pixel) => false;

    /// <summary>Offered likewise once the pointer has moved a little. Taking it ends the chance of a click.</summary>
    internal virtual bool TakesDrag(Vector2 pixel) => false;

    internal virtual void OnDrag(Vector2 pixel)
    {
    }

    internal virtual void OnLetGo()
    {
    }

    /// <summary>False passes the turn on outwards.</summary>
    internal virtual bool OnWheel(float notches) => false;

    /// <summary>False passes the key on.</summary>
    internal virtual bool OnKey(Key key) => false;

    internal virtual void OnFocusChanged(bool focused)
    {
    }

    private protected virtual void OnClick() => _clicked?.Invoke();
}
