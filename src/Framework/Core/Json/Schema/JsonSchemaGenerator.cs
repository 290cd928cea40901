/*
 * Walks record types by reflection and collects a definition for each type it reaches. Generate
 * makes one field per root and hands it to Process, which defines the field's possible types
 * through Define and then descends into their elements or properties. Define calls Describe to
 * turn members into fields, and these are what Process visits next. The schema's types dictionary
 * is both the result and the record of what has been visited, keyed by the text from
 * GetTypeRefForType.
 */
using System.Reflection;
using Kestrum.Utility;

namespace Kestrum.Serialization.Json;

/// <summary>Builds the <see cref="Schema"/> of record types.</summary>
public static class JsonSchemaGenerator
{
    /// <summary>
    /// Serves two purposes: Name is the type's reference, Kind the schema kind that Define gives
    /// it. A type listed here is never opened up into fields.
    /// </summary>
    private static readonly Dictionary<Type, (string Name, string Kind)> Nicknames = new()
    {
        [typeof(int)] = ("int", SchemaTypes.Integer),
        [typeof(uint)] = ("uint", SchemaTypes.Integer),
        [typeof(long)] = ("long", SchemaTypes.Integer),
        [typeof(ulong)] = ("ulong", SchemaTypes.Integer),
        [typeof(short)] = ("short", SchemaTypes.Integer),
        [typeof(ushort)] = ("ushort", SchemaTypes.Integer),
        [typeof(float)] = ("float", SchemaTypes.Decimal),
        [typeof(double)] = ("double", SchemaTypes.Decimal),
        [typeof(decimal)] = ("decimal", SchemaTypes.Decimal),
        [typeof(bool)] = ("bool", SchemaTypes.Boolean),
        [typeof(string)] = ("string", SchemaTypes.String),
        [typeof(char)] = ("char", SchemaTypes.String),
    };

    public static Schema Generate(Type type) => Generate(new Dictionary<string, Type> { [FullNameOf(type)] = type });

    /// <param name="roots">By title.</param>
    public static Schema Generate(IReadOnlyDictionary<string, Type> roots)
    {
        var schema = new Schema();
        foreach (var (title, type) in roots)
        {
            // A root stands for exactly its own type; even an abstract one is not widened to its
            // inheritors, as Describe would do.
            Process(
                schema,
                schema.fields[title] = new() { title = title, possibleTypes = [type], possibleTypesId = [GetTypeRefForType(type)] });
        }

        return schema;
    }

    /// <summary>
    /// Only a type that stands alone gets its nickname; elements use the full name. So int gives
    /// "int", but int[] gives "System.Int32[]" and List&lt;int&gt; gives
    /// "List&lt;System.Int32&gt;". The array arm must come before the list arm, which accepts
    /// arrays too.
    /// </summary>
    public static string GetTypeRefForType(Type type) => type switch
    {
        _ when Nicknames.TryGetValue(type, out var nickname) => nickname.Name,
        { IsArray: true } => $"{FullNameOf(ElementOf(type))}[]",
        _ when ReflectionUtility.IsListOrArray(type) => $"List<{FullNameOf(ElementOf(type))}>",
        _ => FullNameOf(type),
    };

    private static string FullNameOf(Type type) => type.FullName ?? type.Name;

    private static Type ElementOf(Type type) => ReflectionUtility.GetArrayTypeElementType(type) ?? typeof(object);

    private static void Process(Schema schema, SchemaFieldDefinition field)
    {
        // Pairs by position, so both arrays must keep the same order.
        foreach (var (type, reference) in field.possibleTypes.Zip(field.possibleTypesId))
        {
            if (schema.types.ContainsKey(reference) || Define(type, field.fieldInfo) is not { } definition)
            {
                continue;
            }

            // Stored before its fields are looked at, so that a type which contains itself comes to an end.
            definition.assemblyType = FullNameOf(type);
            schema.types[reference] = definition;
            IEnumerable<SchemaFieldDefinition> inner = definition switch
            {
                ArraySchemaTypeDefinition { element: { } element } => [element],
                ComplexSchemaTypeDefinition complex => complex.properties.Values,
                _ => [],
            };
            foreach (var child in inner)
            {
                Process(schema, child);
            }
        }
    }

    private static SchemaTypeDefinition? Define(Type type, FieldInfo? field)
    {
        if (Nicknames.TryGetValue(type, out var nickname))
        {
            return new SchemaTypeDefinition(nickname.Kind);
        }

        if (ReflectionUtility.IsListOrArray(type))
        {
            // The list's own field is passed on, so a GenericObject mark on it widens the
            // element's possible types.
            return new ArraySchemaTypeDefinition { element = Describe("", field, ElementOf(type)) };
        }

        if (type.IsEnum)
        {
            // Sorted by signed number, not as text: -1 comes before 0, and 9 before 10. Names that
            // share a number all stay, as the name is the key.
            var members =
                Enum.GetNames(type).Select(name => (name, Number: Convert.ToInt64(Enum.Parse(type, name), CultureInfo.InvariantCulture)));
            return new EnumSchemaTypeDefinition
            {
                values = members
                    .OrderBy(member => member.Number)
                    .ToDictionary(m => m.name, m => m.Number.ToString(CultureInfo.InvariantCulture)),
            };
        }

        if (type.IsPointer || type.IsByRef || type.IsGenericParameter)
        {
            Log.Error("UNKNOWN TYPE");
            // Process skips a null, so the reference stays in the field but has no entry in the
            // schema's types.
            return null;
        }

        var complex = new ComplexSchemaTypeDefinition();
        JsonUtility.GetSerializableFields(type).ForEach(member =>
            complex.properties[member.Name] = Describe(member.Name, member, member.FieldType));
        return complex;
    }

    private static SchemaFieldDefinition Describe(string title, FieldInfo? field, Type type)
    {
        var isGeneric = type.IsAbstract || field?.IsDefined(typeof(GenericObjectAttribute)) == true;
        // A list is never widened itself; its element is, through Define. Interfaces count as
        // abstract. When no inheritor is found the array is empty, and Process has nothing to
        // visit.
        Type[] possible = isGeneric && !ReflectionUtility.IsListOrArray(type) ? [.. ReflectionUtility.GetInheritingTypes(type)] : [type];
        return new()
        {
            title = title,
            fieldInfo = field,
            hideInInspector = field?.IsDefined(typeof(NotAuthoredAttribute)) == true,
            isGeneric = isGeneric,
            possibleTypes = possible,
            possibleTypesId = Array.ConvertAll(possible, GetTypeRefForType),
        };
    }
}
