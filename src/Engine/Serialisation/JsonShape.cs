/*
 * Works out by reflection, once per type, which members JSON carries, in which order, and which
 * constructor makes an instance. JsonReading uses the shape to match names, fill constructor
 * parameters and set the rest; JsonWriting walks the same members to write them. Shapes don't
 * change once built and are shared through a concurrent cache.
 */
using System.Collections.Concurrent;
using System.Reflection;
using System.Text.Json.Serialization;

namespace Engine.Serialisation;

/// <summary>The members of a type that JSON carries, and how an instance is made.</summary>
internal sealed class JsonShape
{
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>
    /// Two threads may build the same shape at once, but GetOrAdd hands both the one that was
    /// stored, so a Member can serve as a dictionary key.
    /// </summary>
    private static readonly ConcurrentDictionary<Type, JsonShape> Known = new();

    private JsonShape(Type type)
    {
        // A parameterless constructor is preferred, even a private one; otherwise the public one
        // with the most parameters is taken. An interface has none.
        Constructor = type.GetConstructor(Own, []) ?? type.GetConstructors().MaxBy(constructor => constructor.GetParameters().Length);
        // Must be set before members are gathered, because IsCarried looks for a parameter that
        // matches a get-only property.
        Parameters = Constructor?.GetParameters() ?? [];
        var members = new List<Member>();
        for (var level = type; level is not null && level != typeof(Thing); level = level.BaseType)
        {
            var declared = level.GetMembers(Own).Where(IsCarried).OrderBy(DeclaredPosition).Select(member => new Member(member));
            // The walk goes from the type to its bases, and each level is put in front, so base
            // members come first. A base member whose JSON name a derived one already uses is left
            // out.
            members.InsertRange(0, [.. declared.Where(member => !members.Exists(known => known.Name == member.Name))]);
        }

        Members = [.. members];

        // A struct whose members can all be set starts from its default.
        if (type.IsValueType && Members.All(member => member.CanSet))
        {
            Constructor = null;
            Parameters = [];
        }

        // Finds only a public Parse; a type that implements it explicitly counts as having no text
        // form.
        Parse = type.GetInterface("IParsable`1") is null ? null : type.GetMethod("Parse", [typeof(string), typeof(IFormatProvider)]);
    }

    public Member[] Members { get; }

    public ConstructorInfo? Constructor { get; }

    public ParameterInfo[] Parameters { get; }

    /// <summary>Set for a type that has a text form.</summary>
    public MethodInfo? Parse { get; }

    public static JsonShape Of(Type type) => Known.GetOrAdd(type, static type => new JsonShape(type));

    public Member? Find(string name, StringComparison comparison)
    {
        foreach (var member in Members)
        {
            if (member.Name.Equals(name, comparison))
            {
                return member;
            }
        }

        return null;
    }

    // An automatic property stands where its hidden field does, between the plain fields.
    private static int DeclaredPosition(MemberInfo member) =>
        (member.DeclaringType?.GetField($"<{member.Name}>k__BackingField", Own) ?? member).MetadataToken;

    private bool IsCarried(MemberInfo member)
    {
        // A property needs a public getter and either a public setter or a constructor parameter
        // of its name: "public int Count { get; }" is carried only if the constructor takes count.
        // AuthoredAttribute lets in the others that have a getter.
        var (type, isOpen) = member switch
        {
            FieldInfo field => (field.FieldType, field.IsPublic),
            PropertyInfo { GetMethod: { } get } property when get.GetParameters().Length == 0 =>
                (property.PropertyType, get.IsPublic && (property.SetMethod?.IsPublic == true || Parameters.Any(IsFor))),
            _ => (null, false),
        };
        return type is not null && (isOpen || member.IsDefined(typeof(AuthoredAttribute)))
            && !member.IsDefined(typeof(JsonIgnoreAttribute)) && !member.IsDefined(typeof(NotAuthoredAttribute))
            && !type.IsAssignableTo(typeof(Delegate)) && !type.IsAssignableTo(typeof(Thing));

        bool IsFor(ParameterInfo parameter) => member.Name.Equals(parameter.Name, StringComparison.OrdinalIgnoreCase);
    }

    internal sealed class Member(MemberInfo info)
    {
        public string Name { get; } = info.GetCustomAttribute<JsonPropertyNameAttribute>()?.Name ?? info.Name;

        /// <summary>
        /// Constructor parameters are matched by this name, since JsonPropertyName may have changed
        /// the other.
        /// </summary>
        public string NameInCode => info.Name;

        public Type Type { get; } = info is FieldInfo plain ? plain.FieldType : ((PropertyInfo)info).PropertyType;

        public bool CanSet => info is FieldInfo or PropertyInfo { CanWrite: true };

        public object? Get(object target) => info is FieldInfo field ? field.GetValue(target) : ((PropertyInfo)info).GetValue(target);

        /// <summary>
        /// A struct arrives boxed and the box itself is changed, so the caller must go on with that
        /// same object.
        /// </summary>
        public void Set(object target, object? value)
        {
            (info as FieldInfo)?.SetValue(target, value);
            (info as PropertyInfo)?.SetValue(target, value);
        }
    }
}
