using Engine.Numerics;
using Engine.Ui.Elements;

namespace Kestrum.TesterGui;

/// <summary>The overlay's status line. A new text flashes green and settles to a dim white, in real time.</summary>
public sealed class StatusDisplayer
{
    private const float TargetOpacity = 0.4f;
    private const float FadeSpeed = 2f;

    private readonly LabelElement? _statusLabel;
    private ScheduledAction? _previousItem;
    private float _fadePhase;

    public StatusDisplayer(UiDocument document)
    {
        var bar = document.Root?.Find<Element>(UIObjectNames.StatusBar);
        _statusLabel = bar?.Find<LabelElement>() ?? bar?.Add(new LabelElement { Class = UIStyles.statusText });
    }

    // Green beyond 1 stays full for most of the fade.
    private static Colour StartColour => new(0f, 9f, 0.2f);

    public void DisplayStatus(string text)
    {
        if (_statusLabel is not { } label)
        {
            return;
        }

        label.Text = text;
        _fadePhase = 0f;
        if (_previousItem is not { IsRunning: true })
        {
            _previousItem = label.Schedule(() => Fade(label.Style)).Until(() => _fadePhase >= 1f);
        }
    }

    private void Fade(ElementStyle style)
    {
        _fadePhase = MathF.Min(1f, _fadePhase + (GameClock.RealDelta * FadeSpeed));
        style.TextColour = Colour.Lerp(StartColour, Colour.White, _fadePhase);
        style.Opacity = float.Lerp(1f, TargetOpacity, _fadePhase);
    }
}
