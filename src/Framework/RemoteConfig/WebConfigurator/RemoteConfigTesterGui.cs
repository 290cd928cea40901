using Engine.Ui.Elements;
using Kestrum.TesterGui;

namespace Kestrum.WebConfigurator;

/// <summary>Tester mode and a download by hand. The outcomes are kept from one opening of the overlay to the next.</summary>
public sealed class RemoteConfigTesterGui : ITesterGUIFoldout
{
    private const string DownloadLead = "Download status: : ";
    private const string ApplyLead = "Apply status: : ";

    private string _lastManualDownloadResult = "Unknown";
    private string _lastApplyResult = "Unknown";
    private LabelElement? _lastDownloadResultLabel;
    private LabelElement? _lastApplyResultLabel;

    public string Name => "Web Configurator";

    private static string Now => GameClock.DeviceLocal.ToString("T", CultureInfo.CurrentCulture);

    public void FillContent(IElementFactory factory)
    {
        if (Core.GetService<WebConfiguratorService>() is not { } service)
        {
            factory.AddLabel("Web configurator service not available.");
            return;
        }

        service.ConfigDiffApplied -= OnApplied;
        service.ConfigDiffApplied += OnApplied;
        var testerMode = factory.AddLabel(TesterModeLine());
        factory.AddButton("Toggle Tester Mode", () =>
        {
            service.TesterMode = !service.TesterMode;
            testerMode.Text = TesterModeLine();
        });
        factory.AddButton("Download remote config", () =>
        {
            _lastDownloadResultLabel?.Text = $"{DownloadLead}Downloading... (Started {Now})";
            service.DownloadConfigDiff(OnDownloaded);
        });
        _lastDownloadResultLabel = factory.AddLabel(DownloadLead + _lastManualDownloadResult);
        _lastApplyResultLabel = factory.AddLabel(ApplyLead + _lastApplyResult);

        string TesterModeLine() => "Tester Mode Status: " + (service.TesterMode ? "On" : "Off");
    }

    private static string StatusOf(bool succeeded) => $"{(succeeded ? "Success" : "Failure")} ({Now})";

    private void OnDownloaded(bool succeeded, string? diff)
    {
        _lastManualDownloadResult = StatusOf(succeeded);
        _lastDownloadResultLabel?.Text = DownloadLead + _lastManualDownloadResult;
    }

    private void OnApplied()
    {
        _lastApplyResult = StatusOf(succeeded: true);
        _lastApplyResultLabel?.Text = ApplyLead + _lastApplyResult;
    }
}
