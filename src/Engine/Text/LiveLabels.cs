using Engine.Languages;

namespace Engine.Text;

/// <summary>The labels that are shown. Changed ones are arranged right after the UI's layout, whether or not the frame is drawn.</summary>
internal sealed class LiveLabels
{
    public Action<RichLabel>? Regenerated;

    private const int AfterUiLayout = 1000;

    private readonly HashSet<Label> _labels = [];
    private readonly Queue<Label> _changed = [];

    public LiveLabels()
    {
        FrameLoop.Register(FrameStep.Layout, ArrangeChanged, AfterUiLayout);
        Fonts.Changed += MarkAllDirty;
        Locales.SelectedChanged += _ => MarkAllDirty();
    }

    /// <summary>For measuring a text that no label holds.</summary>
    public TextLayout Scratch => field ??= new();

    public void Add(Label label) => _labels.Add(label);

    public void Remove(Label label) => _labels.Remove(label);

    public void Queue(Label label)
    {
        label.IsQueued = true;
        _changed.Enqueue(label);
    }

    private void MarkAllDirty()
    {
        foreach (var label in _labels)
        {
            label.MarkDirty();
        }
    }

    // What a listener changes waits for the next pass, so that two of them can't keep a frame from ending.
    private void ArrangeChanged()
    {
        for (var left = _changed.Count; left > 0; left--)
        {
            var label = _changed.Dequeue();
            label.IsQueued = false;
            if (label.IsLive)
            {
                label.Run(static live => _ = ((Label)live).Layout);
            }
        }
    }
}
