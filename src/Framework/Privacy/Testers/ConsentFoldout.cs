/*
 * Draws the consent state for testers and lets them trigger the service's requests. FillContent
 * builds the controls and keeps references to them, ConsentReport supplies the texts, and Show
 * turns its blocks into labels. Service events, finished requests and the location look-up lead to
 * RefreshVisibleFoldouts, which redraws only open sections. The object outlives the controls it
 * fills, so the subscriptions, the location and the last failure carry over from one fill to the
 * next.
 */
using Engine.Hosting;
using Engine.Ui.Elements;
using Engine.Ui.Elements.Controls;
using Kestrum.TesterGui;

namespace Kestrum.Privacy;

/// <summary>The testers' panel for asking, managing and reading the consents. One lives for the whole run.</summary>
public sealed class ConsentFoldout : ITesterGUIFoldout
{
    public const string ServiceMapResourcePath = "TesterGUIFoldouts/consent_service";

    private readonly UsercentricsLocation _location = new();
    /// <summary>
    /// Kept after FillContent returns, because each later redraw makes new labels with it.
    /// </summary>
    private IElementFactory? _factory;
    private ConsentReport? _report;
    private FoldoutElement? _consentsFoldout;
    private FoldoutElement? _diagnosticsFoldout;
    private LabelElement? _lastRefreshLabel;
    /// <summary>
    /// A later success does not clear it, so Diagnostics goes on showing the latest failure.
    /// </summary>
    private string? _lastAskFailed;
    /// <summary>
    /// Stops a second fill from subscribing again, which would redraw the sections twice for one
    /// event.
    /// </summary>
    private bool _isSubscribed;

    public string Name => "Consent";

    private static string Now => GameClock.DeviceLocal.ToString("HH:mm:ss", CultureInfo.InvariantCulture);

    /// <summary>
    /// Read on first use and then kept, so a missing map is logged once and not at each redraw.
    /// </summary>
    private ServiceNames Names => field ??= ServiceNames.LoadServiceMap(ServiceMapResourcePath);

    public void FillContent(IElementFactory factory)
    {
        _factory = factory;
        if (Core.GetService<IConsentService>() is not { } service)
        {
            factory.AddLabel("IConsentService not available.");
            return;
        }

        // The report is new at each fill, but _location is shared, so the place is not looked up
        // again.
        _report = new ConsentReport(service, _location);
        if (!_isSubscribed)
        {
            _isSubscribed = true;
            service.ConsentStatusChanged += OnConsentStatusChanged;
            service.AskForConsentFailed += OnAskForConsentFailed;
        }

        factory.AddButton("Ask for consent (Legal)", () => AskForConsentLegalAsync(service).Forget());
        factory.AddButton("Open consent management", () => OpenConsentManagementAsync(service).Forget());
        factory.AddButton("Open / refresh consents list", ToggleConsentsList);
        factory.AddButton("Copy Legal list", CopyLegalListToClipboard);
        _lastRefreshLabel = factory.AddLabel("");
        _lastRefreshLabel.Style.Opacity = 0.8f;
        _consentsFoldout = AddSection(factory, "Consents", "Press 'Open / refresh consents list' to load.", RefreshConsentsList);
        _diagnosticsFoldout = AddSection(factory, "Diagnostics", "Expand to view service diagnostics.", RefreshDiagnostics);
        // Must follow the two assignments above, since the look-up reports back through them. Its
        // refresh skips closed sections, so the call below fills Diagnostics explicitly.
        _location.LoadUsercentricsLocalizationAsync(RefreshVisibleFoldouts).Forget();
        RefreshDiagnostics();
    }

    private static FoldoutElement AddSection(IElementFactory factory, string name, string placeholder, Action refresh)
    {
        var section = factory.AddSubFactory(name);
        section.AddLabel(placeholder);
        // Relies on the sub-factory's content being a foldout; any other element fails at this
        // cast.
        var foldout = (FoldoutElement)section.Content;
        foldout.Value = false;
        foldout.ValueChanged += change =>
        {
            // Only opening redraws. Closing leaves the old lines, which the next opening replaces.
            if (change.Current)
            {
                refresh();
            }
        };
        return foldout;
    }

    private Task AskForConsentLegalAsync(IConsentService service) =>
        RequestAsync("AskForConsentAsync(Legal)", () => service.AskForConsentAsync(ConsentType.Legal));

    private Task OpenConsentManagementAsync(IConsentService service) =>
        RequestAsync(nameof(service.OpenConsentManagementAsync), service.OpenConsentManagementAsync);

    private async Task RequestAsync(string name, Func<Task> request)
    {
        try
        {
            // Failures end in the log here, so the refreshes below run whether the request
            // succeeded or not.
            await request();
        }
        catch (Exception failure)
        {
            Log.ErrorFormat("[ConsentFoldout] {0} failed: {1}", name, ConsentReport.GetExceptionMessage(failure));
        }

        RefreshVisibleFoldouts();
        // Runs even for a closed section, so the asked flags in it are current after a request.
        RefreshDiagnostics();
    }

    private void OnConsentStatusChanged(ConsentType type, string? serviceId, ConsentStatus status) => RefreshVisibleFoldouts();

    private void OnAskForConsentFailed(string error)
    {
        _lastAskFailed = error;
        RefreshVisibleFoldouts();
    }

    private void ToggleConsentsList()
    {
        // Only ever opens: pressing the button again redraws the list. The value is set quietly so
        // that the explicit call below does the drawing, not the section's own handler.
        _consentsFoldout?.SetQuietly(true);
        RefreshConsentsList();
        RefreshDiagnostics();
    }

    private void CopyLegalListToClipboard()
    {
        if (_consentsFoldout is not { Value: true } || _report is null)
        {
            _lastRefreshLabel?.Text = "Expand 'Consents' first to copy the Legal list.";
            return;
        }

        // Redraws first, so that the panel and the copied text show the same state. The label is
        // written after this call, which would otherwise replace the text with its own refresh
        // time.
        RefreshConsentsList();
        Clipboard.Text = _report.LegalList(Names);
        _lastRefreshLabel?.Text = $"Copied Legal list: {Now}";
    }

    private void RefreshVisibleFoldouts()
    {
        if (_consentsFoldout is { Value: true })
        {
            RefreshConsentsList();
        }

        if (_diagnosticsFoldout is { Value: true })
        {
            RefreshDiagnostics();
        }
    }

    private void RefreshConsentsList()
    {
        Show(_consentsFoldout, _report?.Consents(Names));
        _lastRefreshLabel?.Text = $"Last refresh: {Now}";
    }

    private void RefreshDiagnostics() => Show(_diagnosticsFoldout, _report?.Diagnostics(_lastAskFailed));

    private void Show(FoldoutElement? section, ConsentReport.Block[]? blocks)
    {
        // Before a fill has found the service there is no section or report, and a refresh does
        // nothing.
        if (section is null || blocks is null || _factory is null)
        {
            return;
        }

        section.Clear();
        foreach (var (index, block) in blocks.Index())
        {
            if (index > 0)
            {
                section.Add(new Element { Style = { Height = 6f } });
            }

            var header = _factory.AddLabelTo(block.Header, section);
            header.Style.Bold = true;
            header.Style.MarginTop = 4f;
            foreach (var line in block.Lines)
            {
                // Markup is off so that texts such as "<no-id>" and "<empty>" appear literally and
                // are not read as tags.
                _factory.AddLabelTo(line, section).Markup = false;
            }
        }
    }
}
