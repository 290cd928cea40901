/*
 * Draws a block with the controller's state on top and, for each provider, a name, two buttons and
 * a status line. The constructor makes all elements once; after that timers only rewrite their
 * texts and colours. Refresh handles the title, the controller line and the mark on the current
 * provider, and pauses when the parent fold-out is closed. The providers' own status lines run on
 * separate timers, which that pause doesn't touch.
 */
using Engine.Numerics;
using Engine.Ui.Elements;
using Engine.Ui.Elements.Controls;
using Kestrum.TesterGui;

namespace Kestrum.Advertisements.Panels;

/// <summary>The live state of a unit and its providers. A provider's buttons go past the controller and its selector.</summary>
public sealed class AdUnitControllerStatus<T> : IGetVisualElement where T : class, IAdResult
{
    private const string Placement = "testergui";
    private const int StatusRefreshTime = 100;
    private const float LabelOpacity = 0.7f;
    private const float ButtonHeight = 20f;

    private static readonly Colour SelectedProviderColor = new(0.6f, 0.3f, 0.7f, 0.8f);

    /// <summary>
    /// Cuts the type's name down to the unit's: "IRewardedAdResult" loses "Result" and "Ad" to
    /// become "IRewarded", and the range drops the leading "I", which leaves "Rewarded". A result
    /// type has to follow this pattern to get a sensible title.
    /// </summary>
    private readonly string _adUnitName = Without(Without(typeof(T).Name, "Result"), "Ad")[1..];
    /// <summary>
    /// Filled once by the constructor, so a provider that joins the controller later gets no row
    /// and no highlight.
    /// </summary>
    private readonly Dictionary<IAdUnitProvider<T>, LabelElement> _providerStatusLabels = [];
    private readonly IAdUnitController<T> _controller;
    private readonly IElementFactory _factory;
    private readonly LabelElement _controllerLine;
    private bool _update = true;

    /// <param name="factory">Makes the block's own fold-out.</param>
    /// <param name="controller">Of the unit that it shows.</param>
    /// <param name="parent">See <see cref="AttachToFoldoutWIthUpdates"/>.</param>
    /// <param name="startOpen">Whether it is open at first.</param>
    public AdUnitControllerStatus(
        IElementFactory factory, IAdUnitController<T> controller, FoldoutElement? parent = null, bool startOpen = false)
    {
        // Has to be set before the first Refresh at the end of the constructor, which reads it.
        _controller = controller;
        _factory = factory.GetSubFactory("");
        _factory.IsExpanded = startOpen;
        if (parent is not null)
        {
            AttachToFoldoutWIthUpdates(parent);
        }

        _controllerLine = _factory.AddLabel("Controller status:");
        foreach (var provider in controller.Providers)
        {
            AddProvider(provider);
        }

        // The timer works only while the block is expanded. The direct call after it gives a block
        // that starts closed its title too, which would otherwise wait for the first opening.
        _factory.ExecuteEvery(Refresh, StatusRefreshTime, onlyWhenExpanded: true);
        Refresh();
    }

    /// <summary>
    /// Asks the controller itself, unlike Refresh, which asks the providers one by one.
    /// </summary>
    public bool IsReady => _controller.IsReady;

    /// <summary>
    /// Lets the block be handed straight to a method that takes an element, such as a factory's
    /// Add.
    /// </summary>
    public static implicit operator Element(AdUnitControllerStatus<T> status) => status.GetVisualElement();

    public Element GetVisualElement() => _factory.Content;

    /// <summary>From that fold-out's next closing on, the controller's part is refreshed only while it is open.</summary>
    public void AttachToFoldoutWIthUpdates(FoldoutElement parent) => parent.ValueChanged += change => _update = change.Current;

    private static string Without(string text, string part) => text.Replace(part, "", StringComparison.Ordinal);

    /// <summary>
    /// Also takes the unit's name out, since the title already has it: for the rewarded unit
    /// "MeticaRewardedProvider" becomes "MeticaRewarded" and then "Metica".
    /// </summary>
    private string ShortNameOf(IAdUnitProvider<T> provider) => Without(Without(provider.GetType().Name, "Provider"), _adUnitName);

    private void AddProvider(IAdUnitProvider<T> provider)
    {
        var label = _factory.AddLabel(ShortNameOf(provider));
        label.Style.MarginRight = Length.Percent(25);
        label.Style.MarginLeft = -2f;
        label.Style.Opacity = LabelOpacity;
        _providerStatusLabels[provider] = label;

        var row = new Element { Style = { Direction = FlexDirection.Row, Height = ButtonHeight, Gap = 5f } };
        row.Name = provider.GetType().Name;
        _factory.Add(row);
        AddButton("Prepare", () => provider.Prepare(Placement));
        AddButton("Show", () => provider.Show(Placement));

        var status = _factory.AddLabel("Status: ");
        status.Style.PaddingBottom = 30f;
        // Polled, so the line shows changes whether they came from these buttons or from the
        // controller.
        _factory.ExecuteEvery(
            () => status.Text = $"   Status: [{provider.State}]\n   [Ready:{provider.IsReady}]", StatusRefreshTime, onlyWhenExpanded: true);

        void AddButton(string text, Action call)
        {
            var button = _factory.AddButtonTo(text, call, row);
            button.Name = text;
            var style = button.Style;
            style.Width = Length.Percent(47);
            style.Height = ButtonHeight;
            style.MinHeight = ButtonHeight;
            style.PaddingTop = 0f;
            style.PaddingBottom = 0f;
        }
    }

    private void Refresh()
    {
        if (!_update)
        {
            return;
        }

        // Not the unit's own IsReady, which would log its "false" ten times a second.
        var isReady = _controller.Providers.Any(static provider => provider.IsReady);
        // Read once per refresh, so that the text and the highlight below agree on the same
        // provider. It is null when none is active.
        var active = _controller.CurrentProvider;
        _factory.Text = $"Controller Status {_adUnitName} {(isReady ? " Ready" : "")}";
        _controllerLine.Text = active is null
            ? $"No active provider: [Null] [State:{_controller.State}]"
            : $"Active provider: [{ShortNameOf(active)}]\n[Ready:{isReady}] [State:{_controller.State}]";
        foreach (var (provider, label) in _providerStatusLabels)
        {
            // Sets every label on each pass, because the provider that was current before has to
            // lose its colour. With no active provider none matches and all go back to the
            // default.
            label.Style.Background = provider == active ? SelectedProviderColor : default;
        }
    }
}
