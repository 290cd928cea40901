/*
 * Tests the references that a document holds by loading their targets during the build, so a wrong
 * address or type is reported here and not met in play. References without a key are skipped.
 */
using Engine.Content;
using Engine.Documents;
using Engine.Loading;
using Engine.Objects;

namespace ContentBuild.Checks;

/// <summary>What is loaded later must exist now, and be what its field expects.</summary>
public sealed class ContentRefRule : DocumentRule
{
    public override void Check(CheckedDocument document)
    {
        foreach (var (holder, reference) in document.Values<ContentRef>().Where(found => found.Value.HasKey))
        {
            if (!Assets.Exists(reference.Address))
            {
                document.Report(holder, $"There is no file at \"{reference}\".");
            }
            else if (!Holds(reference))
            {
                document.Report(holder, $"\"{reference}\" holds no {reference.AssetType.Name}.");
            }
        }
    }

    private static bool Holds(ContentRef reference)
    {
        try
        {
            // A scene is loaded as its document and told by its kind, so a template at that
            // address is refused. Elsewhere a null result counts like an AssetException: the
            // reference doesn't hold its type.
            return reference.AssetType == typeof(Scene)
                ? Assets.Load<Document>(reference.Address) is { Kind: DocumentKind.Scene }
                : Assets.Load(reference.Address, reference.AssetType) != null;
        }
        catch (AssetException)
        {
            return false;
        }
    }
}
