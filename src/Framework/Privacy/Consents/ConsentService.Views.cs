/*
 * Builds the list of views that requests run through, and starts the questions that need no
 * caller. CreateViewsInfos resolves the class name of each entry, merges entries that share a
 * class and sorts the views by priority, filling consentViewInfos and supportedConsentTypes.
 * AskForConsentAutomatically reads the same entries and passes their types to AskForConsentAsync,
 * which relies on both, so it must run second.
 */
using Kestrum.Utility;

namespace Kestrum.Privacy;

// From the configuration to the list of views. The three members in lower case are what the testers' panel shows.
public sealed partial class ConsentService
{
    internal ConsentConfigNode? configNode { get; private set; }

    /// <summary>In the order of asking.</summary>
    internal IReadOnlyList<ConsentViewInfo> consentViewInfos { get; private set; } = [];

    internal ConsentType supportedConsentTypes { get; private set; }

    /// <summary>
    /// A missing configuration or list gives no entries, and OfType drops empty entries from the
    /// list.
    /// </summary>
    private IEnumerable<ConsentTypeViewConfiguration> Entries =>
        configNode?.consentTypeViewConfigurations?.OfType<ConsentTypeViewConfiguration>() ?? [];

    /// <summary>
    /// The most urgent type of a view decides. AgeCompliance with Legal gives 0, Legal with
    /// AdvertisingIdentifier gives 1, and a view with none of the listed types goes last.
    /// </summary>
    private static int PriorityOf(ConsentType types) =>
        Array.FindIndex(ConsentPriority, type => types.HasFlag(type)) is >= 0 and var index ? index : int.MaxValue;

    private static Type? ViewTypeOf(ConsentTypeViewConfiguration entry)
    {
        if (string.IsNullOrEmpty(entry.consentViewTypeName))
        {
            Log.InfoFormat(
                "{0} {1} consent type '{2}' has no configured view and will not be supported by '{3}'.",
                Name, nameof(CreateViewsInfos), entry.consentType, nameof(AskForConsentAsync));
            return null;
        }

        // The name can come from a patch, so a class that is no view is never created.
        if (ReflectionUtility.GetTypeIncludingFormerNames(entry.consentViewTypeName) is { } type
            && type.IsAssignableTo(typeof(IConsentView)))
        {
            return type;
        }

        Log.ErrorFormat("{0} consent view type '{1}' not found. Check '{2}'.", Name, entry.consentViewTypeName, nameof(ConsentConfigNode));
        return null;
    }

    private void CreateViewsInfos()
    {
        // Keeps the order of the configuration. OrderBy is stable, so views of equal priority are
        // still asked in that order.
        OrderedDictionary<Type, ConsentType> typesByView = [];
        foreach (var entry in Entries)
        {
            if (ViewTypeOf(entry) is { } view)
            {
                // Two entries with the same class become one view: Legal (1) and
                // AdvertisingIdentifier (2) give 3, and the player sees it once per request.
                typesByView[view] = typesByView.GetValueOrDefault(view) | entry.consentType;
                // Only added to here, so it must be None before a new run; Deinitialize sees to
                // that.
                supportedConsentTypes |= entry.consentType;
            }
        }

        consentViewInfos =
            [.. typesByView.Select(pair => new ConsentViewInfo(pair.Key, pair.Value)).OrderBy(info => PriorityOf(info.consentType))];
        Log.Info(() => $"{Name} {nameof(CreateViewsInfos)} supportedConsentTypes={supportedConsentTypes} views="
            + string.Join(", ", consentViewInfos.Select(info => $"{info.consentType}:{info.Name}").DefaultIfEmpty("none")));
    }

    private async Task AskForConsentAutomatically()
    {
        const string Step = nameof(AskForConsentAutomatically);
        Log.InfoFormat("{0} {1}", Name, Step);
        var automatic = Entries.Where(entry => entry.askForConsentAutomatically).ToList();
        if (automatic is [])
        {
            Log.InfoFormat("{0} {1} no consent types are configured for automatic ask.", Name, Step);
            return;
        }

        var types = ConsentType.None;
        foreach (var entry in automatic)
        {
            if (string.IsNullOrEmpty(entry.consentViewTypeName))
            {
                Log.InfoFormat(
                    "{0} {1} skipping automatic ask for type '{2}' because consent view is not configured.", Name, Step, entry.consentType);
            }
            else
            {
                // Only a missing name is skipped. A name that can't be resolved still adds its
                // type, so AskForConsentAsync reports it as unsupported instead of passing over it
                // silently.
                types |= entry.consentType;
            }
        }

        Log.InfoFormat("{0} {1} automatic ask types '{2}'.", Name, Step, types);
        if (types != ConsentType.None)
        {
            await AskForConsentAsync(types);
        }
    }

    /// <summary>A view's class, and all the types that it is configured for.</summary>
    internal sealed record ConsentViewInfo(Type consentViewType, ConsentType consentType)
    {
        public string Name => consentViewType.Name;

        /// <summary>
        /// Makes a new view at each call, so nothing kept in a view's fields lasts until the next
        /// request.
        /// </summary>
        public IConsentView Create() => ReflectionUtility.CreateInstance(consentViewType) as IConsentView
            ?? throw new InvalidOperationException($"{consentViewType} is no consent view.");
    }
}
