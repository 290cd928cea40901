/*
 * Holds the outcome of one country look-up and formats it, so the panel can draw at any moment:
 * before, during or after the look-up.
 */
namespace Kestrum.Privacy;

/// <summary>The player's place as the <see cref="ConsentFoldout"/> shows it. It is looked up once.</summary>
internal sealed class UsercentricsLocation
{
    private bool _isRequested;
    private bool _isLoading;
    private UsercentricsLocalizationResult _result;

    /// <param name="changed">Called when the look-up begins and when it has ended.</param>
    public async Task LoadUsercentricsLocalizationAsync(Action changed)
    {
        // The flag is never cleared, so calls during the look-up or after a failure return without
        // calling changed.
        if (_isRequested)
        {
            return;
        }

        _isRequested = true;
        _isLoading = true;
        changed();
        try
        {
            _result = await UsercentricsLocalization.GetCountryAndRegion();
        }
        catch (Exception failure)
        {
            // An exception takes the same form as an error that the platform reports, so Format
            // needs one case for both.
            _result = new(ConsentReport.GetExceptionMessage(failure));
            Log.WarningFormat("[ConsentFoldout] Failed to get Usercentrics localization: {0}", _result.error);
        }

        _isLoading = false;
        changed();
    }

    public string FormatUsercentricsLocation() => Format(_result.countryCode);

    /// <summary>
    /// "DE" with region "BY" gives "DE / BY"; without a region it gives "DE".
    /// </summary>
    public string FormatUsercentricsLocationWithRegion() =>
        Format(string.IsNullOrEmpty(_result.regionCode) ? _result.countryCode : $"{_result.countryCode} / {_result.regionCode}");

    private string Format(string? place) =>
        _isLoading ? "loading..."
        : !string.IsNullOrEmpty(_result.error) ? $"error ({_result.error})"
        : string.IsNullOrEmpty(place) ? ConsentReport.Nothing
        : place;
}
