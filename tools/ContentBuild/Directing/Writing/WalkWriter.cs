using System.Xml.Linq;
using ContentBuild.Directing.Blocking;
using ContentBuild.Directing.Filming;
using static ContentBuild.Directing.Markup;

namespace ContentBuild.Directing.Writing;

/// <summary>The beats of the walking street, where the hero walks by himself and the camera keeps pace with him.</summary>
internal static class WalkWriter
{
    private static readonly (string From, string Look, float Fov)[] Narrated =
        [("3 2.6 -10", "0.2 1.9 0", 27f), ("3 2 -6.5", "-0.1 1.45 0", 21f), ("6 1.9 -5", "-0.2 1.6 0", 26f)];

    private static readonly (string From, string Look, float Fov)[] Near =
        [("3.8 1.8 -5", "0 1.45 0", 17f), ("2.2 1.8 -5", "0.05 1.5 0", 14f)];

    /// <param name="written">The line's beat in the day's own file: its shots replace this one, and its other cues come on top.</param>
    public static XElement Write(BlockedLine line, int number, XElement? written)
    {
        var isOnPhone = Attention.IsOnPhone(line);
        var shots = line.Beat.Actor == Story.Beat.Narrator && line.Business.Mood is null ? Narrated : Near;
        var (from, look, fov) = shots[number % shots.Length];
        var (mood, strength) = Acting.MoodOf(line, line.Beat.Actor == Story.Beat.Hero) ?? default;
        return Tag("Beat", ("for", (string?)written?.Attribute("for") ?? Text(BeatWriter.BeatSeconds))).Holding(
            Tag("Actor", ("of", "StreetHero")).Holding(
                Tag("Play", ("clip", isOnPhone ? "M_Walk_texting" : "walk normal"), ("fade", 0f)),
                Tag("Mood", ("is", mood), ("strength", strength))),
            Tag("Actor", ("of", "StreetPhone")).Holding(isOnPhone ? Tag("Put", ("to", "StreetHero/PropRight")) : Tag("Exit")),
            written?.Element("Shot") is not null
                ? null
                : Tag("Shot", ("from", $"Pace {from}"), ("look", $"Pace {look}"), ("fov", fov), ("push", 0.04f), ("sway", 0.08f)),
            written?.Elements());
    }

    /// <summary>The child of the day's root that its street scene shows.</summary>
    public static XElement Street(string asset, IEnumerable<XElement> dressing) => Tag("object", ("name", "Street"), ("active", false)).Holding(
        Tag("TimelineDirector", ("asset", asset), ("bindsLate", true)),
        dressing,
        Tag("object", ("name", "StreetLens")).Holding(Tag("VirtualCamera", ("priority", 50), ("blendSeconds", 0))),
        Tag("object", ("name", "Pace")),
        Tag("object", ("name", "StreetPhone"), ("from", "art/props/phone"), ("active", false)));
}
