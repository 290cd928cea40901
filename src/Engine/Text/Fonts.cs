using System.Collections.ObjectModel;

namespace Engine.Text;

/// <summary>The fonts that help every other font.</summary>
public static class Fonts
{
    /// <summary>Asked last, in order. None unless the typography or the game names some; behind them there is no hidden font.</summary>
    public static FontList? ProjectFallbacks
    {
        get => Typography.Current.InstalledFallbacks;
        set
        {
            Typography.Current.InstalledFallbacks = value;
            NoteChange();
        }
    }

    /// <summary>A list of fallbacks has changed; shown labels lay themselves out again.</summary>
    internal static event Action? Changed
    {
        add => Session.State<State>().Changed += value;
        remove => Session.State<State>().Changed -= value;
    }

    internal static int Revision => Session.State<State>().Revision;

    internal static void NoteChange()
    {
        var state = Session.State<State>();
        state.Revision++;
        state.Changed?.Invoke();
    }

    private sealed class State
    {
        public int Revision;
        public Action? Changed;
    }
}

/// <summary>A list of fallback fonts. Texts follow every change to it.</summary>
public sealed class FontList : Collection<Font>
{
    protected override void InsertItem(int index, Font item)
    {
        base.InsertItem(index, item);
        Fonts.NoteChange();
    }

    protected override void SetItem(int index, Font item)
    {
        base.SetItem(index, item);
        Fonts.NoteChange();
    }

    protected override void RemoveItem(int index)
    {
        base.RemoveItem(index);
        Fonts.NoteChange();
    }

    protected override void ClearItems()
    {
        base.ClearItems();
        Fonts.NoteChange();
    }
}
