/*
 * Carries out parsed directions, one call of Apply for each. Apply returns the tableau that the
 * next call must be given, and writes what ends with the line into the Business that it is handed.
 * Verbs that concern a whole place or line are settled there; the others are split into items,
 * which ApplyToOne takes in turn, each on top of what the one before it changed. When a
 * ScriptException is thrown, Continuity records the fault and goes on with the tableau from before
 * that direction.
 */
using ContentBuild.Directing.Stock;
using ContentBuild.Story;
using Engine.Animation;

namespace ContentBuild.Directing.Blocking;

/// <summary>Carries out one direction: what lasts goes into the tableau, the rest into the line's business.</summary>
internal sealed class Blocker(Store store, Company company)
{
    private const string UsualLight = "day";
    /// <summary>
    /// Whoever enters walks in from this station, and whoever leaves walks towards it.
    /// </summary>
    private const string Door = "door";

    /// <exception cref="ScriptException">It names something that isn't there.</exception>
    public Tableau Apply(Direction direction, Tableau now, Business business)
    {
        switch (direction.Verb)
        {
            case "place" or "home":
                business.OpensPlace = true;
                var (opened, place) = Open(direction, now);
                return opened with { Place = place, Walk = null, Meanwhile = [] };
            case "meanwhile":
                var (linked, other) = Open(direction, now);
                return linked with { Meanwhile = now.Meanwhile.Add(other) };
            case "walk":
                return now with { Place = null, Walk = direction.Rest, Meanwhile = [] };
            case "light":
                return Lit(now, Here(now, direction), direction.Rest, direction);
            case "on" or "insert":
                business.Shot = direction;
                return now;
            case "[by]":
                business.By = Find(now, direction.Rest, direction).Name;
                return now;
            case "[mood]":
                business.Mood = MoodOf(direction.Rest, direction);
                return now;
            case "sound":
                var sound = store.Find($"sound/sfx/{direction.Rest}");
                business.Sounds.Add(sound ?? throw direction.Fault($"there is no sound {direction.Rest}"));
                return now;
            default:
                return direction.Items.Aggregate(now, (sofar, item) => ApplyToOne(item, sofar, business));
        }
    }

    private static Place Here(Tableau now, Direction direction) => now.Place ?? throw direction.Fault("this needs a @place above it");

    /// <summary>
    /// Looks in the current place and the meanwhile ones, so somebody who was left in another place
    /// counts as absent.
    /// </summary>
    private static Presence Find(Tableau now, string name, Direction direction) =>
        now.InReach.FirstOrDefault(one => one.Name == name)
            ?? throw direction.Unknown($"{name} is not here", now.InReach.Select(one => one.Name));

    /// <summary>
    /// The name is checked first because Enum.Parse would also take a number such as "1".
    /// </summary>
    private static Mood MoodOf(string name, Direction direction) =>
        Enum.GetNames<Mood>().Contains(name)
            ? Enum.Parse<Mood>(name)
            : throw direction.Unknown($"{name} is no mood", Enum.GetNames<Mood>());

    private static Tableau Lit(Tableau now, Place place, string light, Direction direction) => place.Lights.ContainsKey(light)
        ? now with { Lights = now.Lights.SetItem(place, light) }
        : throw direction.Unknown($"{place.Name} has no light {light}", place.Lights.Keys);

    /// <summary>With a colon the place holds only what is listed; without one, what was left there.</summary>
    private (Tableau Now, Place Place) Open(Direction direction, Tableau now)
    {
        // "Cafe night: Ottilie door" gives the name Cafe, the light night and the item "Ottilie
        // door".
        var (head, list) = LineReader.Cut(direction.Rest, ":");
        var (name, light) = LineReader.Cut(head.Trim());
        var place = store.Places.GetValueOrDefault(name) ?? throw direction.Unknown($"{name} is no place", store.Places.Keys);
        var items = (direction with { Rest = list }).Items.ToList();
        // Without a light the place keeps the one it had last, or gets "day" on the first visit.
        // Lit checks that default too.
        now = Lit(now, place, light is "" ? now.Lights.GetValueOrDefault(place, UsualLight) : light, direction);
        if (direction.Rest.Contains(':'))
        {
            var before = now;
            var listed = items.ConvertAll(item => item.Words[0]);
            // What is carried has its place through its carrier, so PlaceOf has to search the list
            // from before the removal. A listed carrier may come from another place; what they
            // held there is dropped as well.
            now = now with { All = now.All.RemoveAll(one => before.PlaceOf(one) == place || listed.Contains(one.Carrier?.Name ?? "")) };
        }

        // Items are read in order against the tableau so far, so a carrier must be listed before
        // the thing they hold.
        return (items.Aggregate(now, (sofar, item) => sofar.With(company.Read(item, place, sofar))), place);
    }

    private Tableau ApplyToOne(Direction item, Tableau now, Business business)
    {
        switch (item.Verb, item.Words)
        {
            case ("put" or "prop" or "enter" or "go", [var name, ..]):
                var place = Here(now, item);
                // The old spot must be read before With replaces the presence, or the walk would
                // start where it ends.
                var from = item.Verb == "go" ? Find(now, name, item).Station.At : place.Stations[Door].At;
                // The first one named stays featured for the line. "put" features nobody.
                business.Featured ??= item.Verb == "put" ? null : name;
                if (item.Verb is "enter" or "go")
                {
                    business.Walks[name] = (from, Leaves: false);
                }

                return now.With(company.Read(item, place, now));
            case ("leave", [var name]):
                business.Featured ??= name;
                // They stay in the tableau so that this line can still show them; Continuity takes
                // them out before a line that follows on.
                business.Walks[name] = (Find(now, name, item).Place.Stations[Door].At, Leaves: true);
                return now;
            case ("exit", [var name]):
                return now.Without(Find(now, name, item).Name);
            case ("wear", [var name]):
                return now with { Outfits = now.Outfits.Remove(name) };
            case ("wear", [var name, var outfit]):
                // A role from "cast/maid" with the outfit "coat" is looked up as "cast/maid_coat".
                var address = store.Find(name == Role.Hero ? $"art/outfits/{outfit}_m" : $"{company.RoleOf(name, item).From}_{outfit}");
                return now with { Outfits = now.Outfits.SetItem(name, address ?? throw item.Fault($"{name} has no outfit {outfit}")) };
            case ("pose", [var name, .. var clip]) when clip.Length <= 1:
                var poser = Find(now, name, item);
                // Without a clip the given pose is cleared. More than one clip fails the guard and
                // ends in the default case.
                return now.With(poser with { Pose = clip is [var pose] ? company.ClipOf(poser.Role, pose, item) : null });
            case ("mood", [var name, var mood]):
                // This mood stays with the presence, whereas "[mood]" goes into the business and
                // ends with the line.
                return now.With(Find(now, name, item) with { Mood = MoodOf(mood, item) });
            case ("do", [var name, var clip]):
                business.Featured ??= name;
                business.Gestures[name] = company.ClipOf(Find(now, name, item).Role, clip, item);
                return now;
            default:
                throw item.Fault($"cannot read '@{item.Verb} {item.Rest}'");
        }
    }
}
