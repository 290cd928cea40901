/*
 * Declares optional services by interface and attributes, which the core initializer reads to find
 * and start them. Where a type key is given, the configuration names the class under that path,
 * and the second argument is the fallback. A service whose class can't be created is left out of
 * the start, while a failing one marked true ends it, unless the configuration lists its type as
 * ignored.
 */
using Kestrum.Config;

namespace Kestrum;

// The services that the configuration may name and that this game doesn't ship. Each has only what the core itself calls.

[ServiceTypeKey(ServicesFacadeConfigNode.CoreServicesConfigPath + "/dataServiceType", "Kestrum.Data.DataService")]
[ServiceInitializationConfiguration(true)]
public interface IDataService : ICoreService
{
    /// <summary>
    /// DataCommands sets Value on the result straight away, so a null result would throw there.
    /// </summary>
    SmartProperty<T> GetProperty<T>(string key);
}

[ServiceTypeKey(ServicesFacadeConfigNode.CoreServicesConfigPath + "/localizationServiceType", "Kestrum.Localization.LocalizationService")]
[ServiceInitializationConfiguration(true)]
public interface ILocalizationService : ICoreService
{
    string GetString(string key, params object?[] parameters);

    void SetActiveLanguage(string language);
}

[ServiceTypeKey(ServicesFacadeConfigNode.CoreServicesConfigPath + "/advertsServiceType", "Kestrum.Advertisements.AdvertsService")]
[ServiceInitializationConfiguration(true)]
public interface IAdvertsService : ICoreService;

[ServiceTypeKey(ServicesFacadeConfigNode.CoreServicesConfigPath + "/audioServiceType", "Kestrum.Audio.AudioService")]
[ServiceInitializationConfiguration(true)]
public interface IAudioService : ICoreService;

[ServiceTypeKey(ServicesFacadeConfigNode.CoreServicesConfigPath + "/storeServiceType", "Kestrum.Store.StoreService")]
[ServiceInitializationConfiguration(true)]
public interface IStoreService : ICoreService;

/// <summary>
/// No default is given, so a class serves it only when the configuration names one.
/// </summary>
[ServiceTypeKey(ServicesFacadeConfigNode.CoreServicesConfigPath + "/dateTimeServiceType")]
public interface IDateTimeProviderService : ICoreService;

// These two are found by their interface alone.

/// <summary>Ads start behind it.</summary>
[ServiceIdentifyingType]
public interface IUserJourneyService : ICoreService;

[ServiceIdentifyingType]
[ServiceInitializationConfiguration(true)]
public interface IFirebaseInAppMessagingService : ICoreService;
