/*
 * Turns the labels of a bundle into pack names and takes each pack through catalogue lookup, size
 * check and download. The Warm methods all end in WarmLabelAsync, which skips packs already
 * settled or missing and claims the others, so that overlapping calls don't fetch one twice.
 * FetchAsync and DownloadAsync then record the outcome. The three sets that steer this live in the
 * session's state, and a pack that failed is in none of them, which leaves it open to the next
 * call.
 */
using Engine.Net;
using Game.Content.Downloads;

namespace Game.Content.Environments;

/// <summary>
/// Brings environment packs onto the device before the player needs them, one at a time. No failure reaches the caller: the pack
/// is tried again by the next call, and meanwhile the spawner loads what it needs on demand.
/// </summary>
public static class EnvironmentPrefetch
{
    /// <summary>
    /// Nothing here schedules the retry. It happens because a failed pack enters neither settled
    /// nor missingLabels, so a later call takes it up again.
    /// </summary>
    private const string WillRetry = "It will be retried on the next chapter start, and loads on demand meanwhile.";

    private static Packs Known => Session.State<Packs>();

    /// <summary>The label of the environments that go with a content label. The catalogue need not have it.</summary>
    public static string PackOf(string label) => "Common_Env_" + label;

    /// <summary>
    /// A null array gives no labels, and null or empty entries are dropped: [null, "", "a"] yields
    /// just "a".
    /// </summary>
    public static IEnumerable<string> Labels(string?[]? labels) => (labels ?? []).OfType<string>().Where(label => label.Length > 0);

    /// <summary>The packs of the bundle's own days, then those of the days that follow.</summary>
    public static async Task WarmAsync(AddressableBundleData? bundle)
    {
        await WarmCurrentAsync(bundle, onProgress: null, waitIfRunning: false);
        await WarmNextAsync(bundle);
    }

    /// <param name="bundle">None for a day that no range covers.</param>
    /// <param name="onProgress">Called once a frame while a pack downloads.</param>
    /// <param name="waitIfRunning">Whether to wait for a pack that another call is fetching.</param>
    public static async Task WarmCurrentAsync(AddressableBundleData? bundle, Action<ByteProgress>? onProgress, bool waitIfRunning)
    {
        // Only logs: the loop below then gets no labels and ends at once.
        if (bundle is null)
        {
            EngineLog.Routine(LogKind.Warning, "[EnvPrefetch] No bundle for this day -- nothing to warm.");
        }

        foreach (var label in Labels(bundle?.label))
        {
            await WarmLabelAsync(label, "current pack", onProgress, waitIfRunning);
        }
    }

    public static async Task WarmNextAsync(AddressableBundleData? bundle)
    {
        foreach (var label in Labels(bundle?.backgroundLabel))
        {
            await WarmLabelAsync(label, "next pack", onProgress: null, waitIfRunning: false);
        }
    }

    /// <summary>
    /// Takes the content label, not the pack name, which PackOf derives. The text in which only
    /// words the log, and onProgress is not called while waiting for another call's download.
    /// </summary>
    public static async Task WarmLabelAsync(string packLabel, string which, Action<ByteProgress>? onProgress, bool waitIfRunning)
    {
        // Kept in a local so that the claim and its removal work on the same object across the
        // awaits.
        var known = Known;
        var pack = PackOf(packLabel);
        if (known.settled.Contains(pack) || known.missingLabels.Contains(pack))
        {
            return;
        }

        var subject = $"[EnvPrefetch] {which} '{pack}'";
        // Add both tests and claims, with no await in between, so no other call can slip in on the
        // same thread.
        if (!known.inFlight.Add(pack))
        {
            if (waitIfRunning)
            {
                EngineLog.Info($"{subject}: already downloading in the background -- waiting for it.");
                // Ends when the other call lets go of the pack, whether it succeeded or failed, so
                // returning doesn't prove that the pack has arrived.
                await Frames.Until(() => !known.inFlight.Contains(pack));
            }

            return;
        }

        try
        {
            // Comes before the catalogue lookup, so packs that prove missing or fail to download
            // are tracked too.
            PendingDownloads.Track(pack);
            await FetchAsync(pack, subject, onProgress);
        }
        catch (InvalidKeyException)
        {
            known.missingLabels.Add(pack);
            EngineLog.Info($"{subject}: not in the catalog -- nothing to fetch.");
        }
        catch (Exception failure)
        {
            EngineLog.Warning($"{subject} failed ({failure.Message}). {WillRetry}");
        }
        finally
        {
            // Needed on every way out: a pack left here would be skipped by later calls, and those
            // waiting for it would never return.
            known.inFlight.Remove(pack);
        }
    }

    private static async Task FetchAsync(string pack, string subject, Action<ByteProgress>? onProgress)
    {
        if (!await Downloading.IsInCatalogueAsync(pack))
        {
            Known.missingLabels.Add(pack);
            EngineLog.Info($"{subject}: not in the catalog -- nothing to fetch. Either this pack introduces no new environment, "
                + "or that rurav's environment carries the pack label and arrives with the pack download.");
            return;
        }

        var size = ContentSystem.Size(pack);
        await size.Done;
        var bytes = size.Result;
        size.Release();
        if (size.Error is InvalidKeyException unknown)
        {
            // Passed on to WarmLabelAsync, which files the pack as missing instead of leaving it
            // to be retried.
            throw unknown;
        }

        if (size.Status != ContentStatus.Succeeded)
        {
            EngineLog.Warning($"{subject}: size check failed ({size.Status}) -- will retry.");
        }
        else if (bytes == 0)
        {
            EngineLog.Info($"{subject}: ALREADY ON DISK -- skipping.");
            Known.settled.Add(pack);
        }
        else
        {
            // The cast comes before the division to keep the fraction: 1,572,864 bytes give 1.5
            // MB.
            var megabytes = (float)bytes / Downloading.BytesInMegabyte;
            EngineLog.Info(Invariant($"{subject}: {megabytes:F1} MB to fetch -- starting in the background."));
            await DownloadAsync(pack, subject, onProgress);
        }
    }

    private static async Task DownloadAsync(string pack, string subject, Action<ByteProgress>? onProgress)
    {
        // Held to the end of the method, so the download handle is released before the next holder
        // can enter.
        using var lease = await AddressableDownloadGate.AcquireAsync($"env '{pack}'");
        var download = ContentSystem.Fetch(pack);
        try
        {
            await download.Watch(onProgress);
            if (download.Status == ContentStatus.Succeeded)
            {
                Known.settled.Add(pack);
                EngineLog.Info($"{subject}: DONE, ready before the player gets there.");
            }
            else
            {
                EngineLog.Warning($"{subject}: download did not finish ({download.Status}). {WillRetry}");
            }
        }
        finally
        {
            download.Release();
        }
    }

    private sealed class Packs
    {
        public readonly HashSet<string> settled = [];
        /// <summary>
        /// Packs claimed by a running WarmLabelAsync call, which also removes them.
        /// </summary>
        public readonly HashSet<string> inFlight = [];
        /// <summary>
        /// Holds full pack names as PackOf makes them, not bare content labels.
        /// </summary>
        public readonly HashSet<string> missingLabels = [];
    }
}
