using System.Globalization;

namespace Simulation.Backend;

public enum FaultKind
{
    None,
    Offline,
    Slow,
    SpeedLimit,
    Stalled,
    StalledAtHalf,
    Status,
    BrokenBody,
}

/// <summary>Something that goes wrong between the game and a server. Its times follow the session's clock.</summary>
public readonly record struct Fault(FaultKind Kind, double Amount = 0)
{
    /// <summary>The words that <see cref="Parse"/> reads.</summary>
    public const string Forms =
        "none, offline, slow SECONDS, speed KB_PER_SECOND, stalled, stalled-at-half, broken, or a status such as 404";

    public static Fault None => default;

    /// <summary>No connection; one that is open breaks.</summary>
    public static Fault Offline => new(FaultKind.Offline);

    /// <summary>No answer for as long as the fault is set.</summary>
    public static Fault Stalled => new(FaultKind.Stalled);

    public static Fault StalledAtHalf => new(FaultKind.StalledAtHalf);

    public static Fault NotFound => Status(404);

    public static Fault ServerError => Status(500);

    /// <summary>The body has its length, but its second half is garbage.</summary>
    public static Fault BrokenBody => new(FaultKind.BrokenBody);

    /// <summary>The answer begins so many seconds late.</summary>
    public static Fault Slow(double seconds) => new(FaultKind.Slow, seconds);

    public static Fault SpeedLimit(double bytesPerSecond) => new(FaultKind.SpeedLimit, Math.Max(1, bytesPerSecond));

    public static Fault Status(int status) => new(FaultKind.Status, status);

    public static Fault Parse(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries) switch
    {
        ["none"] => None,
        ["offline"] => Offline,
        ["stalled"] => Stalled,
        ["stalled-at-half"] => StalledAtHalf,
        ["broken"] => BrokenBody,
        ["slow", var seconds] when Number(seconds) is > 0 and < 1e6 and var amount => Slow(amount),
        ["speed", var kilobytes] when Number(kilobytes) is > 0 and var amount => SpeedLimit(amount * 1024),
        [var status] when Number(status) is >= 400 and < 600 and var amount => Status((int)amount),
        _ => throw new FormatException($"\"{text}\" is no fault; there are {Forms}."),
    };

    /// <summary>In the words that <see cref="Parse"/> reads.</summary>
    public override string ToString() => Kind switch
    {
        FaultKind.Slow => FormattableString.Invariant($"slow {Amount}"),
        FaultKind.SpeedLimit => FormattableString.Invariant($"speed {Amount / 1024}"),
        FaultKind.Status => FormattableString.Invariant($"{Amount}"),
        FaultKind.StalledAtHalf => "stalled-at-half",
        FaultKind.BrokenBody => "broken",
        _ => Kind.ToString().ToLowerInvariant(),
    };

    private static double Number(string text) => double.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : double.NaN;
}
