using Engine.Hosting;

namespace Engine.Plugins;

/// <summary>
/// What a tester can change about a plug-in class, or about one of its methods. What a method leaves open, its class decides.
/// </summary>
public sealed class PluginSwitches
{
    private readonly PluginSwitches? _ofClass;
    private string? _nextResult;
    private double? _delay;
    private bool? _refuse;
    private bool? _isSilent;
    private bool? _waitsForPlayer;

    internal PluginSwitches(PluginSwitches? ofClass) => _ofClass = ofClass;

    /// <summary>How the next request ends, in the plug-in's own words ("deny"). It counts once.</summary>
    public string? NextResult { get => _nextResult; set => _nextResult = value; }

    /// <summary>Real seconds before each answer.</summary>
    public double Delay { get => _delay ?? _ofClass?.Delay ?? 0; set => _delay = value; }

    /// <summary>Every call throws, as when the SDK is missing.</summary>
    public bool Refuse { get => _refuse ?? _ofClass?.Refuse ?? false; set => _refuse = value; }

    /// <summary>Calls are taken, and never answered.</summary>
    public bool IsSilent { get => _isSilent ?? _ofClass?.IsSilent ?? false; set => _isSilent = value; }

    /// <summary>
    /// Whether the SDK's own screens wait for a person. If not, the plug-in plays one who stands in nobody's way: consents were
    /// given long ago, videos are over at once. Unless it is set, <see cref="GameSetup.HasPlayer"/> decides.
    /// </summary>
    public bool WaitsForPlayer
    {
        get => _waitsForPlayer ?? _ofClass?.WaitsForPlayer ?? Session.Find<GameSetup>()?.HasPlayer ?? false;
        set => _waitsForPlayer = value;
    }

    public string? TakeNextResult() => Interlocked.Exchange(ref _nextResult, null) ?? _ofClass?.TakeNextResult();

    internal void ThrowIfRefusing(string className)
    {
        if (Refuse)
        {
            Journal.Write($"{PluginObject.ShortName(className)} refuses");
            throw new PluginException($"{className} refuses the call.");
        }
    }
}
