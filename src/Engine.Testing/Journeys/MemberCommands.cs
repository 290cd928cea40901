using System.Globalization;
using System.Reflection;

namespace Engine.Testing.Journeys;

/// <summary>Behind the screen: for what a tap changes and no player sees, and what no player can do.</summary>
internal static class MemberCommands
{
    private const BindingFlags AnyOfInstance = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>The member is a field or property, written "Component.member"; the value is its text in the invariant culture.</summary>
    [JourneyCommand("expect {member} of {object} is {value}")]
    private static void Expect(JourneyRun run, string member, string path, string value) => run.Await(() =>
        Read(run.Game.Find(path), member) is var found && found == value ? null : $"{member} of \"{path}\" is {found}.");

    [JourneyCommand("destroy {object}")]
    private static void Destroy(JourneyRun run, string path) => Things.Destroy(run.Game.Find(path));

    private static string? Read(SceneObject item, string member)
    {
        if (member.Split('.') is not [var typeName, var name]
            || item.Components.FirstOrDefault(each => each.GetType().Name == typeName) is not { } component)
        {
            throw new HarnessException($"\"{member}\" does not begin with a component of \"{item.Path}\".");
        }

        var value = component.GetType().GetMember(name, AnyOfInstance) switch
        {
            [FieldInfo field] => field.GetValue(component),
            [PropertyInfo property] => property.GetValue(component),
            _ => throw new HarnessException($"{typeName} has no field or property \"{name}\"."),
        };
        return Convert.ToString(value, CultureInfo.InvariantCulture);
    }
}
