namespace Game.Base.Panels;

/// <summary>
/// Finds a scene's panels by id. Behind those that its document lists, it takes in every panel of its scene that has an id.
/// </summary>
public sealed class UIDialoguesManager : Component
{
    public List<UIDialogueElement?> uIDialogues = [];

    public UIDialogueElement? GetUIDialogue(string id) => uIDialogues.Find(panel => panel != null && panel.dialogueID == id);

    public void CheckIfDialogueExists(string id) =>
        EngineLog.Info($"Dialogue with ID: {id} {(GetUIDialogue(id) != null ? "already exists" : "does not exist")} in the list.");

    protected override void OnWake()
    {
        var panels = (Owner.Scene?.Roots ?? []).SelectMany(root => root.AllInChildren<UIDialogueElement>(inactive: true));
        uIDialogues.AddRange([.. panels.Where(panel => panel.dialogueID is not "" && !uIDialogues.Contains(panel))]);
    }
}
