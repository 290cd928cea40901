namespace Engine.Ui.Elements;

/// <summary>
/// A box in a <see cref="UiDocument"/>, built by code or from an <see cref="ElementLayout"/>, and no scene object. It lines its
/// children up as its <see cref="Style"/> says.
/// </summary>
public partial class Element
{
    private readonly List<Element> _parts = [];

    public Element()
    {
        Node = new ElementNode(this);
        Style = new ElementStyle(this);
        Content = this;
    }

    public ElementStyle Style { get; }

    /// <summary>The element that holds this one. Inside a control, that is the control's <see cref="Content"/>.</summary>
    public Element? Parent { get; private set; }

    /// <summary>Where <see cref="Add"/> puts children: the element itself, or the body of a fold-out or scroll view.</summary>
    public Element Content { get; private protected set; }

    public IReadOnlyList<Element> Children => Content._parts;

    /// <summary>None while the element is in no enabled document.</summary>
    public UiDocument? Document { get; private set; }

    internal ElementNode Node { get; }

    /// <summary>What it holds directly, a control's own pieces included.</summary>
    internal List<Element> Parts => _parts;

    /// <summary>Appends the child, which leaves its former parent, and returns it.</summary>
    /// <exception cref="ArgumentException">The child is this element or holds it.</exception>
    public T Add<T>(T child) where T : Element => Insert(int.MaxValue, child);

    /// <summary>As <see cref="Add"/>, before the child at an index.</summary>
    public T Insert<T>(int index, T child) where T : Element
    {
        if (Content.IsWithin(child))
        {
            throw new ArgumentException("An element can't be put inside itself.", nameof(child));
        }

        child.RemoveFromParent();
        child.Parent = Content;
        Content._parts.Insert(Math.Min(index, Content._parts.Count), child);
        child.Enter(Document);
        child.Restyle();
        return child;
    }

    public void RemoveFromParent()
    {
        if (Parent is { } parent)
        {
            parent._parts.Remove(this);
            parent.Node.InvalidateChildren();
            Parent = null;
            Enter(null);
        }
    }

    /// <summary>Removes all children.</summary>
    public void Clear()
    {
        while (Children is [.., var last])
        {
            last.RemoveFromParent();
        }
    }

    /// <summary>Whether this is the other element or lies inside it.</summary>
    public bool IsWithin(Element other) => this == other || Parent?.IsWithin(other) == true;

    /// <summary>This element and all below it, parents first, the pieces of controls included.</summary>
    public IEnumerable<Element> Walk()
    {
        var waiting = new Stack<Element>([this]);
        while (waiting.TryPop(out var element))
        {
            yield return element;
            for (var i = element._parts.Count - 1; i >= 0; i--)
            {
                waiting.Push(element._parts[i]);
            }
        }
    }

    /// <summary>Those of <see cref="Walk"/> that have the type, and the name and class where given.</summary>
    public IEnumerable<T> FindAll<T>(string? name = null, string? withClass = null) where T : Element =>
        Walk().OfType<T>().Where(element => (name is null || element.Name == name) && (withClass is null || element.HasClass(withClass)));

    public T? Find<T>(string? name = null, string? withClass = null) where T : Element => FindAll<T>(name, withClass).FirstOrDefault();

    /// <summary>This element or its nearest ancestor of a type.</summary>
    public T? Nearest<T>() where T : Element => this as T ?? Parent?.Nearest<T>();

    /// <summary>Moves the branch into a document, or out of its own.</summary>
    internal void Enter(UiDocument? document)
    {
        if (Document == document)
        {
            return;
        }

        Document?.Scheduler.Remove(this);
        Document = document;
        if (document is null)
        {
            _states &= ElementState.Disabled | ElementState.Checked;
            OnLeftDocument();
        }
        else if (_scheduled is { Count: > 0 })
        {
            document.Scheduler.Add(this);
        }

        foreach (var part in _parts)
        {
            part.Enter(document);
        }
    }

    /// <summary>Frees what the element holds for drawing. It can be shown again afterwards.</summary>
    private protected virtual void OnLeftDocument()
    {
    }
}
