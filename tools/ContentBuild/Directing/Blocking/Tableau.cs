using System.Collections.Immutable;
using ContentBuild.Directing.Stock;

namespace ContentBuild.Directing.Blocking;

/// <summary>Who and what is where, as it lasts from one line to the next.</summary>
internal sealed record Tableau
{
    /// <summary>None before the first place, and on the walking street.</summary>
    public Place? Place { get; init; }

    /// <summary>The name of the light, while the hero is on the walking street.</summary>
    public string? Walk { get; init; }

    /// <summary>Places that the picture cuts to when somebody there speaks.</summary>
    public ImmutableHashSet<Place> Meanwhile { get; init; } = [];

    public ImmutableDictionary<Place, string> Lights { get; init; } = ImmutableDictionary<Place, string>.Empty;

    /// <summary>By the wearer's name: the hero's outfit, or another model of anybody else.</summary>
    public ImmutableDictionary<string, string> Outfits { get; init; } = ImmutableDictionary<string, string>.Empty;

    /// <summary>In all places, in the order in which they came.</summary>
    public ImmutableList<Presence> All { get; init; } = [];

    /// <summary>Those that the picture can show now.</summary>
    public IEnumerable<Presence> InReach => All.Where(one => PlaceOf(one) is { } place && (place == Place || Meanwhile.Contains(place)));

    public Place? PlaceOf(Presence one) => one.Carrier is var (name, _) ? All.Find(other => other.Name == name)?.Place : one.Place;

    public Tableau With(Presence one) => this with { All = Without(one.Name).All.Add(one) };

    public Tableau Without(string name) => this with { All = All.RemoveAll(one => one.Name == name) };
}
