namespace Engine.Conversations;

/// <summary>
/// Draws a button for each answer. Child 0 of the container is the template, which has a <see cref="ChoiceButton"/>; answer i,
/// counted from 1, is child i. Every menu gets new buttons, so nothing done to them outlasts it. Its object is active only
/// while it is open.
/// </summary>
public class ChoiceMenu : Component
{
    /// <summary>None: the menu's own object.</summary>
    public Placement? Container;

    /// <summary>Raised once the buttons are drawn.</summary>
    public BoundEvent Opened = new();

    /// <summary>Raised while the buttons are still there.</summary>
    public BoundEvent Closed = new();

    private readonly List<ChoiceButton> _buttons = [];

    public bool IsOpen { get; private set; }

    /// <summary>The drawn buttons, in the order of the answers.</summary>
    public IReadOnlyList<ChoiceButton> Buttons => _buttons;

    public virtual void ShowResponses(Response[] responses)
    {
        Close();
        var container = Container.Alive() ?? Placement;
        var template = container.Children[0].Owner;
        template.ActiveSelf = false;
        foreach (var response in responses)
        {
            var button = Things.Clone(template.Require<ChoiceButton>(), container);
            _buttons.Add(button);

            // Buttons of a menu that closed in this frame are still children.
            button.Placement.ChildIndex = _buttons.Count;
            button.Name = $"Response {_buttons.Count}";
            button.Show(response);
        }

        IsOpen = true;
        Owner.ActiveSelf = true;
        Opened.Invoke();
    }

    /// <summary>Writes the answers' texts into their buttons again.</summary>
    public void Redraw() => _buttons.ForEach(static button => button.Redraw());

    public void Close()
    {
        if (IsOpen)
        {
            IsOpen = false;
            EngineLog.Guard(Closed.Invoke);
        }

        _buttons.ForEach(static button => Things.Destroy(button.Owner));
        _buttons.Clear();
        Owner.ActiveSelf = false;
    }

    internal bool Shows(Response[] responses) => _buttons.Select(static button => button.Response).SequenceEqual(responses);
}
