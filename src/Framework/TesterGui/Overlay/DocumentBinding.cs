/*
 * Connects the elements of one shown overlay document to the service and to stored settings. The
 * constructor does all the work: it looks up the two main panels, binds frame and sliders, places
 * the console, builds the PanelColumn and starts the warning's polling. Afterwards only events and
 * that schedule run. Stack combines the slider's split with the state of the panels, so it runs
 * whenever either changes.
 */
using Engine.Hosting;
using Engine.Numerics;
using Engine.Ui.Elements;
using Engine.Ui.Elements.Controls;

namespace Kestrum.TesterGui;

/// <summary>Fills a freshly shown overlay document. An element that the layout lacks is skipped.</summary>
internal sealed class DocumentBinding
{
    public const string LayoutScaleKey = "TESTERGUI_LAYOUT";
    public const string DPIKey = "TESTERGUI_DPI";
    public const float DefaultLayout = 34f;
    public const float DefaultDPI = 160f;

    // On the root while an open panel would be too narrow beside the console; the style sheet then puts the console below it.
    private const string StackedClass = "stacked";
    private const int WarningIntervalMs = 500;

    private readonly UiDocument _document;
    private readonly TesterGUIService _service;
    private readonly Element _root;
    private readonly Element? _view;
    private readonly Element? _tools;
    private readonly PanelColumn? _panels;
    /// <summary>
    /// The width of the tools in percent. It keeps the default if the layout has no slider for it.
    /// </summary>
    private float _split = DefaultLayout;

    public DocumentBinding(UiDocument document, TesterGUIService service)
    {
        _document = document;
        _service = service;
        _root = document.Root ?? throw new InvalidOperationException("The overlay's document is not shown.");
        // Looked up before the sliders are bound, since binding applies the stored split to both
        // elements at once.
        _view = _root.Find<Element>(UIObjectNames.OutputPanelName);
        _tools = _root.Find<Element>(UIObjectNames.ToolbarPanelName);

        BindFrame();
        BindSlider(UIObjectNames.ConsolePosSliderName, new FloatParam(LayoutScaleKey, DefaultLayout), LayoutScaleRange, ApplySplit);
        BindSlider(UIObjectNames.ScreenScaleSliderName, new FloatParam(DPIKey, DefaultDPI), DPIScaleRange, ApplyDpi);
        if (_tools is not null)
        {
            PlaceConsole();
            _panels = new PanelColumn(_tools, service, Stack);
            // Needed although the slider has called it already: _panels was still null then. A
            // panel reopened while the column was built has not reported it either, as the
            // callback is attached after that.
            Stack();
        }

        BindWarning();
    }

    private static (float Low, float High) LayoutScaleRange => (20f, 80f);

    private static (float Low, float High) DPIScaleRange => (30f, 300f);

    private void BindFrame()
    {
        const float Luma = UIStyles.baseBgLuma;
        _root.Find<LabelElement>(UIObjectNames.AppHeaderLabel)?.Text = $"{AppInfo.Product} {AppInfo.Version} \n{AppInfo.PackageId}  ";
        _root.Find<Element>(UIObjectNames.Background)?.Style.Background =
            new Colour(Luma, Luma, Luma, _service.ConfigNode.displayConfiguration.backgroundOpacity);
        _root.Find<ButtonElement>(UIObjectNames.CloseButtonName)?.Clicked += _service.Hide;
    }

    /// <summary>
    /// Without the slider the stored value is not applied either.
    /// </summary>
    private void BindSlider(string name, FloatParam stored, (float Low, float High) range, Action<float> apply)
    {
        if (_root.Find<SliderElement>(name) is { } slider)
        {
            slider.SetRange(range.Low, range.High);
            // Set quietly and after the range, then applied by hand from slider.Value, so that the
            // layout matches what the slider shows.
            slider.SetQuietly(stored.Value);
            apply(slider.Value);
            slider.ValueChanged += change =>
            {
                stored.Value = change.Current;
                apply(change.Current);
            };
        }
    }

    /// <summary>
    /// At 34 the tools take 34% of the width and the console 66%.
    /// </summary>
    private void ApplySplit(float percent)
    {
        _split = percent;
        _view?.Style.Width = Length.Percent(100f - percent);
        _tools?.Style.Width = Length.Percent(percent);
        Stack();
        _service.DisplayStatus(string.Create(CultureInfo.InvariantCulture, $"Layout split {percent}"));
    }

    private void ApplyDpi(float dpi)
    {
        _document.ReferenceDpi = dpi;
        _service.DisplayStatus(string.Create(CultureInfo.InvariantCulture, $"Setting dpi: {dpi}"));
    }

    private void Stack()
    {
        // With a panel open, 34 stacks and makes the console 34% high, while 35 leaves the two
        // side by side. The same number thus serves as width and as height; null hands the height
        // back to the style sheet.
        var isStacked = _split <= DefaultLayout && _panels?.IsAnyOpen == true;
        _root.SetClass(StackedClass, isStacked);
        _view?.Style.Height = isStacked ? Length.Percent(_split) : null;
    }

    private void PlaceConsole()
    {
        if (_view is null)
        {
            Log.InfoFormat("[{0}] No output element found.", nameof(TesterGUIService));
            return;
        }

        var console = _service.Console;
        // Removed before the console is added, so that the search can't find a scroll view inside
        // the console's own element.
        _view.Find<ScrollViewElement>()?.RemoveFromParent();
        _view.Add(console.GetVisualElement());
        console.SetConsoleContainer(_view);
        console.IsVisible = _service.ConfigNode.console.showConsole;
    }

    private void BindWarning()
    {
        if (_root.Find<ButtonElement>(UIObjectNames.EventSystemActiveWarning) is { } warning)
        {
            warning.Style.Displayed = false;
            // Polled because a router can appear while the overlay is open, for instance with a
            // newly loaded scene.
            warning.Schedule(() => warning.Style.Displayed = GameInputSwitch.Active is not null).Every(WarningIntervalMs);
            warning.Clicked += () =>
            {
                GameInputSwitch.SwitchOffActive();
                // Hides the button at once instead of at the next poll, up to half a second later.
                warning.Style.Displayed = false;
            };
        }
    }
}
