using Engine.Ui.Elements;
using Engine.Ui.Elements.Controls;

namespace Kestrum.CrossPromo.MockUI;

/// <summary>A cover with one button, in the place of the More Games page. It outlasts scenes, and goes with a click.</summary>
[Needs(typeof(UiDocument))]
public sealed class FullScreenHideMoreGamesMock : Component
{
    public event Action? Clicked;

    protected override void OnWake() => Scenes.KeepAcrossScenes(Owner);

    // The document has its elements only once it is enabled.
    protected override void OnEnabled() => Owner.Require<UiDocument>().Root?.Find<ButtonElement>()?.Clicked += Close;

    private void Close()
    {
        Clicked?.Invoke();
        Things.Destroy(Owner);
    }
}
