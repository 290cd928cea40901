/*
 * Sets GameClock.Scale and Screen.FrameCap from sliders, buttons and a noise routine. FillContent
 * builds the controls and keeps both sliders, so that SetTime and SetFrameRate can move them along
 * with the value. Before FillContent has run, those two methods change only the value.
 */
using System.Collections;
using Engine.Hosting;
using Engine.Ui.Elements.Controls;
using static System.FormattableString;

namespace Kestrum.TesterGui;

/// <summary>The speed of game time, and the frame rate.</summary>
public sealed class TimeFoldout : ITesterGUIFoldout
{
    private SliderElement? slider;
    private SliderElement? slider2;
    /// <summary>
    /// Cleared only by the frame rate slider's callback. SetFrameRate leaves it alone, so
    /// FrameRateNoise can call that method without ending itself.
    /// </summary>
    private bool notMoved = true;

    public string Name => "Time";

    public void FillContent(IElementFactory factory)
    {
        var scaleLabel = factory.AddLabel("Time scale:");
        slider = factory.AddSlider("Time Scale:", 0f, 2f, GameClock.Scale, scale =>
        {
            GameClock.Scale = scale;
            scaleLabel.Text = Invariant($"Time scale: {GameClock.Scale}");
        });
        slider.Name = "TimeScale";

        var rateLabel = factory.AddLabel("Target Frame Rate");
        slider2 = factory.AddFrameRateSlider(rate =>
        {
            SetFrameRate(rate);
            notMoved = false;
            rateLabel.Text = Invariant($"Target Frame Rate ={Screen.FrameCap}");
        });

        factory.AddButton("Freeze time", () => SetTime(0f));
        factory.AddButton("Normal time", () => SetTime(1f));
        factory.AddButton("Time Scale=0.25", () => SetTime(0.25f));
        factory.AddButton("Time Scale=2", () => SetTime(2f));
        factory.AddButton("Time Scale=4", () => SetTime(4f));
    }

    /// <summary>The scale may lie beyond the slider's end.</summary>
    public void SetTime(float t)
    {
        slider?.SetQuietly(t);
        GameClock.Scale = t;
    }

    public void SetFrameRate(int t)
    {
        Screen.FrameCap = t;
        slider2?.SetQuietly(t);
    }

    /// <summary>A routine that makes the frame rate uneven until the tester moves its slider.</summary>
    public IEnumerator FrameRateNoise(SliderElement? rateSlider)
    {
        // The argument only has to be present, and null ends the routine at once; the slider that
        // gets moved is the field slider2.
        while (notMoved && rateSlider is not null)
        {
            yield return Wait.Seconds(Chance.Range(0.4f, 1f));
            // Asked again because the tester may have moved the slider during the wait of 0.4 to 1
            // seconds, and a random rate would then overwrite that choice.
            if (notMoved)
            {
                SetFrameRate(Chance.Range(45, 60));
            }
        }
    }
}
