using Game.Base.Panels;
using Game.Shell;

namespace Game.Character.Screens;

/// <summary>
/// Screens that belong to one day. They stand among the main scene's for as long as the day is built, and their panels answer to their
/// ids before those of the main scene do.
/// </summary>
public sealed class GuestScreens : Component
{
    public required SceneObject screens;

    private SceneObject? _built;
    private List<UIDialogueElement> _panels = [];

    /// <summary>Begins the <see cref="Invitation"/> of that name.</summary>
    [ContentHook]
    public void Invite(string name)
    {
        if (_built.Alive()?.AllInChildren<Invitation>().Find(candidate => candidate.Name == name) is { } invitation)
        {
            invitation.Begin();
        }
        else
        {
            EngineLog.Error($"The day has no invitation \"{name}\".");
        }
    }

    protected override void OnFirstFrame()
    {
        if (ScriptRegistry.Instance is { } registry)
        {
            _built = Things.Clone(screens, registry.guestScreens);
            _panels = _built.AllInChildren<UIDialogueElement>(inactive: true).FindAll(static panel => panel.dialogueID is not "");
            registry.uiDialoguesManager.uIDialogues.InsertRange(0, _panels);
        }
    }

    protected override void OnDestroyed()
    {
        _panels.ForEach(static panel => ScriptRegistry.Instance?.uiDialoguesManager.uIDialogues.Remove(panel));
        Things.Destroy(_built);
    }
}
