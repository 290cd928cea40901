using System.Globalization;
using Engine.Inputs;
using Engine.Ui.Widgets;

namespace Engine.Ui.Elements.Controls;

/// <summary>
/// A number between two ends, which may come in any order or be equal. A new end moves the value into the range without telling.
/// </summary>
public sealed class SliderElement : FieldElement<float>
{
    private const float StepsByKey = 20f;

    private ValueRange _range;

    public SliderElement(string? label = "", float low = 0f, float high = 1f)
        : base(label, low)
    {
        AddClass("ui-field");
        AddClass("ui-slider");
        _range = new ValueRange(low, high, WholeNumbers: false);
        Track = Add(new SliderTrack(this));
        Focusable = true;
    }

    /// <summary>The value at the left end.</summary>
    public float Low { get => _range.From; set => SetRange(value, High); }

    public float High { get => _range.To; set => SetRange(Low, value); }

    /// <summary>What the knob runs along. It takes the colour of text.</summary>
    public Element Track { get; }

    /// <summary>A label that follows the value, quiet changes included, as the shortest text that reads back the same.</summary>
    public LabelElement? Readout
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    /// <summary>Where the knob is, from 0 at the left to 1.</summary>
    public float Share => _range.ShareOf(Value);

    public void SetRange(float low, float high)
    {
        _range = _range with { From = low, To = high };
        SetQuietly(Value);
    }

    /// <summary>Gives a round number: one of a hundred to a thousand steps, as fine as the track has pixels.</summary>
    internal void SlideTo(float share)
    {
        var span = MathF.Abs(High - Low);
        var digits = span > 0f ? Math.Clamp(2 - (int)MathF.Floor(MathF.Log10(span)), 0, 15) : 0;
        Value = share <= 0f ? Low : share >= 1f ? High : (float)Math.Round(_range.At(share), digits);
    }

    internal override bool OnKey(Key key)
    {
        if (key is Key.Left or Key.Right)
        {
            SlideTo(Share + ((key == Key.Left ? -1f : 1f) / StepsByKey));
        }

        return key is Key.Left or Key.Right;
    }

    private protected override float Admit(float value) => _range.Clamp(float.IsNaN(value) ? Value : value);

    private protected override void Show() => Readout?.Text = Value.ToString("R", CultureInfo.InvariantCulture);
}
