namespace Kestrum.TesterGui;

/// <summary>The same tree as its base, with each component shown by the <see cref="IComponentFoldout"/> of its type.</summary>
[DefaultVisibility(false)]
public class InspectorFoldout : BasicInspectorFoldout
{
    public override string Name => "Inspector";

    public override void HandleComponents(IElementFactory factory, IEnumerable<Component> components)
    {
        foreach (var component in components)
        {
            var type = component.GetType();
            try
            {
                if (FoldoutDict.ContainsKey(type))
                {
                    HandleComponent(factory.AddSubFactory($"[{type.Name}]"), component);
                }
                else
                {
                    factory.AddLabel(component is MissingComponent ? MissingScript : $"[{type.Name}] Component foldout not declared");
                }
            }
            catch (Exception failure)
            {
                Log.InfoFormat("[{0}] Exception trying to draw a component foldout for type {1}: {2} ", GetType().Name, type, failure);
            }
        }
    }

    public override void HandleComponent(IElementFactory factory, Component component)
    {
        if (component != null)
        {
            FoldoutDict.Fill(factory, component);
        }
    }
}
