/*
 * Follows one pointer from press to release. Take first brings Hovered up to date, since the other
 * steps read it. A press then finds either a holder, which gets the drags, or a clickable element,
 * which is clicked if the release comes over it again. Moving far enough can still turn a possible
 * click into a drag.
 */
using Engine.Hosting;
using Engine.Inputs;

namespace Engine.Ui.Elements.Routing;

/// <summary>
/// Turns the mouse, or the first finger, into presses, clicks, drags, hovering and wheel turns on elements. It works whether or not
/// the scene UI's router is on.
/// </summary>
internal sealed class ElementPointer(ElementKeys keys)
{
    /// <summary>
    /// Times the screen's density this gives pixels: at 160 dots per inch, a drag starts 8 pixels
    /// from the press.
    /// </summary>
    private const float DragInches = 0.05f;

    private Vector2 _pressPosition;
    /// <summary>
    /// What lay under the pointer at the press, and where the search for a drag's taker starts;
    /// null while nothing is pressed.
    /// </summary>
    private Element? _pressHit;
    private Element? _clickable;
    private Element? _holder;

    public Element? Hovered { get; private set; }

    public void Take(in InputEvent happened)
    {
        var position = happened.Position;
        Hover(Element.At(position));
        switch (happened.Kind)
        {
            case InputKind.Wheel:
                Turn(happened.Wheel.Y);
                break;
            case InputKind.PointerDown:
                Press(position);
                break;
            case InputKind.PointerMove:
                Move(position);
                break;
            default:
                // Whatever is neither wheel, press, move nor release ends the press without a
                // click.
                Release(mayClick: happened.Kind == InputKind.PointerUp);
                break;
        }
    }

    /// <summary>Lets go of everything, for when the last document has closed.</summary>
    public void Reset()
    {
        Release(mayClick: false);
        Hover(null);
    }

    private static Element? Outwards(Element? element, Func<Element, bool> fits)
    {
        while (element is not null && !fits(element))
        {
            element = element.Parent;
        }

        return element;
    }

    private static Element? ClickableAt(Element? hit) => Outwards(hit, static element => element.TakesClicks);

    /// <summary>
    /// The test does the work here: each element outwards is offered the turn until one answers
    /// true.
    /// </summary>
    private void Turn(float notches) => Outwards(Hovered, element => element.OnWheel(notches));

    private void Press(Vector2 position)
    {
        _pressPosition = position;
        _pressHit = Hovered;
        // With no focusable element around the press this passes null, which clears the focus.
        keys.Focus(Outwards(_pressHit, static element => element is { Focusable: true, IsEnabledInTree: true }), byKeyboard: false);
        _holder = Outwards(_pressHit, element => element.IsEnabledInTree && element.TakesPress(position));
        _clickable = _holder is null ? ClickableAt(_pressHit) : null;
        _clickable?.SetState(ElementState.Active, _clickable.IsEnabledInTree);
    }

    private void Move(Vector2 position)
    {
        if (_holder is null && _pressHit is not null && Vector2.Distance(position, _pressPosition) >= DragInches * Screen.Dpi)
        {
            OfferDrag(position);
        }

        // A holder that has left its document in the meantime gets no more drags.
        if (_holder is { Document: not null })
        {
            _holder.OnDrag(position);
        }
    }

    private void OfferDrag(Vector2 position)
    {
        _holder = Outwards(_pressHit, element => element.TakesDrag(position));
        if (_holder is not null)
        {
            // Once a drag is taken, the release must no longer click.
            _clickable?.SetState(ElementState.Active, false);
            _clickable = null;
        }
    }

    private void Release(bool mayClick)
    {
        // Kept aside because the fields are cleared before Click runs, so its handler meets no
        // half-finished press.
        var clicked = _clickable;
        _holder?.OnLetGo();
        _holder = _pressHit = _clickable = null;
        clicked?.SetState(ElementState.Active, false);
        // Compares the clickable elements, not the hits: pressing a button's label and releasing
        // over its icon still clicks the button.
        if (mayClick && clicked is { Document: not null } && clicked == ClickableAt(Hovered))
        {
            clicked.Click();
        }
    }

    private void Hover(Element? hit)
    {
        // Stops at the first element that also holds the new hit. Going from C in B in A to D in
        // A, C and B lose the state and A keeps it.
        for (var left = Hovered; left is not null && hit?.IsWithin(left) != true; left = left.Parent)
        {
            left.SetState(ElementState.Hover, false);
        }

        Hovered = hit;
        // Set anew on each event, so an element disabled under the pointer loses the state at the
        // next one.
        for (var entered = hit; entered is not null; entered = entered.Parent)
        {
            entered.SetState(ElementState.Hover, entered.IsEnabledInTree);
        }
    }
}
