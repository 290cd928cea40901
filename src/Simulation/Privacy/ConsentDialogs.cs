using Engine.Ui;
using Engine.Ui.Widgets;
using Simulation.Plugins;

namespace Simulation.Privacy;

/// <summary>One visit to the platform's two dialogs: the short question, and the list with a switch for each service.</summary>
/// <param name="record">Gets the decision.</param>
/// <param name="pausesGame">Whether game time stands meanwhile.</param>
/// <param name="over">Called once, when the last dialog has closed.</param>
internal sealed class ConsentDialogs(ConsentRecord record, bool pausesGame, Action over)
{
    private SdkDialog? _dialog;

    /// <summary>It can only be answered: Escape is neither a yes nor a no.</summary>
    public void ShowFirstLayer()
    {
        var dialog = Open("ui/consent/first-layer", back: () => { });
        dialog.OnClick("Choose", ShowSecondLayer);
    }

    public void ShowSecondLayer()
    {
        var dialog = Open("ui/consent/second-layer", Leave);
        var switches = ConsentRecord.Services.ToDictionary(service => service.Id, service => dialog[service.Name].Require<Toggle>());
        foreach (var (id, toggle) in switches)
        {
            toggle.SetQuietly(record.Allows(id));
            toggle.Interactable = record.IsForGrownUp;
            toggle.Owner.Require<OpacityGroup>().Opacity = record.IsForGrownUp ? 1f : 0.35f;
        }

        dialog["Decisions"].SetActive(record.IsForGrownUp);
        dialog["Protected"].SetActive(!record.IsForGrownUp);
        dialog.OnClick("Close", Leave);
        dialog.OnClick("Save", () => Decide(switches.Where(each => each.Value.IsOn).Select(each => each.Key)));
    }

    private SdkDialog Open(string template, Action back)
    {
        _dialog?.Close();
        _dialog = new SdkDialog(template, pausesGame, back);
        _dialog.OnClick("AcceptAll", () => Decide(ConsentRecord.Everything));
        _dialog.OnClick("RefuseAll", () => Decide([]));
        return _dialog;
    }

    private void Decide(IEnumerable<string> allowed)
    {
        record.Decide(allowed);
        Leave();
    }

    private void Leave()
    {
        if (record.IsOpenQuestion)
        {
            ShowFirstLayer();
            return;
        }

        _dialog?.Close();
        over();
    }
}
