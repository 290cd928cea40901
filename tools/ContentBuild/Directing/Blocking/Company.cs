using System.Globalization;
using System.Numerics;
using System.Xml.Linq;
using ContentBuild.Directing.Stock;
using ContentBuild.Story;

namespace ContentBuild.Directing.Blocking;

/// <summary>The people and things of one day, and the way from "WHO WHERE pose 0 0 0 yaw=90" to a presence.</summary>
internal sealed class Company(Store store)
{
    /// <summary>
    /// If the cast has a name twice the first one counts; without DistinctBy, ToDictionary would
    /// throw.
    /// </summary>
    private readonly Dictionary<string, Role> _roles = store.Cast.DistinctBy(role => role.Name).ToDictionary(role => role.Name);

    public IEnumerable<Role> Written => _roles.Values.Where(role => role.Written is not null);

    /// <summary>"@cast Butler boss he": a walk-on, or a thing that has lines.</summary>
    public void Cast(Direction direction)
    {
        if (direction.Words is not [var name, var model, .. var pronoun] || pronoun is not ([] or ["he" or "she"]))
        {
            throw direction.Fault("write: @cast Name model, and then he or she for a person");
        }

        var from = store.FindModel(model) ?? throw direction.Fault($"there is no model {model}");
        // A role that is already known keeps its other details, and its pronoun too if the line
        // gives none.
        var known = _roles.GetValueOrDefault(name) ?? new Role(name, from) { Actor = name, Called = [name, $"the {name}"] };
        _roles[name] = known with { From = from, Pronoun = pronoun.FirstOrDefault() ?? known.Pronoun };
    }

    public void Add(XElement written)
    {
        var name = (string?)written.Attribute("name") ?? throw Markup.Fault(written, "A thing of the day needs a name.");

        // A part is named after its model, so the cues for a placed thing of that name would find it instead.
        foreach (var part in written.Descendants("object").Where(part => part.Attribute("name") is null))
        {
            // A part from "props/cup" in a thing called "tray" becomes "tray-cup".
            part.SetAttributeValue("name", (string?)part.Attribute("from") is { } model ? $"{name}-{Path.GetFileName(model)}" : null);
        }

        _roles[name] = new Role(name, "") { Written = written };
    }

    public Role RoleOf(string name, Direction direction)
    {
        // "chair#1" and "chair#2" are separate presences that share the role of "chair". The cast
        // is asked before the models.
        var model = name.Split('#')[0];
        return _roles.GetValueOrDefault(model) ?? (store.FindModel(model) is { } from
            ? new Role(model, from)
            : throw direction.Fault($"who or what is {model}? It is neither in the cast nor a model; a walk-on needs a @cast line"));
    }

    /// <summary>The full name of the clip that a direction means.</summary>
    public string ClipOf(Role role, string clip, Direction direction) =>
        (role.IsPerson ? store.Workshop.FigureOf(role.From, clip)?.Clip : null) ?? throw direction.Fault($"{role.Name} has no clip {clip}");

    public Presence Read(Direction item, Place place, Tableau before)
    {
        if (item.Words is not [var name, var where, .. var more])
        {
            throw item.Fault($"where is {item.Rest}? Write a name and a station");
        }

        var one = Locate(name, where, item, place, before);
        // Numbers are picked out wherever they stand among the options, so "0 0.1 0 yaw=90" and
        // "yaw=90 0 0.1 0" mean the same. Null results are dropped by OfType.
        var numbers = more.Select(Number).OfType<float>().ToArray();
        var offset = numbers switch
        {
            [] => Vector3.Zero,
            [var x, var y, var z] => new Vector3(x, y, z),
            _ => throw item.Fault("an offset is three numbers: right, up and away"),
        };
        // The offset adds to the station's own spot. For something carried that spot is zero, so
        // the offset is measured in the grip.
        one = one with { Station = one.Station with { At = one.Station.At + offset }, Line = item.Line };
        // A word without "=" is taken for a clip. "yaw=left" matches no case because its value is
        // no number, and is reported as unreadable.
        return more.Where(word => Number(word) is null).Aggregate(one, (sofar, word) => word.Split('=') switch
        {
            ["yaw", var value] when Number(value) is { } yaw => sofar with { Station = sofar.Station with { Yaw = yaw } },
            ["scale", var value] when Number(value) is { } scale && !one.Role.IsPerson => sofar with { Scale = scale },
            ["if", var flag] when !one.Role.IsPerson => sofar with { Flag = flag },
            [var clip] => sofar with { Pose = ClipOf(one.Role, clip, item) },
            _ => throw item.Fault($"cannot read '{word}'; there is yaw=90, and for things scale=2 and if=flag"),
        });
    }

    /// <summary>
    /// The invariant culture makes "0.5" mean the same on a machine whose decimal sign is a comma.
    /// </summary>
    private static float? Number(string word) => float.TryParse(word, CultureInfo.InvariantCulture, out var number) ? number : null;

    private Presence Locate(string name, string where, Direction item, Place place, Tableau before)
    {
        var role = RoleOf(name, item);
        if (place.Stations.TryGetValue(where, out var station))
        {
            var pose = role.IsPerson && station.Pose is { } clip ? ClipOf(role, clip, item) : null;
            // The new presence replaces the old one, so a mood would be lost on a move within the
            // place if it were not copied. A place opened with a colon has been emptied before,
            // which resets it.
            var mood = before.All.Find(one => one.Name == name && one.Place == place)?.Mood;
            return new Presence(name, role, place, station with { Pose = pose }) { Mood = mood };
        }

        var (carrier, grip) = LineReader.Cut(where, ".");
        // A station of that name was tried first. Otherwise the thing needs a person who is
        // already in the tableau, and a person cannot be carried.
        if (role.IsPerson || !before.All.Exists(one => one.Name == carrier && one.Role.IsPerson))
        {
            throw item.Unknown($"{place.Name} has no station {where}", place.Stations.Keys);
        }

        var held = Grip.All.GetValueOrDefault(grip is "" ? "hand" : grip) ?? throw item.Unknown($"{grip} is no grip", Grip.All.Keys);
        // The place given here does not decide where the thing is seen, since Tableau.PlaceOf goes
        // by the carrier.
        return new Presence(name, role, place, new Station(Vector3.Zero)) { Carrier = (carrier, held) };
    }
}
