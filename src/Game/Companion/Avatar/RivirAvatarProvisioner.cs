/*
 * Keeps one model file in the cache and tells the bridge where it is. Provision points the bridge
 * at the newest cached file, then starts Refresh, which asks the backend for the current file name
 * and downloads that model only if no file of that name is cached. The download goes to a side
 * file, is checked by its first bytes, and then takes its final name while the other files are
 * removed. Last, the bridge gets the new path and the listeners, held in session state, are
 * called. File faults end the attempt and leave the earlier path in use.
 */
using System.Collections;
using Engine.Net;
using Game.Companion.Wire;

namespace Game.Companion.Avatar;

/// <summary>Keeps her current model on the device: one file, named as the backend names it.</summary>
public static class RivirAvatarProvisioner
{
    private const string Extension = ".glb";

    /// <summary>A new model lies in the cache, and the bridge knows its path.</summary>
    public static event Action? FreshModelReady
    {
        add => Session.State<Listeners>().All += value;
        remove => Session.State<Listeners>().All -= value;
    }

    public static string CacheDir => Path.Combine(Files.Persistent, "rivir_avatar");

    /// <summary>Hands the cached model to the bridge at once, and looks for a newer one for as long as the host lives.</summary>
    public static void Provision(Component host)
    {
        if (NewestCached() is { } cached)
        {
            AumiGameBridge.LocalAvatarPathProvider = () => cached;
        }

        host.StartRoutine(Refresh());
    }

    /// <summary>
    /// The latest write time wins. The result is null when the folder is missing, holds no model or
    /// can't be read. An unfinished "x.glb.part" doesn't match the pattern and so is never offered.
    /// </summary>
    public static string? NewestCached()
    {
        try
        {
            return Directory.Exists(CacheDir) ? Directory.GetFiles(CacheDir, "*" + Extension).MaxBy(File.GetLastWriteTimeUtc) : null;
        }
        catch (Exception failure) when (IsFileFault(failure))
        {
            return null;
        }
    }

    /// <summary>
    /// A file shorter than four bytes makes ReadExactly throw EndOfStreamException, which is an
    /// IOException, so it counts as not a GLB, just as a missing file does.
    /// </summary>
    public static bool LooksLikeGlb(string path)
    {
        try
        {
            using var file = File.OpenRead(path);
            Span<byte> magic = stackalloc byte[4];
            file.ReadExactly(magic);
            return magic.SequenceEqual("glTF"u8);
        }
        catch (Exception failure) when (IsFileFault(failure))
        {
            return false;
        }
    }

    private static IEnumerator Refresh()
    {
        var backend = AumiChatConfig.WorkerUrl;
        if (string.IsNullOrEmpty(backend))
        {
            yield break;
        }

        using var manifest = new HttpCall(HttpRequest.Get(backend + "/aumi/avatar-manifest", timeLimit: 15));
        yield return manifest.Send();
        // Only the name is compared, not the content: a changed model reaches the device only
        // under a new file name. An unreadable manifest or a refused name ends here too.
        if (TargetOf(AumiBackendClient.Read<Manifest>(manifest.Result)) is not { } target || File.Exists(target))
        {
            yield break;
        }

        var part = target + ".part";
        if (!TryWrite(() => Directory.CreateDirectory(CacheDir)))
        {
            yield break;
        }

        using var download = new HttpCall(HttpRequest.Get(backend + "/aumi/model", timeLimit: 180) with { ToFile = part });
        yield return download.Send();
        if (!download.Result.IsSuccess)
        {
            Discard(part, $"[AumiChat] avatar model download failed: {download.Result.Error}");
        }
        else if (!LooksLikeGlb(part))
        {
            Discard(part, "[AumiChat] avatar model download was not a GLB — discarded");
        }
        else if (TryWrite(() => Store(part, target)))
        {
            // The path is set before the listeners run, so one that asks the bridge at once
            // already gets the new model.
            AumiGameBridge.LocalAvatarPathProvider = () => target;
            EngineLog.Info($"[AumiChat] fresh avatar model cached: {Path.GetFileName(target)}");
            EngineLog.GuardEach(Session.State<Listeners>().All);
        }
    }

    // Only the last component counts, by either kind of slash, so no manifest leads out of the cache.
    private static string? TargetOf(Manifest? manifest) =>
        manifest?.File?.Split('/', '\\')[^1] is { } name && name.EndsWith(Extension, StringComparison.Ordinal)
            && Files.IsPlainRelativePath(name)
            ? Path.Combine(CacheDir, name)
            : null;

    /// <summary>
    /// The replacement comes first: if it throws, the loop isn't reached and the older model stays
    /// in the cache.
    /// </summary>
    private static void Store(string part, string target)
    {
        Files.ReplaceFile(target, withFile: part);
        foreach (var other in Directory.GetFiles(CacheDir).Where(path => path != target))
        {
            TryDelete(other);
        }
    }

    /// <summary>
    /// Turns a file fault into false and a warning, so that Refresh can stop in an orderly way.
    /// Other exceptions pass through.
    /// </summary>
    private static bool TryWrite(Action write)
    {
        try
        {
            write();
            return true;
        }
        catch (Exception failure) when (IsFileFault(failure))
        {
            EngineLog.Warning($"[AumiChat] avatar cache write failed: {failure.Message}");
            return false;
        }
    }

    private static void Discard(string part, string warning)
    {
        TryDelete(part);
        EngineLog.Warning(warning);
    }

    private static void TryDelete(string path)
    {
        try
        {
            File.Delete(path);
        }
        catch (Exception failure) when (IsFileFault(failure))
        {
            // What stays behind goes with the next download.
        }
    }

    private static bool IsFileFault(Exception failure) => failure is IOException or UnauthorizedAccessException;

    private sealed record Manifest(string? File);

    private sealed class Listeners
    {
        public Action? All { get; set; }
    }
}
