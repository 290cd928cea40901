using Engine.Ui.Elements;
using Engine.Ui.Elements.Controls;

namespace Kestrum.CrossPromo.MockUI;

/// <summary>A cover with one button, to put where the More Games page would be. It outlasts scenes, and goes when that is clicked.</summary>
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
