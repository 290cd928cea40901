/*
 * Turns a dotted path into something that takes a float. Resolve finds the component named by the
 * first segment, and Walk follows the rest by reflection until it ends at a member, wrapped in a
 * MemberNumber, or at a material property, wrapped in a MaterialNumber. Failures go through Fail,
 * which logs the reason and returns null. The walk reads the objects as they are at that moment,
 * so a target does not follow a reference that is replaced later.
 */
using System.Reflection;
using Engine.Collisions;

namespace Game.Cutscenes.Effects;

/// <summary>Follows "Component.Member.Member" from an object to the number that it names. Case doesn't matter in members.</summary>
internal sealed class PropertyPath(SceneObject owner, string path)
{
    private const BindingFlags AnyOfInstance =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.IgnoreCase;

    /// <summary>These may be written in any case; all other components as they are declared.</summary>
    private static readonly Type[] BuiltIn =
    [
        typeof(Placement), typeof(MeshRenderer), typeof(SkinnedRenderer), typeof(Light), typeof(Camera), typeof(Body), typeof(Collider),
        typeof(BoxCollider), typeof(SphereCollider), typeof(CapsuleCollider), typeof(SoundSource), typeof(Animator), typeof(Picture),
        typeof(RichLabel),
    ];

    private readonly string[] _segments = path.Split('.');

    /// <summary>None, after an error in the log, when the path leads nowhere.</summary>
    public IAnimatedNumber? Resolve()
    {
        if (_segments.Length < 2)
        {
            return Fail($"Invalid property path format: '{path}'. Need at least 'ComponentName.PropertyName'.");
        }

        if (ComponentType(_segments[0]) is not { } type)
        {
            return Fail($"Component Type '{_segments[0]}' not found or invalid for path '{path}'.");
        }

        return (type == typeof(Placement) ? owner.Placement : owner.Get(type)) is { } component
            ? Walk(component)
            : Fail($"Component '{_segments[0]}' not found on this object for path '{path}'.");
    }

    /// <summary>
    /// "Renderer" is no name in the list, so it is mapped to MeshRenderer first. The list comes
    /// before the registry, so a built-in type wins over another component of the same name.
    /// </summary>
    private static Type? ComponentType(string name) => name.Equals("Renderer", StringComparison.OrdinalIgnoreCase)
        ? typeof(MeshRenderer)
        : Array.Find(BuiltIn, type => type.Name.Equals(name, StringComparison.OrdinalIgnoreCase))
            ?? TypeRegistry.Find(name, typeof(Component));

    private IAnimatedNumber? Walk(Component component)
    {
        // The chain runs from the last reference object inwards. For "Placement.LocalPosition.y",
        // target stays the Placement and the chain becomes LocalPosition, then Y, because the
        // vector is a value: changing the boxed copy read here would not reach the Placement, so
        // MemberNumber has to write it back.
        object current = component;
        var target = current;
        var chain = new List<MemberInfo>();
        // No end condition is needed: the last segment returns below, and Resolve has made sure
        // that there is a segment 1.
        for (var i = 1; ; i++)
        {
            var segment = _segments[i];
            var type = current.GetType();
            // Private members count too, and where names differ only in case, the first one listed
            // is taken.
            var member = type.GetMembers(AnyOfInstance).FirstOrDefault(found =>
                found is FieldInfo or PropertyInfo && found.Name.Equals(segment, StringComparison.OrdinalIgnoreCase));
            if (member is null)
            {
                // Material properties are tried only after the renderer's own members, so "_Color"
                // gets here because no field or property of the renderer has that name.
                return current is MeshRenderer renderer && segment.StartsWith('_')
                    ? OfMaterial(renderer, i)
                    : Fail($"Member '{segment}' not found in type '{type.Name}' for path '{path}'.");
            }

            // A reference object can be changed in place, so what led to it need not be written
            // back and the chain starts anew.
            if (!type.IsValueType)
            {
                target = current;
                chain.Clear();
            }

            chain.Add(member);
            if (i == _segments.Length - 1)
            {
                return OfMember(target, [.. chain]);
            }

            if ((member is FieldInfo field ? field.GetValue(current) : ((PropertyInfo)member).GetValue(current)).Alive() is not { } next)
            {
                return Fail($"Intermediate member '{segment}' is null in path '{path}'. Cannot traverse further.");
            }

            current = next;
        }
    }

    private IAnimatedNumber? OfMaterial(MeshRenderer renderer, int segment)
    {
        if (renderer.SharedMaterial == null)
        {
            return Fail($"Cannot access material property '{_segments[segment]}' because Renderer has no material assigned.");
        }

        var material = renderer.OwnMaterial;
        EngineLog.Info(
            $"[{owner.Name}] Initialized Material property target: '{path}' on Material '{material.Name}'. Will use material setters.");
        // The remaining segments are joined again, as MaterialNumber splits off the channel
        // itself: "_Color" and "r" become "_Color.r".
        return new MaterialNumber(material, string.Join('.', _segments[segment..]), owner.Name, path);
    }

    private IAnimatedNumber? OfMember(object target, MemberInfo[] chain)
    {
        var type = chain[^1] is FieldInfo field ? field.FieldType : ((PropertyInfo)chain[^1]).PropertyType;
        // Enums are tested apart because their type code is that of the underlying integer. The
        // warning doesn't stop the attempt: a bool still works through Convert.ToBoolean, while a
        // vector has no such conversion and throws at the first write.
        if (type.IsEnum || Type.GetTypeCode(type) is < TypeCode.SByte or > TypeCode.Decimal)
        {
            EngineLog.Warning($"[{owner.Name}] Property '{path}' is type '{type.Name}', which is not directly supported as numeric. "
                + "Animation might fail or do nothing. Trying anyway.");
        }

        return chain[^1] is PropertyInfo { CanWrite: false }
            ? Fail($"Property '{path}' has no setter and is not a Material property. Cannot animate.")
            : new MemberNumber(target, chain);
    }

    /// <summary>
    /// Typed as the result, so that callers can return it from a conditional expression.
    /// ContinuousPropertyAnimator adds a warning of its own for the null.
    /// </summary>
    private IAnimatedNumber? Fail(string why)
    {
        EngineLog.Error($"[{owner.Name}] {why}");
        return null;
    }
}
