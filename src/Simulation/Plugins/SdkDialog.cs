using Engine.Loading;
using Engine.Objects;
using Engine.Runtime;
using Engine.Ui;
using Engine.Ui.Interaction;
using Engine.Ui.Widgets;

namespace Simulation.Plugins;

/// <summary>
/// A dialog that a simulated SDK lays over the game, whatever scene that is in. Its template has a canvas and an opacity group on the
/// root. Main thread.
/// </summary>
internal sealed class SdkDialog
{
    private const float FadeSeconds = 0.18f;

    private readonly SceneObject _root;
    private readonly Action _back;
    private bool _isClosed;
    private Action? _whenGone;

    /// <param name="template">Its address.</param>
    /// <param name="pausesGame">Whether game time stands meanwhile.</param>
    /// <param name="back">What Escape does. It never reaches the game behind.</param>
    public SdkDialog(string template, bool pausesGame, Action back)
    {
        var original = Assets.Require<SceneObject>(template);
        _root = Things.Clone(original);
        _root.Name = original.Name;
        _back = back;
        Scenes.KeepAcrossScenes(_root);
        TakePointer(_root);
        EscapeKey.AddOverlay(back);
        GameClock.Hold(this, pausesGame);
        FadeAsync().Forget();
    }

    public SceneObject this[string path] =>
        _root.Placement.FindBelow(path)?.Owner ?? throw new InvalidOperationException($"\"{_root.Name}\" has no part \"{path}\".");

    public void OnClick(string path, Action action) => this[path].Require<Button>().Click.Add(action);

    /// <summary>An SDK's screen gets the clicks also when the game's own UI is silenced, as under the testers' overlay.</summary>
    public static void TakePointer(SceneObject screen)
    {
        if (PointerRouter.Current is null)
        {
            screen.Add<PointerRouter>();
        }
    }

    /// <summary>It takes no more clicks from now on, and fades away.</summary>
    public void Close(Action? whenGone = null)
    {
        _whenGone = whenGone;
        _isClosed = true;
        _root.Require<OpacityGroup>().Interactable = false;
        EscapeKey.RemoveOverlay(_back);
        GameClock.Hold(this, false);
    }

    private async Task FadeAsync()
    {
        var group = _root.Require<OpacityGroup>();
        await Frames.Until(() =>
        {
            // A long frame, as at the start, must not swallow the fade.
            var step = Math.Min(GameClock.RealDelta, 0.05f) / FadeSeconds;
            group.Opacity = Math.Clamp(group.Opacity + (_isClosed ? -step : step), 0f, 1f);
            return _isClosed && group.Opacity == 0f;
        });
        Things.Destroy(_root);
        _whenGone?.Invoke();
    }
}
