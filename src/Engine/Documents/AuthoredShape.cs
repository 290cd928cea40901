using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Engine.Documents;

/// <summary>The members of a type that documents fill and cloning copies, base class first. Any thread.</summary>
public sealed class AuthoredShape
{
    private const BindingFlags Instance = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly ConcurrentDictionary<Type, AuthoredShape> Known = new();

    private readonly Type _type;
    private readonly Dictionary<string, AuthoredMember> _byName = new(StringComparer.OrdinalIgnoreCase);

    private AuthoredShape(Type type)
    {
        _type = type;
        CanCreate = type.IsValueType || (!type.IsAbstract && type.GetConstructor(Instance, Type.EmptyTypes) is not null);
        Members = [.. MembersOf(type).DistinctBy(member => member.Name)];
        foreach (var member in Members)
        {
            _byName.TryAdd(member.Name, member);
        }

        Required = [.. Members.Where(member => member.IsRequired && member.CanRead)];
        Needs = [.. type.GetCustomAttributes<NeedsAttribute>().Select(need => need.Type)];
        Items = Members.FirstOrDefault(member => member.TakesItems);
        IsRecord = CanCreate && Members.Count > 0 && type.Namespace?.Split('.')[0] is not ("System" or "SkiaSharp")
            && type.Namespace != typeof(Colour).Namespace;
    }

    public IReadOnlyList<AuthoredMember> Members { get; }

    /// <summary>The member marked with <see cref="ItemsAttribute"/>.</summary>
    public AuthoredMember? Items { get; }

    public bool CanCreate { get; }

    internal AuthoredMember[] Required { get; }

    /// <summary>The components that must be there before one of this type.</summary>
    internal Type[] Needs { get; }

    /// <summary>Whether values of the type are copied member by member, rather than shared.</summary>
    internal bool IsRecord { get; }

    public static AuthoredShape Of(Type type) => Known.GetOrAdd(type, static type => new AuthoredShape(type));

    public AuthoredMember? Find(string name) => _byName.GetValueOrDefault(name);

    public object Create() => Activator.CreateInstance(_type, nonPublic: true)!; // Null only for nullable value types.

    /// <summary>A structure keeps the values that are not authored; an object starts anew.</summary>
    internal object CopyShallowly(object value) => _type.IsValueType ? Duplicate(value) : Create();

    /// <summary>Every field as it is, authored or not.</summary>
    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = nameof(MemberwiseClone))]
    internal static extern object Duplicate(object original);

    private static IEnumerable<AuthoredMember> MembersOf(Type? type) => type is null || type == typeof(object)
        ? []
        : MembersOf(type.BaseType).Concat(type.GetFields(Instance | BindingFlags.DeclaredOnly)
            .Concat<MemberInfo>(type.GetProperties(Instance | BindingFlags.DeclaredOnly))
            .Where(IsAuthored)
            .Select(member => new AuthoredMember(member)));

    private static bool IsAuthored(MemberInfo member)
    {
        var (isPublic, canSet, type) = member switch
        {
            FieldInfo field => (field.IsPublic, !field.IsInitOnly, field.FieldType),
            PropertyInfo property when property.GetIndexParameters() is [] =>
                ((property.SetMethod ?? property.GetMethod)?.IsPublic ?? false, property.CanWrite, property.PropertyType),
            _ => (false, false, typeof(void)),
        };

        return (canSet || type.IsSubclassOf(typeof(BoundEventBase)))
            && !type.IsSubclassOf(typeof(Delegate))
            && (isPublic ? !member.IsDefined(typeof(NotAuthoredAttribute)) : member.IsDefined(typeof(AuthoredAttribute)));
    }
}

/// <summary>One field or property of an <see cref="AuthoredShape"/>.</summary>
public sealed class AuthoredMember
{
    internal AuthoredMember(MemberInfo info)
    {
        Info = info;
        Name = info.Name.TrimStart('_');
        Type = info is FieldInfo field ? field.FieldType : ((PropertyInfo)info).PropertyType;
    }

    public MemberInfo Info { get; }

    public string Name { get; }

    public Type Type { get; }

    /// <summary>False for a property with only a setter: a short form for documents that cloning passes over.</summary>
    public bool CanRead => Info is not PropertyInfo { CanRead: false };

    /// <summary>Declared <c>required</c>: a document that leaves it empty has a problem.</summary>
    internal bool IsRequired => Info.IsDefined(typeof(RequiredMemberAttribute));

    internal bool IsEvent => Type.IsSubclassOf(typeof(BoundEventBase));

    internal bool TakesItems => Info.IsDefined(typeof(ItemsAttribute));

    public object? Get(object owner) => Info is FieldInfo field
        ? field.GetValue(owner)
        : ((PropertyInfo)Info).GetValue(owner, BindingFlags.DoNotWrapExceptions, null, null, null);

    public void Set(object owner, object? value)
    {
        switch (Info)
        {
            case FieldInfo { IsInitOnly: false } field:
                field.SetValue(owner, value);
                break;
            case PropertyInfo { CanWrite: true } property:
                property.SetValue(owner, value, BindingFlags.DoNotWrapExceptions, null, null, null);
                break;
            default:
                // An event that can't be replaced takes over the calls of the new one.
                (Get(owner) as BoundEventBase)?.TakeBoundCalls(value as BoundEventBase);
                break;
        }
    }
}
