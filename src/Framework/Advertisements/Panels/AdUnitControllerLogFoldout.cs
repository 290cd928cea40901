using Engine.Ui.Elements;
using Kestrum.TesterGui;

namespace Kestrum.Advertisements.Panels;

/// <summary>For a panel of one's own: a log that notes every event of one unit for as long as the overlay is open.</summary>
public sealed class AdUnitControllerLogFoldout<T> : IGetVisualElement where T : class, IAdResult
{
    private readonly LogFoldout _log;
    private bool _isListening = true;

    public AdUnitControllerLogFoldout(IElementFactory factory, bool startOpen = false)
    {
        _log = new(factory, "Logs", startOpen) { Capacity = int.MaxValue };
        factory.Destroyed += () => _isListening = false;
        if (Core.GetService<IAdvertisementsService>()?.GetAdUnitController<T>() is { } controller)
        {
            controller.Ready += () => LogIncoming("Ready event");
            controller.Showing += () => LogIncoming("Showing event");
            controller.Clicked += () => LogIncoming("Clicked event");
            controller.WillShow += () => LogIncoming("WillShow event");
            controller.ShowFailed += () => LogIncoming("ShowFailed event");
            controller.PrepareFailed += () => LogIncoming("PrepareFailed event");
            controller.Finished += result => LogIncoming(Describe(result));
        }
    }

    public Element GetVisualElement() => _log.GetVisualElement();

    public void LogIncoming(string text) => Log(LogFoldout.LeftArrow + text);

    public void LogSent(string text) => Log(LogFoldout.RightArrow + text);

    public void Log(string text)
    {
        if (_isListening)
        {
            _log.Log(text);
        }
    }

    public void Clear() => _log.Clear();

    private static string Describe(T result) => result is IRewardedAdResult rewarded
        ? $"Finished Success:{result.WasSuccess} Rewarded:{rewarded.WasRewarded} Clicked:{result.WasClicked} \n{result.ProviderType?.Name}"
        : $"Finished Success:{result.WasSuccess} Clicked:{result.WasClicked}  \n{result.ProviderType?.Name}";
}
