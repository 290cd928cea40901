using Engine.Loading;
using Engine.Objects;
using Engine.Text;
using Simulation.Plugins;

namespace Simulation.Ads.Screens;

/// <summary>The mediation SDK's own page for testers: its state at the moment when it was opened.</summary>
public sealed class MediationDebugger : Component
{
    public required Label report;

    public static void Open(IEnumerable<string> lines)
    {
        var page = Things.Clone(Assets.Require<SceneObject>("ads/debugger")).Require<MediationDebugger>();
        Scenes.KeepAcrossScenes(page.Owner);
        SdkDialog.TakePointer(page.Owner);
        page.report.Text = string.Join('\n', lines);
    }

    public void Close() => Things.Destroy(Owner);
}
