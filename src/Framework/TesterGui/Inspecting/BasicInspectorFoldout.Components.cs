/*
 * Draws the components of one scene object inside its inspector section. HandleComponents gives
 * each component a subsection, and HandleComponent fills it with a control or label for each
 * public field, the declared panel for engine components, and the method buttons. Field values are
 * read only while the section is built; toggles and sliders write straight back to the component
 * through reflection.
 */
using System.ComponentModel.DataAnnotations;
using System.Reflection;

namespace Kestrum.TesterGui;

// A component by reflection: its public fields, and a button for each public method that takes and gives nothing.
public partial class BasicInspectorFoldout
{
    protected const string MissingScript = "[Script missing]";

    /// <summary>
    /// Both flags are needed: without Instance, reflection would return no instance members. Static
    /// members are left out.
    /// </summary>
    private const BindingFlags PublicOfInstance = BindingFlags.Public | BindingFlags.Instance;

    /// <summary>The panel type for each component type that has one. Made when first asked for.</summary>
    public IReadOnlyDictionary<Type, Type> FoldoutDict => field ??= ComponentPanels.All();

    public virtual void HandleComponents(IElementFactory factory, IEnumerable<Component> components)
    {
        foreach (var component in components)
        {
            // Caught for each component, so that one that fails is logged and the following ones
            // are still drawn. What was added before the failure stays.
            try
            {
                if (component is MissingComponent)
                {
                    factory.AddLabel(MissingScript);
                }
                else
                {
                    HandleComponent(factory.AddSubFactory($"[{component.GetType().Name}]"), component);
                }
            }
            catch (Exception failure)
            {
                Log.InfoFormat("[{0}] Exception trying to draw a component foldout {1} ", GetType().Name, failure);
            }
        }
    }

    public virtual void HandleComponent(IElementFactory factory, Component component)
    {
        var type = component.GetType();
        foreach (var field in type.GetFields(PublicOfInstance))
        {
            AddField(factory, component, field);
        }

        // The engine's own components keep their state in properties, which their declared panels show.
        if (type.Assembly == typeof(Component).Assembly)
        {
            FoldoutDict.Fill(factory, component);
        }

        factory.AddLabel("Public methods:");
        foreach (var method in type.GetMethods(PublicOfInstance).Where(IsCommand))
        {
            factory.AddButton(method.Name, () => Call(component, method));
        }
    }

    private static void AddField(IElementFactory factory, Component component, FieldInfo field)
    {
        if (field.FieldType == typeof(float))
        {
            AddNumber(factory, field, value => field.SetValue(component, value));
        }
        else if (field.FieldType == typeof(int))
        {
            // The cast drops the fraction, so 2.7 is written as 2. Without a range the slider runs
            // from 0 to 1, and the field becomes 1 only at the very end.
            AddNumber(factory, field, value => field.SetValue(component, (int)value));
        }
        else if (field.FieldType == typeof(bool))
        {
            factory.AddToggle(field.Name, field.GetValue(component) is true, value => field.SetValue(component, value));
        }
        else
        {
            // Types without a control are shown as text only; a null value leaves nothing after
            // the colon.
            factory.AddLabel(FormattableString.Invariant($"{field.Name}: {field.GetValue(component)}"));
        }
    }

    /// <summary>The slider only writes: it starts at 0, whatever the field holds.</summary>
    private static void AddNumber(IElementFactory factory, FieldInfo field, Action<float> write)
    {
        // The attribute holds its limits as objects, hence the conversion; a field without it gets
        // 0 to 1.
        var range = field.GetCustomAttribute<RangeAttribute>();
        var low = Convert.ToSingle(range?.Minimum ?? 0f, CultureInfo.InvariantCulture);
        var high = Convert.ToSingle(range?.Maximum ?? 1f, CultureInfo.InvariantCulture);
        factory.AddSlider(field.Name, low, high, 0f, write);
    }

    /// <summary>
    /// Inherited methods count too. "void Open()" gets a button, while "void Open(int)" and "int
    /// Next()" do not. Methods with open type parameters are left out because reflection cannot
    /// invoke them. The two names are excluded on whichever type declares them.
    /// </summary>
    private static bool IsCommand(MethodInfo method) =>
        method.ReturnType == typeof(void) && method.GetParameters().Length == 0 && !method.ContainsGenericParameters
        && method.Name is not (nameof(Component.StopRoutines) or nameof(Component.CancelCalls));

    private static void Call(Component component, MethodInfo method)
    {
        try
        {
            // The flag lets the method's own exception through instead of a
            // TargetInvocationException around it, so the log names the real failure.
            method.Invoke(component, BindingFlags.DoNotWrapExceptions, null, null, null);
        }
        catch (Exception failure)
        {
            Log.InfoFormat("[{0}] exception when invoking method from button : {1}", nameof(BasicInspectorFoldout), failure);
        }
    }
}
