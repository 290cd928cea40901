using System.Collections;
using System.Xml.Linq;

namespace Engine.Documents;

/// <summary>Fills the authored members of a component, data asset or record from an element's attributes and children.</summary>
internal sealed class FieldReader(BuildRecord record, DocumentScope scope, ObjectNames names, SceneObject? owner)
{
    private const string LateTarget = "find:";

    private static readonly (string Attribute, ArgumentMode Mode, Type Type)[] Arguments =
    [
        ("object", ArgumentMode.Thing, typeof(Thing)),
        ("int", ArgumentMode.Whole, typeof(int)),
        ("float", ArgumentMode.Number, typeof(float)),
        ("text", ArgumentMode.Text, typeof(string)),
        ("flag", ArgumentMode.Flag, typeof(bool)),
    ];

    public void Fill(object target, XElement element, string? except = null)
    {
        var shape = AuthoredShape.Of(target.GetType());
        record.Places[target] = scope.PlaceOf(element);
        for (var attribute = element.FirstAttribute; attribute is not null; attribute = attribute.NextAttribute)
        {
            if (attribute.Name.LocalName != except)
            {
                Fill(target, attribute);
            }
        }

        if (element.Nodes().OfType<XText>().Any(text => !string.IsNullOrWhiteSpace(text.Value)))
        {
            record.Report(scope, element, $"<{element.Name}> takes no text between its tags; write the value as a field: name=\"…\".");
        }

        var items = new List<XElement>();
        foreach (var child in element.Elements())
        {
            if (child.Name == "on")
            {
                record.Attempt(scope, child, () => Bind(target, child));
            }
            else if (shape.Items is not null && shape.Find(child.Name.LocalName) is null)
            {
                items.Add(child);
            }
            else
            {
                record.Attempt(scope, child, () =>
                {
                    var member = MemberOf(target, child.Name.LocalName);
                    member.Set(target, FromElement(member.Type, child, member.CanRead ? member.Get(target) : null));
                });
            }
        }

        if (items.Count > 0)
        {
            record.Attempt(scope, element, () => shape.Items?.Set(target, Collect(shape.Items.Type, items)));
        }
    }

    private static AuthoredMember MemberOf(object target, string name) =>
        AuthoredShape.Of(target.GetType()).Find(name) ?? throw Unknown(target, name, isEvent: false);

    private static FormatException Unknown(object target, string name, bool isEvent)
    {
        var known = AuthoredShape.Of(target.GetType()).Members
            .Where(member => member.IsEvent == isEvent)
            .Select(member => isEvent ? member.Name : char.ToLowerInvariant(member.Name[0]) + member.Name[1..])
            .Order(StringComparer.OrdinalIgnoreCase)
            .DefaultIfEmpty("none");
        return new($"{target.GetType().Name} has no {(isEvent ? "event" : "field")} \"{name}\". It has {string.Join(", ", known)}.");
    }

    private static Type? ItemTypeOf(Type type) =>
        type.IsArray
            ? type.GetElementType()
            : type.IsGenericType && type.IsAssignableTo(typeof(IEnumerable)) ? type.GenericTypeArguments[^1] : null;

    private static object ToCollection(Type type, Type itemType, List<object?> items)
    {
        var array = Array.CreateInstance(itemType, items.Count);
        for (var i = 0; i < items.Count; i++)
        {
            array.SetValue(items[i], i);
        }

        return type.IsInstanceOfType(array) ? array : Activator.CreateInstance(type, array)!; // Collections are no nullable values.
    }

    // The most frequent step of a build: its own try block costs less than the closure that "Attempt" takes.
    private void Fill(object target, XAttribute attribute)
    {
        try
        {
            var member = MemberOf(target, attribute.Name.LocalName);
            member.Set(target, FromText(member.Type, scope.Expand(attribute.Value)));
        }
        catch (Exception failure)
        {
            record.Report(scope, attribute, failure.Message);
        }
    }

    private object? FromText(Type type, string text)
    {
        if (ValueText.CanParse(type))
        {
            return ValueText.Parse(type, text);
        }

        if (ItemTypeOf(type) is { } itemType)
        {
            return ToCollection(type, itemType, [.. ValueText.Items(text).Select(item => FromText(itemType, item))]);
        }

        return type.IsInterface || type.IsAssignableTo(typeof(Thing))
            ? Reference(type, text)
            : throw new FormatException($"A {type.Name} is written as an element with fields, not as \"{text}\".");
    }

    private object? FromElement(Type type, XElement element, object? current, string? except = null)
    {
        var written = element.Attributes().Where(attribute => attribute.Name != except).ToArray();
        if (!element.HasElements && written is [] && element.Value is not "")
        {
            return FromText(type, scope.Expand(element.Value));
        }

        if (ValueText.CanParse(type)
            && (type == typeof(string) || written is [{ Name.LocalName: "value" }] || !AuthoredShape.Of(type).IsRecord))
        {
            return FromText(type, scope.Attribute(element, "value") ?? "");
        }

        if (ItemTypeOf(type) is not null)
        {
            return written is []
                ? Collect(type, element.Elements())
                : throw new FormatException($"<{element.Name}> is a list and has no attributes; write one element for each item.");
        }

        if (type.IsAssignableTo(typeof(Thing)) && written is [{ Name.LocalName: "value" } reference])
        {
            return Reference(type, scope.Expand(reference.Value));
        }

        // A subtype is named by the element itself, or by "type" where the declared one can't be made.
        var typeName = AuthoredShape.Of(type).CanCreate ? null : scope.Attribute(element, "type");
        var actual = TypeRegistry.FindOnly(typeName ?? element.Name.LocalName, type) ?? type;
        if (!AuthoredShape.Of(actual).CanCreate || actual.IsAssignableTo(typeof(Component)) || actual == typeof(SceneObject))
        {
            throw new FormatException($"\"{typeName ?? element.Name.LocalName}\" is no kind of {type.Name} that can be written here.");
        }

        var value = current is not (null or Thing) && current.GetType() == actual ? current : AuthoredShape.Of(actual).Create();
        Fill(value, element, typeName is null ? except : "type");
        (value as DataAsset).Alive()?.OnLoaded();
        return value;
    }

    private object Collect(Type type, IEnumerable<XElement> elements)
    {
        var itemType = ItemTypeOf(type) ?? throw new FormatException($"{type.Name} is not a list.");
        if (type.IsAssignableTo(typeof(IDictionary)))
        {
            var table = (IDictionary)AuthoredShape.Of(type).Create();
            foreach (var element in elements)
            {
                record.Attempt(scope, element, () =>
                {
                    var key = scope.Attribute(element, "key") ?? throw new FormatException($"<{element.Name}> needs a key.");
                    table[FromText(type.GenericTypeArguments[0], key) ?? key] = FromElement(itemType, element, null, except: "key");
                });
            }

            return table;
        }

        var items = new List<object?>();
        foreach (var element in elements)
        {
            record.Attempt(scope, element, () => items.Add(FromElement(itemType, element, null)));
        }

        return ToCollection(type, itemType, items);
    }

    private Thing? Reference(Type type, string text)
    {
        if (text is "" or "none")
        {
            return null;
        }

        if (text[0] != '#')
        {
            return record.Load(text, type);
        }

        var (path, typeName) = text[1..].Split(':') is [var before, var after] ? (before, after) : (text[1..], null);
        var item = names.Find(path, owner);
        var wanted = typeName is null
            ? type
            : TypeRegistry.FindOnly(typeName, type) ?? throw new FormatException($"There is no {type.Name} called \"{typeName}\".");
        return wanted.IsInstanceOfType(item)
            ? item
            : item.Get(wanted).Alive() ?? throw new FormatException($"\"{item.Path}\" has no {wanted.Name}.");
    }

    private void Bind(object target, XElement element)
    {
        var name = scope.Attribute(element, "event") ?? throw new FormatException("<on> needs an event.");
        var shape = AuthoredShape.Of(target.GetType());
        var member = new[] { shape.Find(name), shape.Find("On" + name) }.FirstOrDefault(found => found is { IsEvent: true })
            ?? throw Unknown(target, name, isEvent: true);
        if (member.Get(target) is not BoundEventBase bound)
        {
            bound = (BoundEventBase)AuthoredShape.Of(member.Type).Create();
            member.Set(target, bound);
        }

        // One call may be written on the <on> element itself.
        var isCall = element.Attributes().Any(attribute => attribute.Name != "event");
        foreach (var call in isCall ? element.Elements().Prepend(element) : element.Elements())
        {
            record.Attempt(scope, call, () => bound.Bind(ReadCall(call, bound.ArgumentType)));
        }
    }

    private BoundCall ReadCall(XElement element, Type? eventType)
    {
        string[] known = ["event", "target", "method", .. Arguments.Select(kind => kind.Attribute)];
        if (element.Attributes().Select(attribute => attribute.Name.LocalName).Except(known).FirstOrDefault() is { } unknown)
        {
            throw new FormatException($"A call has no attribute \"{unknown}\"; its argument is one of object, int, float, text or flag.");
        }

        var method = scope.Attribute(element, "method") ?? throw new FormatException("A call needs a method.");
        var call = new BoundCall(ThingRef.To(null), method, eventType is null ? ArgumentMode.None : ArgumentMode.EventOwn);
        foreach (var (attribute, mode, type) in Arguments)
        {
            if (scope.Attribute(element, attribute) is { } text)
            {
                call = call with { Mode = mode, Value = FromText(type, text) };
            }
        }

        var target = scope.Attribute(element, "target") ?? "#";
        FormatException NoSuchMethod() =>
            new($"\"{target}\" has no public method {method} that takes {(call.Value is null ? "no argument" : "this argument")}.");
        if (target.StartsWith(LateTarget, StringComparison.Ordinal))
        {
            if (target[LateTarget.Length..].Split(':') is not [var name, var typeName]
                || TypeRegistry.FindOnly(typeName, typeof(Thing)) is not { } type)
            {
                throw new FormatException($"\"{target}\" must read {LateTarget}Name:Type, with a type that exists.");
            }

            return call.MethodOn(type, eventType) is null ? throw NoSuchMethod() : call with { Target = ThingRef.ByName(typeName, name) };
        }

        // A bare object stands for whichever of itself and its components has the method.
        var named = Reference(target.StartsWith('#') ? typeof(Thing) : typeof(DataAsset), target);
        Thing?[] candidates = named is SceneObject item ? [item, .. item.Components] : [named];
        var receiver =
            candidates.FirstOrDefault(candidate => candidate != null && call.MethodOn(candidate.GetType(), eventType) is not null);
        return receiver == null ? throw NoSuchMethod() : call with { Target = ThingRef.To(receiver) };
    }
}
