using Engine.Runtime;
using Kestrum.Privacy;
using Simulation.Plugins;

namespace Simulation.Privacy;

/// <summary>
/// The consent platform's record on the device. As on a phone, the other SDKs read it for themselves. Changed on the main thread,
/// read on any.
/// </summary>
internal sealed class ConsentRecord
{
    private const string MemoryName = "consents";

    /// <summary>The services' ids, by the names that the second layer has for their switches.</summary>
    public static readonly IReadOnlyList<(string Name, string Id)> Services =
    [
        ("Analytics", ConsentServiceIds.Analytics),
        ("AdMediation", ConsentServiceIds.AdMediation),
        ("PersonalisedAds", ConsentServiceIds.PersonalisedAds),
        ("AudienceNetwork", ConsentServiceIds.AudienceNetwork),
        ("SocialNetwork", ConsentServiceIds.SocialNetwork),
    ];

    private volatile string[]? _allowed = Phone.Memory.Read<Memory>(MemoryName)?.Allowed;

    public static ConsentRecord Current => Session.State<ConsentRecord>();

    public static IEnumerable<string> Everything => Services.Select(service => service.Id);

    /// <summary>Every run begins under the rules for children, by which nothing is asked and nothing allowed.</summary>
    public bool IsForGrownUp { get; set; }

    public bool IsOpenQuestion => IsForGrownUp && _allowed is null;

    public bool Allows(string serviceId) => IsForGrownUp && _allowed?.Contains(serviceId) == true;

    public void Decide(IEnumerable<string> allowed)
    {
        _allowed = [.. allowed];
        Phone.Memory.Write(MemoryName, new Memory(_allowed));
    }

    private sealed record Memory(string[]? Allowed);
}
