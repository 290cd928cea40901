using System.Xml.Linq;
using Engine.Animation;

namespace ContentBuild.Directing.Stock;

/// <summary>Somebody or something that directions can name.</summary>
/// <param name="Name">One word; the hero is "You".</param>
/// <param name="From">The address of its model or template.</param>
internal sealed record Role(string Name, string From)
{
    public const string Hero = Engine.Conversations.Actor.You;

    public bool IsPerson => From.StartsWith("art/people/", StringComparison.Ordinal) || Name == Hero;

    /// <summary>Its name in the screenplay, if it has lines there.</summary>
    public string? Actor { get; init; }

    /// <summary>"he" or "she", for narration that begins so.</summary>
    public string? Pronoun { get; init; }

    /// <summary>What narration calls it.</summary>
    public string[] Called { get; init; } = [];

    /// <summary>The face and the way of standing that it has until told otherwise.</summary>
    public Mood Mood { get; init; }

    /// <inheritdoc cref="Mood"/>
    public string Pose { get; init; } = "M_Idle standing";

    /// <summary>A thing that is written out in the day's own file, in place of <see cref="From"/>.</summary>
    public XElement? Written { get; init; }

    public static Role Read(XElement element)
    {
        var name = (string?)element.Attribute("name") ?? "";
        return new Role(name, (string?)element.Attribute("from") ?? "")
        {
            Actor = (string?)element.Attribute("actor") ?? name,
            Pronoun = (string?)element.Attribute("is"),
            Called = [name, .. Engine.Documents.ValueText.Items((string?)element.Attribute("called") ?? "")],
            Mood = Enum.Parse<Mood>((string?)element.Attribute("mood") ?? nameof(Mood.Neutral)),
            Pose = (string?)element.Attribute("pose") ?? "M_Idle standing",
        };
    }
}
