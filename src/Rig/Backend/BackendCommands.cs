/*
 * Gives journeys and tests a handle on the simulated backend: faults per route, bundle sizes,
 * remote values, and the list of requests the game made. It also switches the simulated full disk.
 * Commands look the backend up in the current session when they run instead of keeping it, because
 * a restart replaces it. Expectations search its request list by a piece of text.
 */
using Engine.Runtime;
using Engine.Storage;
using Engine.Testing;
using Engine.Testing.Journeys;
using Simulation.Backend;

namespace Rig.Backend;

/// <summary>How journeys and tests reach the backend.</summary>
public static class BackendCommands
{
    extension(GameHarness game)
    {
        /// <summary>The running session's; a restart brings a new one, without faults.</summary>
        public LocalBackend Backend => Running;
    }

    /// <summary>
    /// Looked up at each use, so that nobody holds on to the backend of a session that has ended.
    /// </summary>
    private static LocalBackend Running =>
        Session.Find<LocalBackend>() ?? throw new HarnessException("This game was started without a backend.");

    /// <summary>
    /// Both wordings end here; without "for" the file stays null and the fault is not tied to one.
    /// </summary>
    [JourneyCommand("backend {route} {fault}")]
    [JourneyCommand("backend {route} {fault} for {file}")]
    private static void SetFault(JourneyRun run, string route, string fault, string? only = null) => run.Arrange(() =>
    {
        try
        {
            // A fault that can't be parsed or set is a mistake in the journey, so those two kinds
            // of exception become a HarnessException with the same message. Others pass through
            // unchanged.
            Running.Set(route, Fault.Parse(fault), only);
        }
        catch (Exception failure) when (failure is FormatException or ArgumentException)
        {
            throw new HarnessException(failure.Message);
        }
    });

    /// <summary>
    /// Puts fault and amount back together with a space, since Fault.Parse takes both as one text.
    /// </summary>
    [JourneyCommand("backend {route} {fault} {amount}")]
    [JourneyCommand("backend {route} {fault} {amount} for {file}")]
    private static void SetMeasuredFault(JourneyRun run, string route, string fault, string amount, string? only = null) =>
        SetFault(run, route, $"{fault} {amount}", only);

    /// <summary>
    /// A megabyte is 1 &lt;&lt; 20 bytes here, and fractions are allowed: 1.5 becomes 1,572,864
    /// bytes. The cast drops what is left of a byte.
    /// </summary>
    [JourneyCommand("enlarge bundle {name} to {size} MB")]
    private static void Enlarge(JourneyRun run, string bundle, double megabytes) =>
        run.Arrange(() => new Republisher(Running).Enlarge(bundle, (long)(megabytes * (1 << 20))));

    /// <summary>
    /// The delete wording has no text, so null is what stands for a removed value.
    /// </summary>
    [JourneyCommand("set remote {key} to {text}")]
    [JourneyCommand("delete remote {key}")]
    private static void SetRemote(JourneyRun run, string key, string? text = null) =>
        run.Arrange(() => Running.RemoteValues.Set(key, text));

    /// <summary>
    /// Waits for the request, so it may come before or after this command.
    /// </summary>
    [JourneyCommand("expect request {text}")]
    private static void ExpectRequest(JourneyRun run, string part) =>
        run.Await(() => Find(run, part) is null ? $"Nothing requested \"{part}\"." : null);

    /// <summary>
    /// Looks once and does not wait: it covers the requests listed up to this moment. Let the game
    /// run first for as long as the request could take.
    /// </summary>
    [JourneyCommand("expect no request {text}")]
    private static void ExpectNoRequest(JourneyRun run, string part)
    {
        if (Find(run, part) is { } request)
        {
            throw new HarnessException($"The game requested \"{request}\".");
        }
    }

    [JourneyCommand("disk full")]
    private static void FillDisk(JourneyRun run) => run.Arrange(() => Files.SimulateDiskFull = true);

    [JourneyCommand("disk free")]
    private static void FreeDisk(JourneyRun run) => run.Arrange(() => Files.SimulateDiskFull = false);

    /// <summary>
    /// Case counts, and any part of the request's text will do. The first match is returned, or
    /// null.
    /// </summary>
    private static string? Find(JourneyRun run, string part) =>
        run.Game.Backend.Requests.FirstOrDefault(request => request.Contains(part, StringComparison.Ordinal));
}
