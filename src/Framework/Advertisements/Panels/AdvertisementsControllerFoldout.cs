/*
 * Builds the hand controls of one ad unit: buttons that call its controller, a log of calls and
 * callbacks, and the status block. GetVisualElement starts the build on its first call, which
 * looks up the controller and ends with a plain notice if there is none. A button first writes the
 * call to the log and then makes it, and the controller's callback adds the answer. The title
 * follows the controller's state until the factory is destroyed.
 */
using Engine.Ui.Elements;
using Kestrum.TesterGui;

namespace Kestrum.Advertisements.Panels;

/// <summary>One unit's buttons, a log of what they called and what came back, and its status.</summary>
public sealed class AdvertisementsControllerFoldout<T>(IElementFactory parent, string nameString) : IGetVisualElement
    where T : class, IAdResult
{
    private const string Placement = "default";

    /// <summary>
    /// Null until the first request. Later requests get the same element, so that buttons and
    /// subscriptions aren't made twice.
    /// </summary>
    private Element? _foldout;

    private static string TimeStamp => string.Create(CultureInfo.InvariantCulture, $"(t={GameClock.RealNow:F2}s)");

    public Element GetVisualElement() => _foldout ??= Build(parent.GetSubFactory(nameString));

    private Element Build(IElementFactory factory)
    {
        if (Core.GetService<IAdvertisementsService>()?.GetAdUnitController<T>() is not { } controller)
        {
            Log.Error($"[{GetType().Name}:{typeof(T).Name}] Controller was not returned");
            factory.AddLabel("This unit has no controller.");
            return factory.Content;
        }

        var log = factory.GetLogFoldout("Logs");
        var preparesItself = AdvertisementsExtensions.ConfigNode.GetConfigForAdUnit<T>().autoPrepare;
        factory.AddButton("Show()", () => Show(controller, log));
        // A unit that prepares itself only gets a paler button; pressing it still calls Prepare.
        factory.AddButton("Prepare()", () => Prepare(controller, log)).Style.Opacity = preparesItself ? 0.8f : 1f;
        factory.AddLabel("Auto prepare: " + (preparesItself ? "Enabled" : "Disabled"));
        // Only banners stay on screen until told otherwise, so other units get no such buttons.
        if (controller is IBannerController banner)
        {
            factory.AddLabel("Hide:");
            AddCall("Hide()", "Called: Hide();", banner.Hide);
            AddCall("Destroy()", "Called: Destroy()", banner.Destroy);
        }

        factory.Add(log.GetVisualElement());
        // Passing this unit's own fold-out as parent pauses the controller's part of the status
        // when the unit is closed.
        factory.Add(new AdUnitControllerStatus<T>(factory, controller, factory.Foldout));
        controller.StateChanged += ShowTitle;
        // The controller can outlive the panel, so the handler is taken off with the factory.
        // Otherwise it would go on writing to a destroyed title.
        factory.Destroyed += () => controller.StateChanged -= ShowTitle;
        // The event tells only of changes, so the present state is shown by hand once.
        ShowTitle(controller.State);
        return factory.Content;

        // Uses the state only as a signal and asks the controller whether it is ready.
        void ShowTitle(AdState state) => factory.Text = $"{nameString} {(controller.IsReady ? "Ready" : "")}";

        void AddCall(string label, string line, Action call) => factory.AddButton(label, () =>
        {
            log.LogSent(line);
            call();
        });
    }

    private void Show(IAdUnitController<T> controller, ILogFoldout log)
    {
        // Logged before the call, so that a callback that comes at once still stands below it.
        log.LogSent($"Called: Show(OnShowResult,\"{Placement}\");");
        controller.Show(OnShowResult, Placement);

        void OnShowResult(T result) => log.LogIncoming(result is IRewardedAdResult rewarded
            ? $"ShowResult Callback: {nameString} WasRewarded:{rewarded.WasRewarded} Result: {result} {TimeStamp}"
            : $"ShowResult Callback for {nameString} Result: {result} {TimeStamp}");
    }

    private void Prepare(IAdUnitController<T> controller, ILogFoldout log)
    {
        log.LogSent($"Called: .Prepare(OnPrepare,\"{Placement}\");");
        controller.Prepare(isReady => log.LogIncoming($"PrepareResult Callback for {nameString} Ready : {isReady} {TimeStamp}"), Placement);
    }
}
