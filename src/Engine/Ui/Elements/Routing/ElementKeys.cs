/*
 * Holds the focus and spends the frame's input events in two passes of the input step.
 * RoutePointer runs first: it drops a focus that can no longer be used, gives pointer events to
 * ElementPointer, which calls back into Focus on a press, and notes whether a text entry is open.
 * RouteKeys runs later and relies on that note to decide which keys may reach the elements.
 */
using Engine.Inputs;
using Engine.Ui.Elements.Controls;

namespace Engine.Ui.Elements.Routing;

/// <summary>
/// The focus among elements, and the frame's input for the enabled documents. Tab, Up and Down move the focus, Enter and Space click,
/// and the keys that nobody takes scroll what lies around the focus or under the pointer.
/// </summary>
internal sealed class ElementKeys
{
    // Around the routing of the scene's pointer (100) and of typing (101).
    private const int BeforeScene = 99;
    private const int AfterTyping = 102;

    private readonly ElementPointer _pointer;
    /// <summary>
    /// Whether keys set the current focus. It decides if Up and Down move the focus, and where
    /// unclaimed keys scroll.
    /// </summary>
    private bool _byKeyboard;
    private bool _wasTyping;

    public ElementKeys()
    {
        _pointer = new ElementPointer(this);
        Session.State<InputState>();
        FrameLoop.Register(FrameStep.Input, RoutePointer, BeforeScene);
        FrameLoop.Register(FrameStep.Input, RouteKeys, AfterTyping);
    }

    public List<UiDocument> Documents { get; } = [];

    public Element? Focused { get; private set; }

    /// <summary>The focus is marked only while keys move it, and in a text field.</summary>
    public void Focus(Element? element, bool byKeyboard)
    {
        // Focused changes before the callbacks run, so a handler that asks for it sees the new
        // element.
        var former = Focused;
        Focused = element;
        _byKeyboard = byKeyboard && element is not null;
        if (former != element)
        {
            former?.SetState(ElementState.Focus, false);
            former?.OnFocusChanged(false);
            element?.OnFocusChanged(true);
        }

        // This runs for an unchanged focus too: a button reached by Tab and then clicked keeps the
        // focus but loses the mark.
        element?.SetState(ElementState.Focus, byKeyboard || element is TextInputElement);
        if (byKeyboard)
        {
            element?.Parent?.Nearest<ScrollViewElement>()?.ScrollTo(element);
        }
    }

    private void RoutePointer()
    {
        if (Focused is { IsDisplayedInTree: false } or { IsEnabledInTree: false })
        {
            Focus(null, byKeyboard: false);
        }

        if (Documents.Count == 0)
        {
            _pointer.Reset();
            return;
        }

        foreach (var happened in Input.Events)
        {
            if (happened is { Kind: <= InputKind.Wheel, Finger: 0 })
            {
                _pointer.Take(happened);
            }
        }

        // Sampled before the typing step, so a key that ends the entry there is still held back
        // from RouteKeys.
        _wasTyping = Input.TextEntry is not null;
    }

    private void RouteKeys()
    {
        foreach (var happened in Input.Events)
        {
            // The last listed document that takes keys gets them. It is looked up for each event,
            // since an earlier key may have changed the list.
            if (happened.Kind == InputKind.KeyDown && (!_wasTyping || happened.Key == Key.Tab)
                && Documents.FindLast(static document => document.Settings.TakesKeys)?.Root is { } root)
            {
                Take(root, happened);
            }
        }
    }

    private void Take(Element root, in InputEvent happened)
    {
        var key = happened.Key;
        if (key == Key.Tab)
        {
            MoveFocus(root, happened.Shift ? -1 : 1);
            return;
        }

        if (Focused?.OnKey(key) == true)
        {
            return;
        }

        switch (key)
        {
            // A repeat from a held key fails this guard and falls to the default case, so it can't
            // click again.
            case Key.Enter or Key.Space when !happened.IsRepeat:
                Focused?.Click();
                break;
            case Key.Up or Key.Down when _byKeyboard:
                MoveFocus(root, key == Key.Up ? -1 : 1);
                break;
            default:
                (_byKeyboard ? Focused : _pointer.Hovered)?.Nearest<ScrollerElement>()?.OnKey(key);
                break;
        }
    }

    private void MoveFocus(Element root, int step)
    {
        // While a drop-down menu is the root's last child, the focus moves within it alone.
        var scope = root.Children is [.., DropDownMenu menu] ? menu : root;
        var stops = scope.Walk().Where(element => element is { Focusable: true, IsEnabledInTree: true, IsDisplayedInTree: true }).ToList();
        if (stops.Count > 0)
        {
            // Without a current stop, a step forward starts at -1 and lands on 0; a step back
            // starts at 0 and, with 4 stops, lands on (0 - 1 + 4) % 4 = 3.
            var from = Focused is not null && stops.IndexOf(Focused) is >= 0 and var index ? index : step > 0 ? -1 : 0;
            Focus(stops[(from + step + stops.Count) % stops.Count], byKeyboard: true);
        }
    }
}
