using System.Reflection;
using Kestrum.Utility;

namespace Kestrum.TesterGui;

internal static class ComponentPanels
{
    /// <summary>The panel type for each component type that has one.</summary>
    public static Dictionary<Type, Type> Among(IEnumerable<Type> panels)
    {
        var table = new Dictionary<Type, Type>();
        foreach (var panel in panels)
        {
            foreach (var declaration in panel.GetCustomAttributes<ComponentFoldoutAttribute>(inherit: true))
            {
                if (declaration.Type is not { } shown || table.TryAdd(shown, panel))
                {
                    continue;
                }

                Log.WarningFormat(
                    "{0} duplicate foldout for component {1} (defined in {2})", nameof(InspectorFoldout), shown.Name, panel.Name);
                if (!declaration.Overridable)
                {
                    table[shown] = panel;
                }
            }
        }

        return table;
    }

    public static Dictionary<Type, Type> All() => Among(ReflectionUtility.GetInheritingTypes(typeof(IComponentFoldout)));

    public static void Fill(this IReadOnlyDictionary<Type, Type> table, IElementFactory factory, Component component)
    {
        if (table.TryGetValue(component.GetType(), out var panel))
        {
            (ReflectionUtility.CreateInstance(panel) as IComponentFoldout)?.FillComponent(factory, component);
        }
    }
}
