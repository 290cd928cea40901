/*
 * Switches the language in two steps: SetLanguage looks the code up and starts SwitchAsync, which
 * waits for the font and only then saves and selects the locale. OnLocaleChanged carries a
 * selection on to the dialogue, the spawned texts and an open answer menu. It listens only while
 * the component is enabled, and the first frame calls it once by hand for the locale selected by
 * then. Requests can overlap, and _lastAsked lets the latest one decide.
 */
using Game.DayPlay.Chat;
using Game.Shell;
using Game.Shell.Boot;

namespace Game.Localisation;

/// <summary>Switches the language, its font first, and keeps the dialogue and the chat on the screen in step with it.</summary>
public sealed class LanguageManager : Component, App.IAppController
{
    public TextGameUIController? textGameUIController;
    public required FontAssetsHolder fontAssetsHolder;

    /// <summary>
    /// Ask for "ar", then for "en" while the first font is still loading: the "ar" request finds
    /// "en" here after its wait and ends without selecting.
    /// </summary>
    private Locale? _lastAsked;

    public bool IsInitialized => true;

    /// <summary>The dialogue's fields know one Chinese.</summary>
    public static string DialogueLanguageCode(string code) =>
        code.StartsWith("zh", StringComparison.OrdinalIgnoreCase) ? "zh" : code.ToLowerInvariant();

    public Task Init(CancellationToken token) => Task.CompletedTask;

    /// <summary>The language is selected when its font has come, or has failed to.</summary>
    public void SetLanguage(string code)
    {
        // The match is exact, case included, and an unknown code leaves the selection as it was.
        if (Locales.Available.FirstOrDefault(locale => locale.Code == code) is { } chosen)
        {
            SwitchAsync(chosen).Forget();
        }
        else
        {
            EngineLog.Warning($"LanguageManager: Locale code '{code}' not found!");
        }
    }

    public Task DownloadFontAsset(string code, bool showProgress)
    {
        EngineLog.Info("== Local ==> selected language " + code);
        // Without a GameInit there is nothing to wait for, and SwitchAsync goes straight on to
        // select.
        return GameInit.instance?.fontDownloader.DownloadAndApplyFont(code, fontAssetsHolder, showProgress, waitBudgetSeconds: 0f)
            ?? Task.CompletedTask;
    }

    protected override void OnWake() => App.GetInstance()?.AddController(this);

    protected override void OnEnabled() => Locales.SelectedChanged += OnLocaleChanged;

    protected override void OnFirstFrame() => OnLocaleChanged(Locales.Selected);

    protected override void OnDisabled() => Locales.SelectedChanged -= OnLocaleChanged;

    private async Task SwitchAsync(Locale locale)
    {
        _lastAsked = locale;
        await DownloadFontAsset(locale.Code, showProgress: true);

        // A slow font must not overrule what the player has chosen since.
        if (_lastAsked == locale)
        {
            DeviceLocaleListSelector.Save(locale);
            Locales.Selected = locale;
        }
    }

    private void OnLocaleChanged(Locale locale)
    {
        // The texts go by the full code, the dialogue by the reduced one: "zh-TW" becomes "zh",
        // but "pt-BR" becomes "pt-br".
        var code = Locales.Shown.Code;
        var dialogueCode = DialogueLanguageCode(code);
        Dialogue.SetLanguage(dialogueCode, ofTexts: code);
        EngineLog.Info($"[Language] '{locale.Code}' is selected; the dialogue speaks '{dialogueCode}'.");
        textGameUIController.Alive()?.RelocalizeSpawnedDialogues();
        if (Dialogue.IsActive && Dialogue.CurrentState is { } state)
        {
            EngineLog.Info(Invariant($"Responses count - {state.Responses.Length}"));
            if (Dialogue.IsMenuOpen)
            {
                textGameUIController.Alive()?.ResponsesAfterLanguageChanged(state.Responses);
            }
        }
    }
}
