/*
 * Turns hand-typed remote JSON into the limits for rewarded videos. Current reads the remote text
 * on each call and passes it to a cache, which runs Parse only when the text has changed, so a new
 * remote value takes effect at the next read. Parse answers bad JSON with the defaults, which have
 * the limit off. Member names come from the record's parameters, so renaming one changes the key
 * that is read.
 */
using System.Globalization;
using System.Text.Json;
using Game.Shell;
using Game.Shell.RemoteConfig;

namespace Game.Economy.Ads;

/// <summary>The remote value that limits rewarded videos. It is typed by hand, so it is read leniently.</summary>
/// <param name="cooldownenable">Whether there is a limit.</param>
/// <param name="gemsamount">What a video of the gem offers pays; 0 leaves that to the offer.</param>
/// <param name="rvcount">Videos in a session.</param>
/// <param name="rvcooldowntime">A session's length in minutes.</param>
public sealed record RvCooldownConfig(bool cooldownenable = false, int gemsamount = 0, int rvcount = 5, int rvcooldowntime = 360)
{
    public const string RemoteKey = "rv_cool_down";

    public static RvCooldownConfig Current => Session.State<Cache>().For(ReadRemoteConfig());

    public static string? ReadRemoteConfig() =>
        App.GetInstance()?.FindController<RemoteConfigController>() is { } remote && remote.HasConfig(RemoteKey)
            ? remote.GetConfig(RemoteKey)
            : null;

    public static RvCooldownConfig Parse(string? text)
    {
        var usual = new RvCooldownConfig();
        if (string.IsNullOrWhiteSpace(text))
        {
            return usual;
        }

        try
        {
            using var document = JsonDocument.Parse(text, new() { AllowTrailingCommas = true });
            // Throws InvalidOperationException when the root is no object, which the catch below
            // also turns into the defaults.
            var members = document.RootElement.EnumerateObject().ToList();
            // The key "gemsmount" counts only when gemsamount is missing or null. Videos and
            // minutes below 1 take the defaults, so an rvcount of 0 becomes 5.
            return new(
                IsTrue(Find(members, nameof(cooldownenable))),
                Math.Max(0, Whole(Find(members, nameof(gemsamount)) ?? Find(members, "gemsmount"))),
                Whole(Find(members, nameof(rvcount))) is >= 1 and var count ? count : usual.rvcount,
                Whole(Find(members, nameof(rvcooldowntime))) is >= 1 and var minutes ? minutes : usual.rvcooldowntime);
        }
        catch (Exception failure) when (failure is JsonException or InvalidOperationException)
        {
            EngineLog.Warning($"[RvCooldown] Remote config '{RemoteKey}' is not valid JSON, cooldown off: {failure.Message}");
            return usual;
        }
    }

    /// <summary>
    /// Gives null for a member that is absent or null; among names that differ only in case, the
    /// first wins.
    /// </summary>
    private static JsonElement? Find(List<JsonProperty> members, string name) => members
        .Where(member => member.Name.Equals(name, StringComparison.OrdinalIgnoreCase) && member.Value.ValueKind != JsonValueKind.Null)
        .Select(member => (JsonElement?)member.Value)
        .FirstOrDefault();

    private static bool IsTrue(JsonElement? value)
    {
        var word = value?.ToString().Trim();
        // The word "true" in any case and 1, quoted or not, switch it on; "yes" doesn't.
        return bool.TryParse(word, out var flag) ? flag : word == "1";
    }

    /// <summary>A number rounded half to even, else the first digits in the text, else 0.</summary>
    private static int Whole(JsonElement? value)
    {
        if (value is { ValueKind: JsonValueKind.Number } number && number.TryGetDouble(out var real))
        {
            // 2.5 gives 2 and 3.5 gives 4; a number beyond the int range is held at its limit.
            return int.CreateSaturating(Math.Round(real));
        }

        // "5 videos" gives 5 and "2.7" gives 2; a minus sign in text is skipped, and digits too
        // many for an int give 0.
        var digits = string.Concat((value?.ToString() ?? "").SkipWhile(letter => !char.IsAsciiDigit(letter)).TakeWhile(char.IsAsciiDigit));
        return int.TryParse(digits, CultureInfo.InvariantCulture, out var whole) ? whole : 0;
    }

    private sealed class Cache
    {
        private string? _cachedJson;
        private RvCooldownConfig? _cached;

        public RvCooldownConfig For(string? json)
        {
            // The null check is needed at first, when both texts may be null although nothing has
            // been parsed.
            if (_cached is null || json != _cachedJson)
            {
                _cachedJson = json;
                _cached = Parse(json);
                var (isOn, gems, count, minutes) = _cached;
                EngineLog.Info(Invariant($"[RvCooldown] Config: enable={isOn} gems={gems} rvcount={count} cooldown={minutes} min"));
            }

            return _cached;
        }
    }
}
