/*
 * Checks only the document at scenes/main: it groups the scene's UIDialogueElement objects by
 * dialogueID and compares the groups with the ids that Ids collects by reflection. An id without a
 * panel is reported at the document, and each further panel of an id at that panel itself.
 */
using System.Reflection;
using Engine.Runtime;
using Game.Base.Panels;

namespace ContentBuild.Checks;

/// <summary>Code uses the panels that it looks up without a check, so the main scene must have each of them, once.</summary>
public sealed class PanelRule : DocumentRule
{
    public override void Check(CheckedDocument document)
    {
        if (document.Document.Address != "scenes/main")
        {
            return;
        }

        var panels = document.All<UIDialogueElement>().ToLookup(panel => panel.dialogueID);
        foreach (var id in Ids())
        {
            if (!panels.Contains(id))
            {
                document.Report(document, $"The main scene needs a panel with the id \"{id}\".");
            }

            // A lookup gives an empty sequence for an id that it lacks, so nothing more is said
            // about a missing panel.
            foreach (var twin in panels[id].Skip(1))
            {
                document.Report(twin, $"There is a panel with the id \"{id}\" already.");
            }
        }
    }

    private static IEnumerable<string> Ids() => TypeRegistry.GameTypes
        .Where(type => type.IsDefined(typeof(PanelIdsAttribute)))
        .SelectMany(type => type.GetFields())
        .Select(field => field.GetRawConstantValue())
        .OfType<string>();
}
