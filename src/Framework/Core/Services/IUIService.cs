namespace Kestrum;

/// <summary>An optional manager of windows. The game ships none.</summary>
[ServiceTypeKey("servicesFacade/servicesConfig/uiModuleType", "Kestrum.UI.UIService")]
[ServiceInitializationConfiguration(true)]
public interface IUIService : ICoreService
{
    IWindow? FocusedWindow { get; }

    /// <summary>The window that covers everything during an activity.</summary>
    IWindow? ActivityWindow { get; }

    IWindow? GetWindow(string key);

    void HideFocusedWindow();
}

public interface IWindow
{
    bool IsShown { get; }

    bool IsHidden { get; }

    void Show(bool withTransition, Action<bool> callback);

    void Hide(bool withTransition, Action<bool> callback);
}

public interface IBackRequestHandler
{
    void ProcessBackRequest();
}
