using System.Numerics;
using System.Xml.Linq;
using Engine.Documents;
using Engine.Rendering;

namespace ContentBuild.Directing.Stock;

/// <summary>Where somebody stands or sits, or something lies.</summary>
/// <param name="At">Metres from the place's origin.</param>
/// <param name="Yaw">None: people turn to whoever they talk to, and things face the audience.</param>
/// <param name="Pose">The clip of whoever is put here; none for standing as they like.</param>
internal sealed record Station(Vector3 At, float? Yaw = null, string? Pose = null);

/// <summary>A camera that a place has ready.</summary>
internal sealed record View(Vector3 From, Vector3 Look, float Fov);

/// <summary>One file of content/stage/places: a room or a corner outside, with its stations, views, lights and dressing.</summary>
internal sealed class Place
{
    /// <summary>The value of places that are all dressing: nothing is spawned for it.</summary>
    public const string Backlot = "_2D_City";

    /// <summary>The view with which a place is first shown.</summary>
    public const string Wide = "wide";

    /// <summary>The stations of every place, from its "middle".</summary>
    private static readonly (string Name, float X, float Z)[] Row =
    [
        ("middle", 0f, 0f), ("left", -0.55f, 0f), ("right", 0.55f, 0f), ("far-left", -1.4f, 0.1f), ("far-right", 1.4f, 0.1f),
        ("back", 0f, 0.8f), ("back-left", -1f, 0.8f), ("back-right", 1f, 0.8f), ("floor", 0f, -0.55f), ("door", -2.1f, 0.2f),
    ];

    /// <param name="name">That of its file.</param>
    /// <param name="roots">The places that it is "like", the most general first, and last its own file. Later ones win.</param>
    /// <param name="commonLights">The lights of all places.</param>
    public Place(string name, List<XElement> roots, XElement commonLights)
    {
        Name = name;
        Environment = Setting("environment") ?? Backlot;
        Model = Setting("model");
        IsIndoor = Setting("indoor") == "true";
        Hidden = ValueText.Items(Setting("hides") ?? "");
        Dressing = [.. roots.Elements("object")];
        if (Environment == Backlot && Model is not null)
        {
            Dressing.Insert(0, ModelObject(name));
        }

        var middle = ValueText.Parse<Vector3>(Setting("middle") ?? "0 0 0");
        foreach (var (station, x, z) in Row)
        {
            Stations[station] = new Station(middle + new Vector3(x, 0f, z));
        }

        Views[Wide] = new View(middle + new Vector3(0f, 1.65f, -6f), middle + new Vector3(0f, 1.5f, 0f), Fov: 40f);
        foreach (var element in (commonLights.Element(IsIndoor ? "indoor" : "outdoor")?.Elements() ?? []).Concat(roots.Elements()))
        {
            Read(element);
        }

        string? Setting(string attribute) => roots.Attributes(attribute).LastOrDefault()?.Value;
    }

    public string Name { get; }

    /// <summary>The value under which the day's spawner knows it. Places that differ only in their dressing share one.</summary>
    public string Environment { get; }

    /// <summary>It gets a bundle, and with an environment value also that value's template and row.</summary>
    public string? Model { get; }

    /// <summary>Indoors, a picture should not see past the walls.</summary>
    public bool IsIndoor { get; }

    public List<XElement> Dressing { get; }

    /// <summary>Parts of its environment that directed days don't show.</summary>
    public string[] Hidden { get; }

    public OrderedDictionary<string, Station> Stations { get; } = [];

    public OrderedDictionary<string, View> Views { get; } = [];

    /// <summary>What the object of each light holds: an atmosphere, and perhaps lamps or weather.</summary>
    public OrderedDictionary<string, List<XElement>> Lights { get; } = [];

    /// <summary>The place with its dressing, as one object.</summary>
    public XElement Whole => field ??= new(
        "object", Environment == Backlot ? null : new XElement("object", new XAttribute("from", $"environments/{Environment}")), Dressing);

    /// <summary>Models have their front towards +z, and the audience looks from −z.</summary>
    public XElement ModelObject(string name) => Markup.Tag("object", ("name", name), ("from", Model), ("rotation", "0 180 0"));

    private static Vector3 Point(XElement element, string name) => ValueText.Parse<Vector3>(Required(element, name));

    private static string Required(XElement element, string name) =>
        (string?)element.Attribute(name) ?? throw Markup.Fault(element, $"<{element.Name}> needs \"{name}\".");

    private void Read(XElement element)
    {
        switch (element.Name.LocalName)
        {
            case "station":
                Stations[Required(element, "name")] =
                    new Station(Point(element, "at"), (float?)element.Attribute("yaw"), (string?)element.Attribute("pose"));
                break;
            case "view":
                Views[Required(element, "name")] = new View(
                    Point(element, "from"), Point(element, "look"), (float?)element.Attribute("fov") ?? Camera.StageFieldOfView);
                break;
            case "light":
                Lights[Required(element, "name")] = [.. element.Elements()];
                break;
            case not "object":
                throw Markup.Fault(element, $"A place holds <station>, <view>, <light> and <object>, not <{element.Name}>.");
        }
    }
}
