/*
 * Gathers key-value pairs from each enabled data source that reflection finds, and hands them to a
 * callback as one dictionary. GetAdditionalData starts an AskAsync for each source, and
 * TryAddAsync waits for its answer and merges it. FinishAsync waits for all of them and then posts
 * RunCallback to the main thread. Initialize supplies the configured time limit; without it the
 * default applies.
 */
using Kestrum.Sdks;
using Kestrum.Utility;
using Pairs = System.Collections.Generic.List<System.Collections.Generic.KeyValuePair<string, string>>;

namespace Kestrum.Attribution;

/// <summary>
/// Asks all sources at once for what they want to tell the SDK. Wherever a source answers, it is heard on the main thread.
/// </summary>
internal sealed class AppsFlyerAdditionalDataController
{
    /// <summary>Real seconds.</summary>
    public const float DefaultTimeout = 5f;

    private const string Name = nameof(AppsFlyerAdditionalDataController);

    private AppsFlyerConfigNode? _node;
    /// <summary>
    /// Null until the first CreateDataSources, then reused. The sources are thus created once per
    /// controller, though each GetAdditionalData initializes them again.
    /// </summary>
    private List<IAttributionAdditionalDataSource>? _sources;

    public void Initialize(AppsFlyerConfigNode node) => _node = node;

    /// <summary>Made early, since a source may have to listen to something before it is asked.</summary>
    public IReadOnlyList<IAttributionAdditionalDataSource> CreateDataSources()
    {
        if (_sources is null)
        {
            // Enabled belongs to the instance, so each type has to be created before it can be
            // left out. OfType also drops nulls.
            _sources = [.. ReflectionUtility.GetInheritingTypes(typeof(IAttributionAdditionalDataSource))
                .Select(type => ReflectionUtility.CreateInstance(type))
                .OfType<IAttributionAdditionalDataSource>()
                .Where(source => source.Enabled)];
            ModuleLog.Info(this, FormattableString.Invariant($"Created '{_sources.Count}' data sources"));
        }

        return _sources;
    }

    /// <summary>Calls back once, never inside this call.</summary>
    public void GetAdditionalData(Action<Dictionary<string, string>> callback)
    {
        ModuleLog.Info(this);
        Dictionary<string, string> data = [];
        var seconds = _node?.additionalDataTimeoutSeconds ?? DefaultTimeout;
        // Lazy, so the clock starts only when the first time-limited source is asked, and one
        // timer serves them all. With 5 seconds, a source asked 1 second after the first has 4
        // left.
        var timer = new Lazy<Task>(() => Frames.Delay(seconds, ClockKind.Real));
        // ToList is what starts the work: Select alone would not ask a source until the list is
        // read.
        var answers = CreateDataSources().Select(AskAsync).ToList();
        FinishAsync(answers, () => RunCallback(callback, data)).Forget();

        async Task AskAsync(IAttributionAdditionalDataSource source)
        {
            // An exception here is not caught by TryAddAsync. It faults this source's task only
            // and is logged in FinishAsync, while the other sources go on.
            source.Initialize();
            // With 0 or less, time-limited sources are waited for without limit too, as the others
            // are.
            if (seconds <= 0 || source is not IAttributionAdditionalDataSourceWithTimeout limited)
            {
                await TryAddAsync(source, limit: null, data);
                return;
            }

            Log.InfoFormat(
                "{0} :: {1} will time out after '{2}' for '{3}", Name, nameof(GetAdditionalData), seconds, source.GetType().Name);
            // False means that the time ran out or that the source threw; the substitute pairs are
            // added in both cases.
            if (!await TryAddAsync(source, timer.Value, data))
            {
                Add(limited.GetAdditionalDataAfterTimeout(), data);
                Log.WarningFormat("{0} additional data retrieval failed from '{1}' - timeout", Name, source.GetType().Name);
            }
        }
    }

    private static async Task FinishAsync(List<Task> answers, Action finish)
    {
        try
        {
            // Ends only when each task has ended, even if one has failed, so the data of the
            // others is complete by then.
            await Task.WhenAll(answers);
        }
        catch (Exception failure)
        {
            Log.ErrorFormat(
                "Failed to fetch additional data from attribution data source: {0}. "
                + "Calling callback with whatever data was successfully fetched",
                failure.Message);
        }

        // Posting, even when the answers were there at once, keeps the callback out of the
        // GetAdditionalData call.
        MainThread.Post(finish);
    }

    private async Task<bool> TryAddAsync(IAttributionAdditionalDataSource source, Task? limit, Dictionary<string, string> data)
    {
        try
        {
            var answer = source.GetAdditionalDataAsync();
            // A source that is too late is not cancelled; its answer is just not added any more.
            if (limit is not null && await Task.WhenAny(answer, limit) != answer)
            {
                return false;
            }

            // The task has already ended if there was a limit; awaiting it brings out its result,
            // or its exception for the catch below.
            var pairs = await answer;
            Log.InfoFormat("{0} additional data retrieved successfully from '{1}'", Name, source.GetType().Name);
            Add(pairs, data);
            return true;
        }
        catch (Exception failure)
        {
            Log.ErrorFormat("Exception when getting additional data from data source '{0}':'{1}'", source.GetType().Name, failure.Message);
            return false;
        }
    }

    private void Add(Pairs? pairs, Dictionary<string, string> data)
    {
        // Null adds nothing but still counts as an answer, so TryAddAsync returns true and no
        // substitute is asked for.
        if (pairs is null)
        {
            ModuleLog.Warning(this, "Additional data source returned null.");
            return;
        }

        foreach (var (key, value) in pairs)
        {
            // The first source to answer wins: after ("id", "1"), a later ("id", "2") is logged
            // and dropped.
            if (!data.TryAdd(key, value))
            {
                Log.WarningFormat(
                    "{0} failed to add additional data key '{1}' with value '{2}' to dictionary because key was already added",
                    Name, key, value);
            }
        }
    }

    private void RunCallback(Action<Dictionary<string, string>> callback, Dictionary<string, string> data)
    {
        ModuleLog.Info(this, "Running callback", nameof(GetAdditionalData));
        try
        {
            callback(data);
        }
        catch (Exception failure)
        {
            Log.ErrorFormat("{0} exception while executing callback of {1}: {2}", Name, nameof(GetAdditionalData), failure.Message);
            throw;
        }
    }
}
