using Kestrum.Advertisements.Events;
using Kestrum.Attribution;
using Kestrum.BusinessLogic;
using Kestrum.Privacy;
using Kestrum.Utility;
using Kestrum.Vantry;

namespace Kestrum.Advertisements;

/// <summary>Finds the ad units of the build, gives each its controller, and carries the events that concern them all.</summary>
[RequiredServices]
[InitializeAfterServices(
    typeof(IFramewrightHostService),
    typeof(IAttributionService),
    typeof(IConsentService),
    typeof(IBusinessLogicService),
    typeof(IUserJourneyService))]
public sealed class AdvertisementsService : IAdvertisementsService
{
    public const string DefaultPlacement = "default";

    private const string Name = nameof(AdvertisementsService);

    private readonly Dictionary<Type, Action?> _adEventDelegates = [];
    private OrderedDictionary<Type, IAdUnitControllerBase>? _controllerDict;

    // Held, so that patches change this record in place and its migrated entries last.
    private AdvertisementsConfigNode? _configNode;

    public bool IsInitialized { get; private set; }

    public Action<IAdImpressionInfo>? AdImpression { get; set; }

    public Action<bool>? FullscreenAdShown { get; set; }

    /// <summary>The result interfaces that have a controller class.</summary>
    public static List<Type> GetAdResultTypes() =>
        ReflectionUtility.GetInheritingTypes(typeof(IAdResult), includeAbstract: true, includeInterfaces: true)
            .FindAll(type => type.IsInterface && ControllerTypesOf(type).Count > 0);

    /// <summary>A type's name as C# would write it.</summary>
    public static string GetTypeLabel(Type type) => type.IsGenericType
        ? $"{type.Name.Split('`')[0]}<{string.Join(", ", type.GetGenericArguments().Select(argument => argument.Name))}>"
        : type.Name;

    public void Initialize()
    {
        if (IsInitialized)
        {
            return;
        }

        _configNode = AdvertisementsExtensions.ConfigNode;
        if (_configNode.adUnitConfigs is null or [])
        {
            Log.Info($"[{Name}] No ad unit configurations found, creating defaults");
        }

        _configNode.InitializeTypes();
        _controllerDict = [];
        foreach (var unit in GetAdResultTypes())
        {
            if (CreateController(unit) is { } controller)
            {
                _controllerDict.Add(unit, controller);
                controller.Initialize();
            }
            else
            {
                Log.Info($"[{Name}] Controller not created for {unit.FullName}");
            }
        }

        IsInitialized = true;
        Core.FramewrightHost?.ApplicationQuit += Deinitialize;
    }

    /// <summary>The controllers stay, without providers: whoever holds one is told from now on that there is no ad.</summary>
    public void Deinitialize()
    {
        foreach (var (_, controller) in _controllerDict ?? [])
        {
            controller.Deinitialize();
        }
    }

    /// <summary>The first look-up starts the service if the core hasn't yet.</summary>
    public IAdUnitController<T>? GetAdUnitController<T>() where T : class, IAdResult
    {
        if (_controllerDict is null)
        {
            Initialize();
        }

        var controller = _controllerDict?.GetValueOrDefault(typeof(T));
        if (controller is null)
        {
            Log.Info($"[{Name}:GetAdUnitController] could not find an instance of controller for result type {typeof(T)}");
        }

        return controller as IAdUnitController<T>;
    }

    public IAdUnitController<T>? GetController<T>() where T : class, IAdResult => GetAdUnitController<T>();

    /// <exception cref="InvalidOperationException">The configuration gives the unit no selector.</exception>
    public ISelector<T> GetSelector<T>() where T : class, IAdResult
    {
        var type = AdvertisementsExtensions.ConfigNode.GetSelectorTypeForAdUnit<T>();
        if (type is null)
        {
            Log.Error($"[Advertisements:GetSelector] NO SELECTOR TYPE FOUND for {typeof(T)}.");
        }

        // The name can come from a server, so nothing but a selector is ever created.
        var isSelector = type is { IsGenericTypeDefinition: true } && type.IsAssignableTo(typeof(ISelectorMarker));
        return ReflectionUtility.CreateInstance(isSelector ? type?.MakeGenericType(typeof(T)) : null) as ISelector<T>
            ?? throw new InvalidOperationException($"[{Name}:GetSelector] Failed creating selector instance of '{type}'. " +
                $"Please ensure selector type is set to {AdvertisementsConfigNode.PatternSelectorTypeName}");
    }

    /// <summary>Tells the controllers that handle the event, then the subscribers of <see cref="FullscreenAdShown"/>.</summary>
    public void RaiseEvent<TEvent>() where TEvent : IAdEvent, new()
    {
        if (!_adEventDelegates.TryGetValue(typeof(TEvent), out var deliver))
        {
            var adEvent = new TEvent();
            foreach (var handler in (_controllerDict ?? []).Values.OfType<IAdEventHandler<TEvent>>())
            {
                deliver += () => handler.OnAdEvent(adEvent);
            }

            _adEventDelegates[typeof(TEvent)] = deliver;
        }

        deliver?.Invoke();
        if (typeof(TEvent) == typeof(FullscreenAdShownEvent) || typeof(TEvent) == typeof(FullscreenAdHiddenEvent))
        {
            ReportFullscreenAd(typeof(TEvent) == typeof(FullscreenAdShownEvent));
        }
    }

    private static List<Type> ControllerTypesOf(Type unit) =>
        ReflectionUtility.GetInheritingTypes(typeof(AdUnitController<>).MakeGenericType(unit));

    /// <summary>None when the class can't be made as it is; the build then lacks the unit.</summary>
    private static IAdUnitControllerBase? CreateController(Type unit)
    {
        var types = ControllerTypesOf(unit);
        if (types.Count > 1)
        {
            Log.Info($"[{Name}:Initialize] Multiple controller types found for {unit.Name},");
        }

        if (types[0].GetConstructor(Type.EmptyTypes) is not null)
        {
            return ReflectionUtility.CreateInstance(types[0]) as IAdUnitControllerBase;
        }

        Log.Info($"[{Name}:Initialize] Failed creating an instance of {GetTypeLabel(typeof(AdUnitController<>).MakeGenericType(unit))}");
        return null;
    }

    private void ReportFullscreenAd(bool isShown)
    {
        try
        {
            FullscreenAdShown?.Invoke(isShown);
        }
        catch (Exception failure)
        {
            Log.Error($"[{Name}:FullscreenAdShown] Exception while invoking event {failure.Message}.");
        }
    }
}
