using Engine.Hosting;
using Engine.Inputs;
using Engine.Ui.Widgets;

namespace Engine.Ui.Interaction;

/// <summary>Turns the frame's pointer events into presses, clicks, drags, hovering and wheel turns on scene objects.</summary>
internal sealed class PointerRouting
{
    private const float DragInches = 0.05f;

    private readonly List<PointerEvent> _presses = [];
    private readonly List<SceneObject> _hovered = [];

    public PointerRouting()
    {
        Session.State<InputState>();
        FrameLoop.Register(FrameStep.Input, Route, order: 100);
    }

    public List<PointerRouter> Routers { get; } = [];

    public bool IsOn => Routers.Count == 0 || Routers.Exists(static router => router.IsLive);

    private static void Turn(Vector2 position, Vector2 notches)
    {
        var item = Handlers.Nearest<IWheelHandler>(Pointer.TopAt(position));
        while (item != null && Handlers.On<IWheelHandler>(item)?.OnWheel(notches) != true)
        {
            item = Handlers.Nearest<IWheelHandler>(Handlers.Above(item));
        }
    }

    private static void OfferDrag(PointerEvent press)
    {
        for (var item = press.PressHit; item != null && !press.Dragging; item = Handlers.Above(item))
        {
            if (Handlers.On<IDragHandler>(item) is { } handler && handler.TakesDrag(press))
            {
                press.Dragging = true;
                press.Dragger = handler;
                Handlers.Call(handler, press, static (dragger, it) => dragger.OnDragBegin(it));
            }
        }
    }

    private void Route()
    {
        if (Routers.Count == 0 && Session.State<Canvases>().Layers().Count > 0)
        {
            var router = new SceneObject(nameof(PointerRouter));
            router.Add<PointerRouter>();
            Scenes.KeepAcrossScenes(router);
        }

        foreach (var happened in Input.Events)
        {
            if (IsOn && happened.Kind <= InputKind.Wheel)
            {
                Deliver(happened);
            }
        }

        // A hold always ends, even when its release would find the router off.
        while (!IsOn && _presses is [.., var press])
        {
            Release(press, mayClick: false);
        }
    }

    private void Deliver(in InputEvent happened)
    {
        if (happened.Kind == InputKind.Wheel)
        {
            Turn(happened.Position, happened.Wheel);
            return;
        }

        var hit = Pointer.TopAt(happened.Position);
        if (happened.Finger == 0)
        {
            Hover(hit);
        }

        if (happened.Kind == InputKind.PointerDown)
        {
            var at = happened.Position;
            Press(new PointerEvent { Finger = happened.Finger, Position = at, PressPosition = at, Hit = hit, PressHit = hit });
        }
        else if (PressOf(happened.Finger) is { } press)
        {
            Move(press, happened.Position, hit);
            if (happened.Kind != InputKind.PointerMove)
            {
                Release(press, mayClick: happened.Kind == InputKind.PointerUp);
            }
        }
    }

    private PointerEvent? PressOf(int finger)
    {
        foreach (var press in _presses)
        {
            if (press.Finger == finger)
            {
                return press;
            }
        }

        return null;
    }

    private void Press(PointerEvent press)
    {
        _presses.Add(press);
        var selectable = Handlers.Nearest<ISelectHandler>(press.Hit);
        Focus.Selected = selectable != null && selectable.Get<Control>() is not { IsInteractable: false } ? selectable : null;

        press.Pressed = press.Hit;
        while (press.Pressed is { } item && Handlers.On<IPressHandler>(item) is null && Handlers.On<IClickHandler>(item) is null)
        {
            press.Pressed = Handlers.Above(item);
        }

        Handlers.Tell<IPressHandler, PointerEvent>(press.Pressed, press, static (handler, it) => handler.OnPointerDown(it));
        for (var item = press.Hit; item != null; item = Handlers.Above(item))
        {
            Handlers.Tell<IDragHandler, PointerEvent>(item, press, static (handler, it) => handler.OnDragPossible(it));
        }
    }

    private void Move(PointerEvent press, Vector2 position, SceneObject? hit)
    {
        press.Hit = hit;
        if (position == press.Position)
        {
            return;
        }

        press.Delta = position - press.Position;
        press.Position = position;
        if (!press.Dragging && Vector2.Distance(position, press.PressPosition) >= DragInches * Screen.Dpi)
        {
            OfferDrag(press);
        }

        Handlers.Call(press.Dragger, press, static (dragger, it) => dragger.OnDrag(it));
    }

    private void Release(PointerEvent press, bool mayClick)
    {
        _presses.Remove(press);
        press.ClickAllowed &= mayClick;
        Handlers.Tell<IPressHandler, PointerEvent>(press.Pressed, press, static (handler, it) => handler.OnPointerUp(it));
        var clicked = Handlers.Nearest<IClickHandler>(press.PressHit);
        if (press.ClickAllowed && clicked == Handlers.Nearest<IClickHandler>(press.Hit))
        {
            Handlers.Tell<IClickHandler, PointerEvent>(clicked, press, static (handler, it) => handler.OnPointerClick(it));
        }

        Handlers.Call(press.Dragger, press, static (dragger, it) => dragger.OnDragEnd(it));
        press.Dragging = false;
        press.Dragger = null;
    }

    private void Hover(SceneObject? hit)
    {
        for (var i = _hovered.Count - 1; i >= 0; i--)
        {
            var item = _hovered[i];
            if (hit == null || !hit.Placement.IsWithin(item.Placement))
            {
                _hovered.RemoveAt(i);
                Handlers.Tell<IHoverHandler>(item, static handler => handler.OnPointerLeave());
            }
        }

        for (var item = hit; item != null; item = Handlers.Above(item))
        {
            if (!_hovered.Contains(item))
            {
                _hovered.Add(item);
                Handlers.Tell<IHoverHandler>(item, static handler => handler.OnPointerEnter());
            }
        }
    }
}
