/*
 * Builds the panel for the plugin switches in three nested levels: class, method and switches.
 * Choosing a class refills the part below it through FillClass, and choosing a method refills the
 * innermost part through FillSwitches. The controls write directly to the PluginSwitches they were
 * built for.
 */
using Engine.Plugins;
using Engine.Ui.Elements;
using Kestrum.TesterGui;

namespace Simulation.Testers;

/// <summary>The switches of one simulated class, or of one of its methods.</summary>
internal static class SwitchesSection
{
    private const string WholeClass = "(all)";
    private const float LongestDelay = 60f;

    public static void Fill(IElementFactory section)
    {
        // Titles are the short names after the last dot. If two classes share one, as a.Foo and
        // b.Foo do, both keep their full names, because a double title would make ToDictionary
        // throw.
        var classes = PluginHost.ClassNames.GroupBy(name => name[(name.LastIndexOf('.') + 1)..])
            .SelectMany(namesakes => namesakes.Select(name => (Title: namesakes.Count() == 1 ? namesakes.Key : name, Name: name)))
            .ToDictionary(each => each.Title, each => each.Name);
        var titles = classes.Keys.Order(StringComparer.OrdinalIgnoreCase).ToList();
        // Without this return, titles[0] below would fail when no class is registered.
        if (titles.Count == 0)
        {
            return;
        }

        // A factory with an element of its own can be cleared and refilled without touching the
        // dropdown above it.
        var ofClass = section.GetFactory(new Element());
        section.AddDropdownField("Class", title => FillClass(ofClass, classes[title]), titles);
        section.Add(ofClass.Content);
        FillClass(ofClass, classes[titles[0]]);
    }

    private static void FillClass(IElementFactory factory, string className)
    {
        factory.Clear();
        var ofMethod = factory.GetFactory(new Element());
        void Choose(string method) =>
            FillSwitches(ofMethod, method == WholeClass ? PluginHost.SwitchesOf(className) : PluginHost.SwitchesOf(className, method));

        factory.AddDropdownField("Method", Choose, [WholeClass, .. PluginHost.MethodsOf(className)]);
        factory.Add(ofMethod.Content);
        // Fills the switches at once, before the tester has chosen a method.
        Choose(WholeClass);
    }

    private static void FillSwitches(IElementFactory factory, PluginSwitches switches)
    {
        factory.Clear();
        // An empty field stands for no set result, so it is stored as null and not as an empty
        // text.
        var next = factory.AddTextField("Next answer", switches.NextResult ?? "", text => switches.NextResult = text is "" ? null : text);

        // It counts once, and the field shows when it has been used.
        next.Schedule(() => next.SetQuietly(switches.NextResult ?? "")).Every(250);

        factory.AddSlider("Delay in seconds", 0f, LongestDelay, (float)switches.Delay, seconds => switches.Delay = seconds);
        factory.AddToggle("Refuses every call", switches.Refuse, isOn => switches.Refuse = isOn);
        factory.AddToggle("Never answers", switches.IsSilent, isOn => switches.IsSilent = isOn);
        factory.AddToggle("Waits for the player", switches.WaitsForPlayer, isOn => switches.WaitsForPlayer = isOn);
    }
}
