using System.Xml.Linq;
using ContentBuild.Directing.Filming;
using ContentBuild.Directing.Stock;
using static ContentBuild.Directing.Markup;

namespace ContentBuild.Directing.Writing;

/// <summary>The objects that come and go in a day's scene. Asking for the name of one adds it.</summary>
internal sealed class CastWriter
{
    public const string Hero = "Hero";

    private readonly OrderedDictionary<string, XElement> _byLook = [];

    public CastWriter() => NameOf(Hero, Tag("object", ("from", "cast/hero")));

    public IEnumerable<XElement> Objects => _byLook.Values;

    /// <summary>The hero as usual, and then in each of his outfits.</summary>
    public List<string> Heroes => [.. Objects.Where(item => (string?)item.Attribute("from") == "cast/hero").Select(NameIn)];

    public List<Place> Places { get; } = [];

    public string NameOf(Staged one) => one switch
    {
        // He starts switched on, so that he has chosen his body before a timeline looks for its hands.
        Person { Name: Role.Hero } hero => NameOf(Hero, Tag("object", ("from", "cast/hero"), ("wears", hero.Outfit))),
        Person person => NameOf(person.Name, Tag("object", ("from", person.Outfit ?? person.Presence.Role.From), ("active", false))
            .Holding(person.Presence.Role.Actor is { } actor ? Tag("Speaker", ("actor", actor)) : null)),
        _ => NameOf(one.Name, Tag("object", ("active", false))
            .Holding(one.Presence.Flag is { } flag ? Tag("ShownIf", ("flag", flag)) : null, ((Prop)one).Body)),
    };

    /// <summary>The object of its light, and that of its dressing if it has any.</summary>
    public IEnumerable<string> NamesOf(Place place, string light)
    {
        if (!Places.Contains(place))
        {
            Places.Add(place);
        }

        yield return NameOf($"{place.Name}-{light}", Tag("object", ("active", false)).Holding(place.Lights[light]));
        if (place.Dressing is not [])
        {
            yield return NameOf($"{place.Name}-dressing", Tag("object", ("active", false)).Holding(place.Dressing));
        }
    }

    /// <summary>A thing of the day's own file that no direction names is there for its beats.</summary>
    public void Keep(Role written)
    {
        if (!Objects.Any(item => NameIn(item) == written.Name))
        {
            // With its name still on, it would be taken for a namesake of itself.
            var item = new XElement(written.Written ?? new XElement("object"));
            item.SetAttributeValue("name", null);
            NameOf(written.Name, item);
        }
    }

    private static string NameIn(XElement item) => (string?)item.Attribute("name") ?? "";

    /// <summary>The same name in another look, a grip or an outfit, is another object.</summary>
    private string NameOf(string name, XElement item)
    {
        var look = name + item.ToString(SaveOptions.DisableFormatting);
        if (_byLook.TryAdd(look, item))
        {
            var plain = name.Replace('#', '-');
            item.SetAttributeValue("name", Objects.Any(other => NameIn(other) == plain) ? $"{plain}~{_byLook.Count}" : plain);
        }

        return NameIn(_byLook[look]);
    }
}
