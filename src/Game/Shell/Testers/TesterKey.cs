using Engine.Inputs;
using Game.Base.Panels;
using Game.Shell.RemoteConfig;

namespace Game.Shell.Testers;

/// <summary>Control+Shift+F12 opens the testers' page, in the versions that the remote values allow. Nobody else ever loads it.</summary>
public sealed class TesterKey : Component
{
    public ContentRef<SceneObject> page = new();

    private Task<SceneObject>? _page;

    protected override void OnFrame()
    {
        if (Input.KeyDown(Key.F12) && Input.KeyHeld(Key.Control) && Input.KeyHeld(Key.Shift)
            && App.Current.GetController<RemoteConfigController>()?.IsDebugAllow() == true)
        {
            OpenAsync().Forget();
        }
    }

    private async Task OpenAsync()
    {
        var opened = await (_page ??= ContentSystem.Spawn(page, Placement).Task);

        // A new panel closes itself in its first frame.
        await Frames.Next(LifeToken);
        opened.Require<UIDialogueElement>().Show();
    }
}
