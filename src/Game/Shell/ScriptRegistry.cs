using Game.Base.Panels;

namespace Game.Shell;

/// <summary>
/// How the main scene's managers and screens find each other. It stands first in the scene, so it is there when any of them
/// wakes. The first registry outlives its scene: whoever reloads the main scene destroys it before.
/// Each feature declares its fields in a file of its own, and fills them from its own fragment of the scene.
/// </summary>
public sealed partial class ScriptRegistry : Component
{
    public required UIDialoguesManager uiDialoguesManager;
    public required ScreenFade screenFade;

    /// <summary>None before the main scene, and between a reset and its reload.</summary>
    public static ScriptRegistry? Instance => Singleton.Of<ScriptRegistry>();

    /// <summary>The instance, for code that only runs inside the main scene.</summary>
    public static ScriptRegistry Current => Instance ?? throw new InvalidOperationException("The main scene is not loaded.");

    /// <summary>A panel of the main scene. The content build sees to it that all <see cref="PanelIdsAttribute"/> are there.</summary>
    public static UIDialogueElement Panel(string id) =>
        Current.uiDialoguesManager.GetUIDialogue(id) ?? throw new InvalidOperationException($"The main scene has no panel \"{id}\".");

    protected override void OnWake() => Singleton.ClaimForGood(this);
}
