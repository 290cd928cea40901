using Engine.Ui.Elements;
using Engine.Ui.Elements.Controls;
using Kestrum.Utility;

namespace Kestrum.TesterGui;

/// <summary>
/// The fold-outs of all panels for one opening of the overlay. What a panel throws, while it is filled or later from one of its
/// widgets, shows inside that panel.
/// </summary>
internal sealed class PanelColumn
{
    private const string LastOpenedKey = "FoldoutPref";
    private const string PreLog = "[TesterGUI:FillContent]";
    private const int NotableMs = 5;
    private const int AlarmingMs = 750;

    private readonly StringParam _lastOpened = new(LastOpenedKey, "");
    private readonly List<FoldoutElement> _foldouts = [];
    private readonly Element _list;

    /// <param name="tools">Emptied. The fold-outs go into the scroll view that it is or holds, if any.</param>
    /// <param name="service">Has the panels.</param>
    /// <param name="folded">Called when a panel has opened or closed.</param>
    public PanelColumn(Element tools, TesterGUIService service, Action folded)
    {
        _list = tools.Find<ScrollViewElement>() ?? tools;
        _list.Clear();
        var fillsAtOnce = service.ConfigNode.generalConfiguration.fillContentMoment == FillContentMoment.OnTesterGUIOpened;
        foreach (var panel in service.toolFoldouts ?? [])
        {
            var foldout = Add(panel, fillsAtOnce);
            foldout.ValueChanged += _ => folded();
            if (panel is ConsoleFoldout)
            {
                service.Console.consoleFoldout = foldout;
            }
        }
    }

    /// <summary>A panel with nothing to offer may hide itself, and then doesn't count.</summary>
    public bool IsAnyOpen => _foldouts.Exists(static foldout => foldout is { Value: true, Style.Displayed: true });

    private static void Fill(ITesterGUIFoldout panel, FoldoutFactory factory)
    {
        try
        {
            var time = new TimeTracker();
            panel.FillContent(factory);
            if (time.Millis > AlarmingMs)
            {
                EngineLog.Info($"{PreLog} Warning : Foldout '{panel.Name}' took {time} to populate");
            }
            else if (time.Millis > NotableMs)
            {
                Log.InfoFormat("{0} Foldout '{1}' took {2} to populate", PreLog, panel.Name, time);
            }
        }
        catch (Exception failure)
        {
            Describe(factory, "Exception when filling content:", failure);
            Log.InfoFormat("{0} Exception while getting foldout content for {1}: {2}", PreLog, panel, failure);
        }
    }

    private static void Describe(IElementFactory factory, string heading, Exception failure)
    {
        factory.AddLabel(heading);
        factory.Add(new LabelElement(failure.Message) { Style = { TextColour = UIStyles.exceptionColor } });
        factory.AddCopiableValue("Stack Trace", failure.StackTrace).AddClass("stackTrace");
    }

    /// <summary>Only the latest is kept: a dragged slider may throw in every frame.</summary>
    private static void ShowLaterFailures(FoldoutFactory factory)
    {
        Element? shown = null;
        factory.Content.Failed += failure =>
        {
            shown?.RemoveFromParent();
            shown = factory.AddRoundedBox();
            Describe(factory.GetFactory(shown), "Exception in this panel:", failure);
        };
    }

    private FoldoutElement Add(ITesterGUIFoldout panel, bool fillsAtOnce)
    {
        var factory = new FoldoutFactory(panel);
        var foldout = _list.Add((FoldoutElement)factory.Content);
        var isFilled = false;
        _foldouts.Add(foldout);
        ShowLaterFailures(factory);
        foldout.ValueChanged += change =>
        {
            if (change.Current)
            {
                _lastOpened.Value = panel.Name;
                FillOnce();
                (_list as ScrollViewElement)?.ScrollTo(foldout);
            }
        };

        // This one hides itself when it has nothing to offer, and nobody should have to open it to see it go.
        if (fillsAtOnce || panel is CustomParameters)
        {
            FillOnce();
        }

        if (panel.Name == _lastOpened.Value)
        {
            foldout.Value = true;
        }

        return foldout;

        void FillOnce()
        {
            if (!isFilled)
            {
                isFilled = true;
                Fill(panel, factory);
            }
        }
    }
}
