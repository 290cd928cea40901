/*
 * Lists region, language, platform, build, graphics and file paths as plain labels or as values
 * that can be copied. FillContent reads them at the moment it runs and doesn't refresh them
 * afterwards. The graphics limits go into a section of their own, which AddLimits fills.
 */
using System.Runtime.InteropServices;
using Engine.Hosting;
using Engine.Storage;
using static System.FormattableString;

namespace Kestrum.TesterGui;

/// <summary>The facts about device and build that a bug report needs.</summary>
public sealed class BasicAppInfoFoldout : ITesterGUIFoldout
{
    public string Name => "Basic App Info";

    public void FillContent(IElementFactory factory)
    {
        factory.AddLabel($"RegionInfo.CurrentRegion: {RegionInfo.CurrentRegion.TwoLetterISORegionName}");
        factory.AddLabel($"AppInfo.SystemLanguage: {AppInfo.SystemLanguage.EnglishName}");
        factory.AddLabel($"Platform: {RuntimeInformation.RuntimeIdentifier}");
        // An installer that is null or empty gets no row at all, rather than a label without a
        // value.
        if (AppInfo.Installer is { Length: > 0 } installer)
        {
            factory.AddLabel($"Installer: {installer}");
        }

        factory.AddLabel($"Company name: {AppInfo.Company}");
        factory.AddCopiableValue("Product Name", AppInfo.Product);
        factory.AddCopiableValue("Vantry Version", AppInfo.EngineVersion);
        factory.AddCopiableValue("Operating System", AppInfo.OperatingSystem);
        factory.AddCopiableValue("Graphics Device Name", AppInfo.GraphicsName);
        factory.AddCopiableValue("Graphics API", "OpenGL");
        factory.AddCopiableValue("Graphics API Details", AppInfo.GraphicsVersion);
        // Without a current graphics device the default limits are shown, and their memory of 0
        // appears as "Unknown".
        AddLimits(factory.AddSubFactory("More Graphics Info"), GraphicsDevice.Current?.ReadLimits() ?? default);

        factory.AddCopiableValue("Version:", AppInfo.Version);
        factory.AddCopiableValue("Persistent Data Path", Files.Persistent);
        factory.AddCopiableValue("Console log path", AppInfo.LogPath);
    }

    private static void AddLimits(IElementFactory section, GraphicsLimits limits)
    {
        // Less than 1 MB counts as not known, so 0 gives "Unknown" and 4096 gives "4096 MB". The
        // invariant format keeps the text the same whatever the device's culture.
        var memory = limits.MemoryMegabytes < 1 ? "Unknown" : Invariant($"{limits.MemoryMegabytes} MB");
        section.AddCopiableValue("Graphics Memory Size", memory);
        section.AddCopiableValue("Graphics Shader Level", Invariant($"{limits.ShaderLevel}"));
        section.AddCopiableValue("Supports Compute Shaders", limits.HasComputeShaders.ToString());
        section.AddCopiableValue("Max Texture Size", Invariant($"{limits.LargestTexture} px"));
    }
}
