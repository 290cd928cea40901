using Engine.Ui.Elements;
using Engine.Ui.Elements.Controls;

namespace Kestrum.TesterGui;

/// <inheritdoc cref="IElementFactory"/>
public partial class ElementFactory : IElementFactory
{
    // The service holds this for good, and so must not hold the factory with all its elements.
    private readonly HideListener _hideListener = new();

    public ElementFactory()
        : this(new Element(), parent: null)
    {
    }

    /// <param name="name">What <see cref="LogResult"/> tags its lines with.</param>
    public ElementFactory(string name)
        : this() => LabelText = name;

    public ElementFactory(Element content, IElementFactory? parent)
    {
        Content = content;
        ParentFactory = parent;
        Core.GetService<ITesterGUIService>()?.Hidden += _hideListener.OnHidden;
    }

    public virtual string Text
    {
        get => Content switch
        {
            FoldoutElement foldout => foldout.Text,
            ButtonElement button => button.Text,
            ToggleElement toggle => toggle.Label,
            _ => "",
        };
        set
        {
            Foldout?.Text = value;
            (Content as ButtonElement)?.Text = value;
            (Content as ToggleElement)?.Label = value;
        }
    }

    public Element Content { get; }

    public bool IsExpanded { get => Foldout?.Value == true; set => Foldout?.Value = value; }

    public bool IsBranchExpanded => IsExpanded && ParentFactory?.IsBranchExpanded != false;

    public Action? Destroyed { get => _hideListener.Destroyed; set => _hideListener.Destroyed = value; }

    public IElementFactory? ParentFactory { get; }

    public FoldoutElement? Foldout => Content as FoldoutElement;

    private protected string LabelText { get; init; } = "";

    private protected Element? LogTarget { get; init; }

    public static implicit operator Element(ElementFactory factory) => factory.Content;

    public void Clear() => Content.Clear();

    public void Add(Element element) => Content.Add(element);

    public void Add(IElementFactory factory) => Add(factory.Content);

    public void LogResult(string message)
    {
        LogTarget?.Add(GetLabel(message));
        EngineLog.Info($"[{LabelText}] {message}");
    }

    public IElementFactory GetSubFactory(string name) => GetFactory(GetSubFoldout(name));

    public IElementFactory GetFactory(Element element) => new ElementFactory(element, this);

    public IElementFactory GetRow(string name) => new RowFactory(name, this);

    /// <summary>The closed fold-out of a whole panel.</summary>
    public static FoldoutElement GetToolFoldout(string name) => new(name) { Class = UIStyles.toolbarFoldout };

    private sealed class HideListener
    {
        public Action? Destroyed { get; set; }

        public void OnHidden() => Destroyed?.Invoke();
    }
}

/// <summary>The factory of one panel.</summary>
public sealed class FoldoutFactory : ElementFactory
{
    public FoldoutFactory(ITesterGUIFoldout panel)
        : base(GetToolFoldout(panel.Name), parent: null)
    {
        LabelText = panel.Name;
        LogTarget = Content;
    }
}

/// <summary>Puts its widgets side by side, behind its name.</summary>
public sealed class RowFactory : ElementFactory
{
    private readonly LabelElement _label;

    public RowFactory(string name, IElementFactory? parent)
        : base(new Element { Class = UIStyles.rowClass, Style = { Direction = FlexDirection.Row } }, parent as ElementFactory)
    {
        _label = this.AddLabel("");
        Text = name;
    }

    public override string Text
    {
        get => _label.Text;
        set
        {
            _label.Text = value;
            _label.Style.Displayed = _label.Text is not "";
        }
    }
}
