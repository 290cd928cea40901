namespace Kestrum.TesterGui;

/// <summary>
/// Shows one kind of component in the inspector. It needs a <see cref="ComponentFoldoutAttribute"/> and a constructor without arguments.
/// </summary>
public interface IComponentFoldout
{
    void FillComponent(IElementFactory factory, Component component);
}

/// <summary>Names the type that a panel shows: exactly that one, none derived from it.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class ComponentFoldoutAttribute(Type? type, bool overridable = false) : Attribute
{
    public Type? Type => type;

    /// <summary>The panel gives way to any other for the same type.</summary>
    public bool Overridable => overridable;
}
