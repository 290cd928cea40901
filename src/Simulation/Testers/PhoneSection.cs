/*
 * Offers toggles for phone traits and troubles, and a button that reports low memory. Each toggle
 * starts from the current setting and writes straight back to it.
 */
using Engine.Hosting;
using Engine.Runtime;
using Engine.Sound;
using Engine.Storage;
using Engine.Ui.Interaction;
using Kestrum.TesterGui;

namespace Simulation.Testers;

/// <summary>What a phone has and a desktop lacks.</summary>
internal static class PhoneSection
{
    public static void Fill(IElementFactory section)
    {
        // The notch belongs to the session, so a panel that is filled again finds the same one and
        // shows its true state.
        var notch = Session.State<Notch>();
        section.AddToggle("Soft keyboard", SoftKeyboard.IsSupported, isOn => SoftKeyboard.IsSupported = isOn);
        section.AddToggle("Notch and home bar", notch.IsShown, isOn => notch.IsShown = isOn);
        section.AddToggle("Disk is full", Files.SimulateDiskFull, isOn => Files.SimulateDiskFull = isOn);
        // The toggle is the inverse of the setting: on means that presets are not supported, hence
        // the negation both ways.
        section.AddToggle("Simple vibration motor", !Haptics.SupportsPresets, isOn => Haptics.SupportsPresets = !isOn);
        section.AddToggle("Development build", AppInfo.IsDebugBuild, isOn => AppInfo.IsDebugBuild = isOn);
        section.AddButton("Warn of low memory", GameHost.ReportLowMemory);
    }
}
