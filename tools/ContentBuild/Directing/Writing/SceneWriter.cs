/*
 * Builds the XML template of one day's scene from its screenplay and the cast. Write puts three
 * things under a root named after the play: the handler with its clip list, an optional street
 * scene, and the content object with director, sets, camera and cast. References such as
 * "#Content" and "#LevelCamera" must match the names given to those objects. The cast's places and
 * objects grow as beats ask for names, so Write has to run after the beats are written.
 */
using System.Collections;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using ContentBuild.Directing.Stock;
using ContentBuild.Story;
using Game.Cutscenes;
using Game.Cutscenes.Days.Pattern;
using static ContentBuild.Directing.Markup;

namespace ContentBuild.Directing.Writing;

/// <summary>A day's scene object. All its clips but the home clip are the one timeline, which starts at whichever line is up.</summary>
internal sealed partial class SceneWriter(Screenplay play, string address, CastWriter cast)
{
    public string Lines => $"{address}/lines";

    public string Home => $"{address}/home";

    public string Walk => $"{address}/walk";

    public static bool IsHomeClip(string id) => HomeClip().IsMatch(id);

    /// <summary>
    /// The street must carry the objects "Street" and "Pace", which the StreetScene tag refers to;
    /// with null, that tag is left out too.
    /// </summary>
    public XElement Write(XElement? street)
    {
        // Several places can share an environment, hence Distinct. The backlot still gets its
        // object under "Sets" below, but is not listed for spawning.
        var environments = cast.Places.Select(place => place.Environment).Distinct().ToList();
        var content = Tag("object", ("name", "Content")).Holding(

            // Some handlers only show the scene, behind the home screen or after a ride, and play no clip.
            Tag("TimelineDirector", ("asset", Home), ("playOnEnable", true), ("bindsLate", true)),
            Tag("SingalCallBack", ("cutSceneEventHandler", "#..")),
            Tag("EnviromentManager", ("enviromentDatabase", "environments/main"), ("environmentsParent", "#Sets"),
                ("environmentsToSpawn", environments.Where(value => value != Place.Backlot))),
            Tag("object", ("name", "LevelCamera"), ("tag", "MainCamera")).Holding(Tag("Camera", ("viewport", "0 0.25 1 1"))),
            Tag("object", ("name", "Sets")).Holding(environments.Select(value => Tag("object", ("name", value), ("active", false)))),
            Tag("object", ("name", "Cast")).Holding(cast.Objects));
        return Tag("template").Holding(Tag("object", ("name", play.Title)).Holding(
            Handler(), street is null ? null : Tag("StreetScene", ("director", "#Street"), ("pace", "#Pace")), content, street));
    }

    /// <summary>
    /// Case is ignored. "HomeScreen", "home screen" and "home_screen" match anywhere in an id, but
    /// "_home" only at its end: "day_home" matches, "day_home_b" does not.
    /// </summary>
    [GeneratedRegex("home ?_?screen|_home$|endscreen", RegexOptions.IgnoreCase)]
    private static partial Regex HomeClip();

    private XElement Handler()
    {
        // Only the first matching clip becomes the home clip. A second match gets the lines
        // timeline, and so does every clip if none matches.
        var home = Array.Find(play.Day.Clips, IsHomeClip);
        var data = Tag("cutSceneBaseData", ("conversationID", play.Title), ("startNodeId", play.Day.Start),
            ("startDayClipName", play.Day.Clips.FirstOrDefault()), ("homeScreenCycleClip", home));
        var clips = play.Day.Clips.Select(id =>
            Tag("CutSceneClip", ("id", id), ("playableAsset", id == home ? Home : Lines), ("playableDirector", "#Content")));
        return Tag(play.Day.Handler, [
            ("levelCamera", "#LevelCamera"), ("currentActiveDirector", "#Content"), ("enviromentManager", "#Content"),
            ("hasHomeScreen", true), ("endsInBed", play.Head.Exists(direction => direction.Verb == "bed")), .. BodyFields()])
            .Holding(data.Holding(Tag("cutSceneList").Holding(clips)));
    }

    /// <summary>Handlers that choose the hero's body themselves have fields for it, whose names end in "white" and "black".</summary>
    private IEnumerable<(string, object?)> BodyFields()
    {
        // The handler is looked up by its bare type name in the game's assembly. If no type has
        // that name, there are no body fields.
        var type = typeof(CutSceneEventHandler).Assembly.GetTypes().FirstOrDefault(type => type.Name == play.Day.Handler);
        foreach (var field in type?.GetFields() ?? [])
        {
            var body = field.Name.EndsWith("white", StringComparison.OrdinalIgnoreCase) ? "/Pale"
                : field.Name.EndsWith("black", StringComparison.OrdinalIgnoreCase) ? "/Dark"
                : field.Name == nameof(DoctorDayHandler.maincharcter) ? ""
                : null;
            if (body is not null)
            {
                // A list or array field gets every hero, any other only the last one added. With
                // heroes "Hero" and "Hero~4", a list field ending in "white" gets "#Hero/Pale" and
                // "#Hero~4/Pale", a single one just "#Hero~4/Pale". The index is valid because
                // CastWriter's constructor adds a hero.
                var heroes = field.FieldType.IsAssignableTo(typeof(IList)) ? cast.Heroes : [cast.Heroes[^1]];
                yield return (field.Name, heroes.Select(hero => $"#{hero}{body}"));
            }
        }
    }
}
