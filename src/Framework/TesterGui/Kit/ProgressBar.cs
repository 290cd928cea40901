/*
 * Draws a labelled bar from two nested elements: _boxParent is the track and _box the coloured
 * fill inside it. NormalizedValue, from 0 to 1, is the one stored value; Percent converts to and
 * from it. Its setter and that of RightToLeft both end in ShowValue, which turns value and
 * direction into the width of the fill.
 */
using Engine.Numerics;
using Engine.Ui.Elements;

namespace Kestrum.TesterGui;

public interface IProgressBar : IGetVisualElement
{
    string Text { get; set; }

    /// <summary>The fill holds on to the right edge, and shows what remains rather than the value.</summary>
    bool RightToLeft { get; set; }

    bool IsWarning { get; set; }

    int Percent { get; set; }

    float NormalizedValue { get; set; }

    /// <summary>Off, the bar is dimmed.</summary>
    bool IsActive { get; set; }
}

public sealed class ProgressBar : Element, IProgressBar
{
    private const float InactiveOpacity = 0.4f;
    private const float FillInset = 1f;

    private readonly LabelElement _label;
    private readonly Element _boxParent;
    private readonly Element _box;

    public ProgressBar(IElementFactory factory, string name)
    {
        _label = factory.AddLabelTo("", this);
        _boxParent = factory.AddLabelTo("", this);
        _boxParent.Style.MarginBottom = 10f;
        // Top and Bottom give the fill its height. RightToLeft pins one side and ShowValue sets
        // the width, so the fill grows from the pinned side.
        _box = _boxParent.Add(new Element { Style = { IsAbsolute = true, Top = FillInset, Bottom = FillInset } });
        Text = name;
        // Both are false already, but assigning them runs the setters, which give the colours, the
        // pinned side and the first width.
        IsWarning = false;
        RightToLeft = false;
    }

    public string Text
    {
        get => _label.Text;
        set
        {
            _label.Text = value;
            _label.Style.Displayed = _label.Text is not "";
        }
    }

    public bool RightToLeft
    {
        get;
        set
        {
            field = value;
            _box.Style.Left = value ? null : new Length(FillInset);
            _box.Style.Right = value ? new Length(FillInset) : null;
            ShowValue();
        }
    }

    public bool IsWarning
    {
        get;
        set
        {
            field = value;
            _box.Style.Background = value ? new Colour(0.65f, 0.5990196f, 0.010196079f, 0.65f) : new Colour(0f, 0.65f, 0f, 0.65f);
            _boxParent.Style.Background = value ? new Colour(0.3f, 0.2764706f, 0.0047058826f, 0.3f) : new Colour(0f, 0.3f, 0f, 0.3f);
        }
    }

    /// <summary>
    /// Setting 150 reads back as 100, because NormalizedValue clamps. Halves round to the even
    /// number: 0.125 gives 12.
    /// </summary>
    public int Percent { get => (int)MathF.Round(NormalizedValue * 100f, MidpointRounding.ToEven); set => NormalizedValue = value / 100f; }

    public float NormalizedValue
    {
        get;
        set
        {
            // NaN fails every ordered comparison and could slip through a clamp, so 0/0 from an
            // empty job shows as an empty bar.
            field = float.IsNaN(value) ? 0f : Maths.Clamp01(value);
            ShowValue();
        }
    }

    /// <summary>
    /// The initial true goes straight to the backing field, so the opacity is not touched until the
    /// first assignment.
    /// </summary>
    public bool IsActive
    {
        get;
        set
        {
            field = value;
            Style.Opacity = value ? 1f : InactiveOpacity;
        }
    } = true;

    public Element GetVisualElement() => this;

    /// <summary>
    /// At 0.3 the fill is 30% wide, or 70% when it runs from the right.
    /// </summary>
    private void ShowValue() => _box.Style.Width = Length.Percent(100f * (RightToLeft ? 1f - NormalizedValue : NormalizedValue));
}
