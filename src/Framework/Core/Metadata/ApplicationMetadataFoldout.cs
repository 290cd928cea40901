/*
 * Shows a tester the app's identifiers from three sources: the host, the metadata service and the
 * config node. They are asked anew when the content is filled, and a missing service or node does
 * not stop the rest.
 */
using Engine.Hosting;
using Kestrum.Metadata.Configuration;
using Kestrum.TesterGui;

namespace Kestrum.Metadata;

public sealed class ApplicationMetadataFoldout : ITesterGUIFoldout
{
    public string Name => "Application Metadata";

    public void FillContent(IElementFactory factory)
    {
        factory.AddCopiableValue("App identifier", AppInfo.PackageId);
        if (Core.GetService<IApplicationMetadataService>()?.StoreApplicationIdentifier is { } identifier)
        {
            factory.AddCopiableValue("StoreApplicationIdentifier", identifier);
        }
        else
        {
            factory.AddLabel("StoreApplicationIdentifier: No metadata service or value not set");
        }

        // Without the node the row is left out.
        if (Core.Config.GetConfigNode<ApplicationMetadataConfigNode>(ApplicationMetadataConfigNode.ConfigKey) is { } node)
        {
            factory.AddCopiableValue("AppStore Id (meta)", node.appStoreId);
        }
    }
}
