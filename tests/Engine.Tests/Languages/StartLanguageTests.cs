/*
 * Checks which language a game starts in. The first test asks FindMatch directly with device tags;
 * the second starts a whole game with a saved preference and a desktop language, then reads both
 * the selected language and the preference again.
 */
using System.Globalization;
using Engine.Hosting;
using Engine.Languages;
using Engine.Storage;
using Engine.Testing;

namespace Engine.Tests.Languages;

public sealed class StartLanguageTests
{
    [Theory]
    [InlineData("zh-TW", "zh-Hant")]
    [InlineData("zh-Hant-HK", "zh-Hant")]
    [InlineData("zh", "zh-Hans")]
    [InlineData("tl-PH", "fil-PH")]
    [InlineData("in-ID", "id")]
    [InlineData("en-AU", "en-US")]
    [InlineData(" EN_gb", "en-GB")]
    [InlineData("pt_BR", null)]
    [InlineData("fi", null)]
    public void The_device_gets_its_own_tag_else_the_first_of_its_language(string tag, string? chosen)
    {
        // The order counts: en-AU has no entry of its own and gets en-US because that stands
        // before en-GB. pt-BR is supported but not available, and the plain pt does not stand in
        // for it.
        List<Locale> available = [.. "en-US en-GB zh-Hans zh-Hant fil-PH id pt".Split(' ').Select(Locale.Parse)];
        var supported = new SupportedLocalesSO { locales = [.. available, Locale.Parse("pt-BR")] };

        Assert.Equal(chosen, supported.FindMatch(tag, available)?.Code);
    }

    /// <summary>
    /// An unknown saved code such as "xx" leads to English and not to the desktop's German. The
    /// desktop is asked when nothing is saved.
    /// </summary>
    [Theory]
    [InlineData("", "de-AT", "de")]
    [InlineData("", "fi-FI", "en")]
    [InlineData("JA", "de-DE", "ja")]
    [InlineData("xx", "de-DE", "en")]
    public void The_saved_language_goes_before_the_desktops_and_the_choice_is_saved(string saved, string system, string chosen)
    {
        using var game = GameHarness.Start(new GameSetup
        {
            DataFolder = ProjectFolders.Data,
            SystemLanguage = CultureInfo.GetCultureInfo(system),
            Prepare = () => Preferences.SetString(DeviceLocaleListSelector.Preference, saved),
        });

        Assert.Equal(chosen, Locales.Selected.Code);
        // Case is ignored because the preference was saved as "JA", while the locale's code is
        // "ja".
        Assert.Equal(chosen, Preferences.GetString(DeviceLocaleListSelector.Preference), ignoreCase: true);
    }
}
