using Game.Shell.Panels;

namespace ContentBuild.Checks;

/// <summary>Code uses the panels that it looks up without a check, so their scene must have each of them, once.</summary>
public sealed class PanelRule : DocumentRule
{
    /// <summary>The hero set-up is over before the main scene begins.</summary>
    private static readonly string[] InBootScene = [PanelId.CharacterSelection, PanelId.CustomizationConfirmation, PanelId.NameInput, PanelId.SwipeHint];

    public override void Check(CheckedDocument document)
    {
        var isBoot = document.Document.Address == "scenes/boot";
        if (!isBoot && document.Document.Address != "scenes/main")
        {
            return;
        }

        var panels = document.All<UIDialogueElement>().ToLookup(panel => panel.dialogueID);
        foreach (var id in typeof(PanelId).GetFields().Select(field => field.GetRawConstantValue()).OfType<string>())
        {
            if (InBootScene.Contains(id) == isBoot && !panels.Contains(id))
            {
                document.Report(document, $"The {(isBoot ? "boot" : "main")} scene needs a panel with the id \"{id}\".");
            }

            foreach (var twin in panels[id].Skip(1))
            {
                document.Report(twin, $"There is a panel with the id \"{id}\" already.");
            }
        }
    }
}
