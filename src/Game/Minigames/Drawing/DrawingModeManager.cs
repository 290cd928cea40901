using System.Collections;
using Engine.Ui.Strokes;
using Game.Base.Panels;
using Game.Base.Sound;
using Game.DayPlay.Chat;
using Game.DayPlay.Runner;
using Game.Localisation;
using Game.Shell;

namespace Game.Minigames.Drawing;

/// <summary>A shape that the prompt asks for.</summary>
public sealed class RefrenceShape
{
    /// <summary>That of its pattern in the recogniser's library.</summary>
    public string name = "";

    public Sprite? sprite;
}

/// <summary>Asks for a drawn shape. The caller pauses the day's timeline, and the right drawing resumes it; tries are free.</summary>
public sealed class DrawingModeManager : Component
{
    private const float LoweredTextArea = 280f;
    private const float ViewEdge = 0.38f;
    private const float SlideSeconds = 0.5f;
    private const float HandFadeSeconds = 0.1f;
    private const float SolvedSeconds = 1f;
    private const float ShakeSeconds = 0.4f;
    private const float ShakeWidth = 22f;

    /// <summary>In the order in which they are asked for.</summary>
    public RefrenceShape[] refrenceShapes = [];

    public required Picture refrenceShapeImage;
    public required ShapeDemo handPointerFTUE;
    public required Label instructionText;

    /// <summary>Repeats the line that asked for the drawing, which the prompt covers.</summary>
    public required Label lineText;

    public required UIDialogueElement drawingAreaDialogue;
    public required UIDialogueElement drawingAreaDialogueCanvas;
    public required DrawDetector drawDetector;
    public required StoryHold story;

    /// <summary>At once, for the sound and the tick.</summary>
    public BoundEvent onMatch = new();

    /// <summary>Something else was drawn. For the sound.</summary>
    public BoundEvent onMiss = new();

    /// <summary>A second after the right drawing.</summary>
    public BoundEvent onCorrectResponse = new();

    private int _index;
    private RefrenceShape[]? _ownShapes;
    private Tween? _shake;

    public static DrawingModeManager? instance => Singleton.Of<DrawingModeManager>();

    [NotAuthored]
    public RefrenceShape? currentRefrenceShape { get; private set; }

    /// <summary>Open and not yet solved.</summary>
    [NotAuthored]
    public bool IsAsking { get; private set; }

    public static bool HasField(DialogueLabel label, string field) => label.Has(field);

    public void ShowDrawingArea()
    {
        if (!drawingAreaDialogue.isOpen)
        {
            if (!drawingAreaDialogueCanvas.isOpen)
            {
                drawingAreaDialogueCanvas.Show();
            }

            drawingAreaDialogue.Show();
        }

        IsAsking = true;
        story.Hold();
        PickPattern();
    }

    public void MinimizeTextArea()
    {
        if (ScriptRegistry.Instance?.textGameController is not { } chat)
        {
            return;
        }

        Tweens.Kill(TextGameUIController.CameraRectTweenId);
        chat.textAreaRect.TweenAnchoredY(LoweredTextArea, SlideSeconds).Clock(ClockKind.Real).Id(this)
            .OnComplete(() => chat.isTextAreaHidden = true);
        var camera = Cameras.Main;
        Tweens.Between(camera?.Viewport.Y ?? ViewEdge, ViewEdge, SlideSeconds, y => camera.Alive()?.Viewport = new Rect(0f, y, 1f, 1f))
            .Clock(ClockKind.Real).Id(this).LiveWith(this)
            .OnComplete(ShowDrawingArea);
    }

    public void PickPattern()
    {
        _index = _index < refrenceShapes.Length ? _index : 0;
        currentRefrenceShape = refrenceShapes[_index];
        refrenceShapeImage.Sprite = currentRefrenceShape.sprite;
        handPointerFTUE.Owner.SetActive(true);
        handPointerFTUE.FadeTo(currentRefrenceShape.name, HandFadeSeconds);
        InlineLocalizer.Write(lineText, _ownShapes is null ? Dialogue.CurrentState?.Line.Text ?? "" : "");
    }

    public void SetInstructionText(string text)
    {
        if (instructionText.Owner.Get<DialogueLabel>() is { } label)
        {
            label.Key = text;
            if (HasField(label, text))
            {
                return;
            }
        }

        EngineLog.Warning($"[Drawing] \"{text}\" is not in the DrawArea text table -- showing it untranslated. Add it to the table.");
        InlineLocalizer.Write(instructionText, text);
    }

    public void CheckInput(string pattern)
    {
        // The area takes strokes until it has faded, and a second right one would skip a shape.
        if (!IsAsking)
        {
            return;
        }

        if (pattern != currentRefrenceShape?.name)
        {
            HandleWrongInput();
            handPointerFTUE.Owner.SetActive(true);
            return;
        }

        HideDrawingArea();
        HapticManager.LightHapticTouch();
        onMatch.Invoke();
        StartRoutine(AnswerSoon());
    }

    public void HideDrawingArea()
    {
        // A quick player is done while the text area is still making room, and the end of that would open the drawing area again.
        IsAsking = false;
        Tweens.Kill(this);
        LevelManager.Instance?.currentDay.Alive()?.Unpause();
        drawingAreaDialogue.Hide();
        drawingAreaDialogueCanvas.Show();
    }

    public void Close() => drawingAreaDialogueCanvas.Hide();

    public void HandleWrongInput()
    {
        drawDetector.ClearLines();
        _shake?.Complete();
        _shake = handPointerFTUE.guide.Rect.ShakeAnchoredPosition(new(ShakeWidth, 0f), ShakeSeconds, vibrato: 20).Clock(ClockKind.Real);
        onMiss.Invoke();
    }

    public void HandleCorrectInput()
    {
        drawDetector.ClearLines();
        _index++;
        PickPattern();
        onCorrectResponse.Invoke();
    }

    /// <summary>For a fight: its shapes are asked from the first on, and the prompt stays until <see cref="Dismiss"/>.</summary>
    public void Borrow(RefrenceShape[] shapes)
    {
        _ownShapes ??= refrenceShapes;
        refrenceShapes = shapes;
        _index = 0;
        story.Hold();
    }

    /// <summary>Brings the chat back and goes on to the next line, unless a fight has more to ask.</summary>
    public void HandBack()
    {
        if (_ownShapes is null && story.IsHeld)
        {
            ScriptRegistry.Current.textGameController.ShowTextArea();
            Dismiss();
            story.HandBack();
        }
    }

    /// <summary>Takes the prompt away, solved or not.</summary>
    public void Dismiss()
    {
        IsAsking = false;
        Tweens.Kill(this);
        StopRoutines();
        drawDetector.ClearLines();
        drawingAreaDialogue.Hide();
        Close();
        refrenceShapes = _ownShapes ?? refrenceShapes;
        _ownShapes = null;
    }

    protected override void OnWake()
    {
        if (instance == null)
        {
            Singleton.Set(this);
        }
    }

    protected override void OnEnabled() => drawDetector.Recognised.Add(CheckInput);

    protected override void OnDisabled() => drawDetector.Recognised.Remove(CheckInput);

    private IEnumerator AnswerSoon()
    {
        yield return Wait.Seconds(SolvedSeconds);
        HandleCorrectInput();
    }
}
