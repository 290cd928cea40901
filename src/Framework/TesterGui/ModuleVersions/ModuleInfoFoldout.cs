/*
 * Lists the core modules with their versions and can mark each row with what the backend reports.
 * FillContent builds the rows and remembers them by module id. The update button starts
 * CheckAsync, which asks VersionChecker and hands the entries to ProcessResponse; that finds each
 * row again through the same ids. FillContent must therefore have run before any response is
 * processed.
 */
using Engine.Hosting;
using Engine.Numerics;
using Engine.Ui.Elements;
using Engine.Ui.Elements.Controls;
using Kestrum.ModuleInfo;
using Kestrum.ModuleInfo.Data;
using static System.FormattableString;

namespace Kestrum.TesterGui;

/// <summary>The modules of this build, and on request what the installer backend knows about their versions.</summary>
public sealed class ModuleInfoFoldout : ITesterGUIFoldout
{
    private const int WeeksWorthTelling = 5;

    /// <summary>
    /// Rows by module id. If two modules share an id, the later row replaces the earlier one here,
    /// and only it can be marked.
    /// </summary>
    private readonly Dictionary<string, Element> moduleElementDict = [];
    private ButtonElement? updateButton;

    public string Name => "Core Module Versions";

    public void FillContent(IElementFactory factory)
    {
        var modules = CoreModuleInfo.ModulesSorted;
        factory.AddButton("Copy versions to clipboard", () =>
        {
            var lines = modules.Select(module => $"{module.displayName} : {Edition(module)}\n");
            Clipboard.Text = "Core Module Versions:\n" + string.Concat(lines);
            Log.Info("Module versions Copied to clipboard:\n");
        });
        updateButton = factory.AddButton("Check online for updates", () => CheckAsync(modules, factory).Forget());
        foreach (var module in modules)
        {
            moduleElementDict[module.id] = factory.AddCopiableValue(module.displayName, $"{module.id} {Edition(module)}");
        }
    }

    /// <summary>Marks the rows one after another, and then takes the button away.</summary>
    public async Task ProcessResponse(IEnumerable<CoreModuleDataWithStatus> entries, IElementFactory factory)
    {
        foreach (var entry in entries)
        {
            if (TryMark(entry, factory))
            {
                // The pause of some 5 to 20 ms follows marked rows only; skipped entries cost no
                // time.
                await Frames.Delay(Chance.Range(5, 20) / 1000.0, ClockKind.Real);
            }
        }

        // Reached only with a response in hand. After a failure the button stays, with the reason
        // as its text, and can be pressed again.
        updateButton?.Style.Displayed = false;
    }

    private static string Edition(CoreModuleData module) =>
        module.IsPublicStream ? $"{module.Version}" : $"{module.Version} / {module.subscriptionStream}";

    private static void Mark(Element row, CoreModuleDataWithStatus entry, IElementFactory factory)
    {
        // Buttons turn up in a search for labels too, so they are filtered out to keep the
        // positions: the first label is extended, the second hidden.
        var labels = row.FindAll<LabelElement>().Where(label => label is not ButtonElement).ToList();
        labels.ElementAtOrDefault(1)?.Style.Displayed = false;
        // The version is appended here because the label that showed it has just been hidden.
        if (entry.status == 0)
        {
            labels.FirstOrDefault()?.Text += $" [{entry.currentVersion}] (No known major issues)";
            Dim(row);
        }
        else
        {
            // A status outside 0 to 3 still shows its details, in white.
            factory.AddLabelTo(entry.statusDetails ?? "", row).Style.TextColour = entry.status switch
            {
                1 or 2 => UIStyles.warningColor,
                3 => UIStyles.errorColor,
                _ => Colour.White,
            };
            row.Style.Opacity = 1f;
        }

        if (entry.newerPublicVersionsCount > 0)
        {
            var behind = entry.latestNewerPublicVersionReleaseDate - entry.currentVersionReleaseDate;
            // Whole weeks, rounded down: 34 days give 4 and no age is told, 35 days give 5 and it
            // is. A negative span, as when the newer release has no date, also stays below the
            // limit.
            var weeks = (int)MathF.Floor((float)behind.TotalDays / 7f);
            var age = weeks < WeeksWorthTelling ? "" : Invariant($" ({weeks} weeks older than newest) ");
            factory.AddLabelTo(Invariant($"Module is {entry.newerPublicVersionsCount} versions behind{age}"), row);
        }
    }

    private static void Dim(Element row)
    {
        row.Find<ButtonElement>()?.Style.Displayed = false;
        row.Style.Opacity = 0.4f;
        row.Style.Left = 0f;
        row.Style.PaddingTop = 0f;
        row.Style.PaddingBottom = 0f;
        row.Style.FontSize = 8f;
    }

    /// <summary>
    /// True only if a row was marked. An entry without an id or with an unknown one is passed over,
    /// and an exception is logged here so that the remaining entries still get their turn.
    /// </summary>
    private bool TryMark(CoreModuleDataWithStatus entry, IElementFactory factory)
    {
        try
        {
            if (entry.moduleId is { } id && moduleElementDict.TryGetValue(id, out var row))
            {
                Mark(row, entry, factory);
                return true;
            }
        }
        catch (Exception failure)
        {
            Log.ErrorFormat("[TesterGUI:ModuleInfoFoldout] Exception when processing module status {0}", failure);
        }

        return false;
    }

    private async Task CheckAsync(IReadOnlyList<CoreModuleData> modules, IElementFactory factory)
    {
        updateButton?.Text = "Awaiting response....";
        try
        {
            // Null covers a refused request as well as an unreadable answer, and VersionChecker
            // has then logged the details.
            if (await new VersionChecker().CheckModules(modules) is { } entries)
            {
                await ProcessResponse(entries, factory);
            }
            else
            {
                updateButton?.Text = "No response";
                Log.Error("No response from installer backend.");
            }
        }
        catch (IOException)
        {
            // Thrown by CheckModules when no answer came at all.
            updateButton?.Text = "Exception while getting response.";
        }
    }
}
