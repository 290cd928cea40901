/*
 * Carries what is known of one framework module, and maps the installer's XML for the serializer.
 * CoreModuleInfo fills CoreModuleData from JSON and keys it by id.
 */
using System.Xml.Serialization;

namespace Kestrum.ModuleInfo.Data;

public sealed class CoreModuleData
{
    public string id = "";
    public string version = "";
    public string displayName = "";
    public string subscriptionStream = "";

    /// <summary>The first four numbers before any "/"; 0.0.0 when that is no version.</summary>
    public Version Version =>
        Version.TryParse(string.Join('.', version?.Split('/')[0].Split('.').Take(4) ?? []), out var parsed) ? parsed : new Version(0, 0, 0);

    public bool IsPublicStream => subscriptionStream == "public";

    public bool IsCustomStream => subscriptionStream is not ("public" or "alpha");

    public string Stream => subscriptionStream;
}

/// <summary>The installer's record of a project's modules. The game never reads it.</summary>
public static class InstallerXml
{
    public sealed class InstalledModules
    {
        [XmlElement("Modules")]
        public Modules? moduleRoot;
    }

    public sealed class Modules
    {
        /// <summary>
        /// As an XmlElement, the array is read from repeated Module elements with no element around
        /// them.
        /// </summary>
        [XmlElement("Module")]
        public Module[] modules = [];
    }

    public sealed class Module
    {
        [XmlAttribute]
        public string? Id;

        [XmlAttribute]
        public string? version;

        [XmlAttribute]
        public string? subscriptionStream;
    }
}
