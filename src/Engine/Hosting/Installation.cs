/*
 * Takes the id and time from the profile's text file, or stores fresh ones there if it is missing
 * or malformed. Property initialisers run before the constructor's body, so both values are
 * already set when it returns early or the disk fails.
 */
using System.Globalization;

namespace Engine.Hosting;

/// <summary>The two facts that a profile gets at its first start and keeps: an id and the time.</summary>
internal sealed class Installation
{
    public Installation()
    {
        var path = Session.Current.Options.ProfileFolder is { } profile ? Path.Combine(profile, "installation.txt") : null;
        if (path is null)
        {
            return;
        }

        try
        {
            // Exactly two lines count: 32 characters, the length that format "N" gives, and a
            // round-trip time. Any other content is replaced below.
            if (File.Exists(path) && File.ReadAllLines(path) is [{ Length: 32 } id, var written]
                && DateTime.TryParseExact(written, "O", CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var time))
            {
                DeviceId = id;
                Time = time;
                return;
            }

            // Written beside the real file and then moved over it, so a write that breaks off
            // leaves no half-filled installation.txt.
            File.WriteAllLines(path + ".new", [DeviceId, Time.ToString("O", CultureInfo.InvariantCulture)]);
            File.Move(path + ".new", path, overwrite: true);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning($"The device id can't be kept, so this run has one of its own: {failure.Message}");
        }
    }

    public string DeviceId { get; } = Guid.NewGuid().ToString("N");

    public DateTime Time { get; } = GameClock.DeviceUtc;
}
