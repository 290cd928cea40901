using Game.Shell.Panels;

namespace ContentBuild.Checks;

/// <summary>Code uses the panels that it looks up without a check, so the main scene must have each of them, once.</summary>
public sealed class PanelRule : DocumentRule
{
    /// <summary>The hero set-up brings these itself, and is over before the main scene begins.</summary>
    private static readonly string[] OfTheSetUp =
        [PanelId.CharacterSelection, PanelId.CustomizationConfirmation, PanelId.NameInput, PanelId.SwipeHint];

    public override void Check(CheckedDocument document)
    {
        if (document.Document.Address != "scenes/main")
        {
            return;
        }

        var panels = document.All<UIDialogueElement>().ToLookup(panel => panel.dialogueID);
        foreach (var id in typeof(PanelId).GetFields().Select(field => field.GetRawConstantValue()).OfType<string>().Except(OfTheSetUp))
        {
            if (!panels.Contains(id))
            {
                document.Report(document, $"The main scene needs a panel with the id \"{id}\".");
            }

            foreach (var twin in panels[id].Skip(1))
            {
                document.Report(twin, $"There is a panel with the id \"{id}\" already.");
            }
        }
    }
}
