/*
 * Runs the overlay's life cycle around a document that TesterGUIDocumentHandler loads and shows.
 * Show only asks that handler for the document; the handler answers through AttachToDocument, and
 * AttachAsync finishes the opening a frame later by making the panels, binding the document and
 * setting IsVisible. Hide goes the other way and tells the listeners. Initialize must run first,
 * because AttachAsync hides the document again when the service isn't running.
 */
using Engine.Numerics;
using Engine.Storage;
using Engine.Ui.Elements;
using Kestrum.Vantry;

namespace Kestrum.TesterGui;

/// <summary>Owns the console and the panels, opens and closes the overlay, and remembers between launches whether it was open.</summary>
[RequiredServices(typeof(IFramewrightHostService))]
public sealed class TesterGUIService : ITesterGUIService, ICoreServiceBase
{
    private OutputPanel? _console;
    private StatusDisplayer? _statusDisplayHandler;

    public Action<bool>? OnVisibilityChanged { get; set; }

    public Action? Hidden { get; set; }

    /// <summary>From the moment when the whole framework has started.</summary>
    public bool IsInitialized { get; private set; }

    /// <summary>
    /// Turns true only after AttachAsync has bound the document, so it lags behind Show and behind
    /// the document handler's own isVisible.
    /// </summary>
    public bool IsVisible { get; private set; }

    public OutputPanel Console => _console ?? throw new InvalidOperationException("The tester GUI service has not been started.");

    /// <summary>The panels by name; none until the overlay first opens.</summary>
    public List<ITesterGUIFoldout>? toolFoldouts { get; private set; }

    public TesterGUIConfigNode ConfigNode => field ??= TesterGUIConfigNode.Current;

    /// <summary>
    /// Other services see this one as ready as soon as Initialize has run, while the public
    /// property of the same name waits for Core.
    /// </summary>
    bool ICoreServiceBase.IsInitialized => IsRunning;

    private static FpsCounterService? FpsGraph => Core.GetService<FpsCounterService>();

    private bool IsRunning { get; set; }

    public void Initialize()
    {
        _console = new OutputPanel(new ElementFactory());
        _console.Setup();
        IsRunning = true;
        Core.Deinitialized += OnCoreDeinitialized;
        if (Core.IsInitialized)
        {
            OnCoreInitializationSucceeded();
        }
        else
        {
            Core.InitializationSucceeded += OnCoreInitializationSucceeded;
        }
    }

    public void Deinitialize()
    {
        Core.InitializationSucceeded -= OnCoreInitializationSucceeded;
        // The list is null if the overlay was never opened, and then no panel needs to be told.
        foreach (var panel in toolFoldouts?.OfType<IStartOnTesterGUIServiceInitialize>() ?? [])
        {
            EngineLog.Guard(panel.OnDeinitialize);
        }

        _console?.Teardown();
        IsRunning = IsInitialized = false;
    }

    public void AttachToDocument(UiDocument document) => AttachAsync(document).Forget();

    public void Show()
    {
        if (!IsVisible)
        {
            TesterGUIDocumentHandler.ShowStatic();
        }
    }

    public void Hide() => Hide(savePreference: true);

    public void Hide(bool savePreference)
    {
        if (!IsVisible)
        {
            return;
        }

        if (savePreference)
        {
            // Closing by shutdown or by disabling the handler's object passes false, so the 1
            // stored at the last opening stays.
            StoreVisibility(false);
        }

        // Cleared before the document is hidden and the listeners run, so a nested call to Hide
        // returns at the top instead of starting over.
        IsVisible = false;
        TesterGUIDocumentHandler.HideStatic();
        EngineLog.GuardEach(OnVisibilityChanged, static tell => tell(false));
        EngineLog.GuardEach(Hidden);
    }

    /// <summary>A short confirmation in the status bar. Dropped while the overlay is closed.</summary>
    public void DisplayStatus(string message)
    {
        if (IsVisible)
        {
            _statusDisplayHandler?.DisplayStatus(message);
        }
    }

    public void ShowFPSCounter() => FpsGraph?.IsVisible = true;

    public void HideFPSCounter() => FpsGraph?.IsVisible = false;

    public void PlaceFPSMarker(string description) => FpsGraph?.PlaceFPSMarker(description);

    public void SetFPSPosition(Rect normalizedRect) => FpsGraph?.displayer.SetRect(normalizedRect, normalized: true);

    private static void StoreVisibility(bool isOpen)
    {
        Preferences.SetInt(TesterGUIConfigNode.VisibilityPrefsKey, isOpen ? 1 : 0);
        Preferences.Flush();
    }

    private void OnCoreDeinitialized()
    {
        Core.Deinitialized -= OnCoreDeinitialized;
        // Deinitialize leaves an open overlay alone; it is closed here, when Core reports its own
        // end.
        Hide(savePreference: false);
    }

    private void OnCoreInitializationSucceeded()
    {
        Core.InitializationSucceeded -= OnCoreInitializationSucceeded;
        IsInitialized = true;
        ShowOnStartAsync().Forget();
    }

    private async Task ShowOnStartAsync()
    {
        try
        {
            await ConfigNode.UpdateRemoteConfigAsync();
            // IsRunning is read after the await, because the service may have been stopped while
            // the configuration was loading.
            if (IsRunning && ConfigNode.ShouldShowOnStart)
            {
                Show();
            }
        }
        catch (Exception failure)
        {
            Log.ErrorFormat("[TesterGUI] Exception when getting remote configuration {0}", failure);
        }
    }

    private async Task AttachAsync(UiDocument document)
    {
        await Frames.Next();
        if (!IsRunning)
        {
            // Hide would return early here, since IsVisible isn't set yet, so the handler is
            // called directly.
            TesterGUIDocumentHandler.HideStatic();
            return;
        }

        try
        {
            _statusDisplayHandler = new StatusDisplayer(document);
            // The panels are made at the first opening and kept for later ones, whereas the status
            // displayer and the binding are made anew each time.
            toolFoldouts ??= PanelDiscovery.CreateToolInstances(ConfigNode.enabledStatusConfiguration);
            _ = new DocumentBinding(document, this);
            // Must come before DisplayStatus, which drops messages while this is false. It also
            // decides the catch below: if a listener throws after this point, the error is logged
            // and the overlay stays open.
            IsVisible = true;
            StoreVisibility(true);
            OnVisibilityChanged?.Invoke(true);
            DisplayStatus($"TesterGUI started with {toolFoldouts.Count} foldouts.");
        }
        catch (Exception failure)
        {
            Log.ErrorFormat("[TesterGUI] Exception {0}", failure);

            // A document that was never bound has no way to be closed, and would keep the game from all input.
            if (!IsVisible)
            {
                TesterGUIDocumentHandler.HideStatic();
            }
        }
    }
}
