using Engine.Storage;
using Kestrum.Firebase;

namespace Kestrum.BusinessLogic;

/// <summary>Whether a channel hears of this install's revenue, by the ad network that brought the player.</summary>
/// <param name="check">Its name in the log.</param>
/// <param name="keyPrefix">Of the two remote lists.</param>
internal sealed class AdSourceFilter(string check, string keyPrefix)
{
    public const string AdSourceKey = "VXSDK_ad_source";

    private string[] _whitelist = [];
    private string[] _blacklist = [];

    public void Read(IReadOnlyDictionary<string, string>? remote)
    {
        _whitelist = remote.List(keyPrefix + "_REVENUE_WHITELIST") ?? [];
        _blacklist = remote.List(keyPrefix + "_REVENUE_BLACKLIST") ?? [];
    }

    public bool Passes()
    {
        var source = Preferences.GetString(AdSourceKey, "unknown");
        var passes = !_blacklist.Contains(source) && (_whitelist.Length == 0 || _whitelist.Contains(source));
        Log.InfoFormat("{0} :: {1} :: source=>{2} :: isWhitelisted=>{3}", nameof(AdImpressionTracking), check, source, passes);
        return passes;
    }
}
