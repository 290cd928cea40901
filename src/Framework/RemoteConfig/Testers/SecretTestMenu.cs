using System.Numerics;
using System.Text.RegularExpressions;
using Engine.Hosting;
using Engine.Numerics;
using Engine.Ui.Immediate;
using Pointer = Engine.Inputs.Input;

namespace Kestrum.WebConfigurator;

/// <summary>
/// Two buttons that one drag through the screen's corners shows, and another hides. Only the last corners of a drag count.
/// </summary>
public sealed partial class SecretTestMenu : Component
{
    /// <summary>A share of the screen's width and height.</summary>
    public const float CornerSize = 0.2f;

    /// <summary>TL, TR, BL and BR between semicolons; UL, UR, DL and DR mean the same.</summary>
    public string? sequence = "UL;DR;UR;DL;UL";

    private const float FontShare = 0.03f;

    private readonly List<ScreenCorner> _inputSequence = [];
    private ScreenCorner[] _sequenceArray = [];
    private ScreenCorner _lastCorner = ScreenCorner.None;

    /// <summary>Pixels up to which the left and lower corners reach.</summary>
    private Vector2 _near;

    /// <summary>Pixels from which the right and upper corners reach.</summary>
    private Vector2 _far;

    public enum ScreenCorner
    {
        TopLeft = 0,
        BottomLeft = 1,
        TopRight = 2,
        BottomRight = 3,
        None = 4,
    }

    public bool IsHidden { get; private set; } = true;

    /// <summary>Reads <see cref="sequence"/>. One that can't be read never opens the menu.</summary>
    public void Initialize()
    {
        var text = (sequence ?? "").ToUpperInvariant();
        text = text.EndsWith(';') ? text : text + ";";
        var valid = Codes().Match(text);
        _sequenceArray = valid.Value == text ? [.. text.Split(';', StringSplitOptions.RemoveEmptyEntries).Select(CornerOf)] : [];
        if (_sequenceArray is [])
        {
            EngineLog.Error(valid.Success
                ? "Sequence is invalid. Not possible to unlock screen with this sequence."
                : "Sequence is empty! You must enter a sequence!");
        }
    }

    /// <summary>Measures the corners. The menu does so by itself whenever the screen has another size.</summary>
    public void RecalculateScreen()
    {
        _near = CornerSize * Screen.Size;
        _far = Screen.Size - _near;
    }

    public void ShowSecretMenu()
    {
        HideSecretMenu();
        IsHidden = false;
        GuiPass.Drawing += Draw;
    }

    public void HideSecretMenu()
    {
        IsHidden = true;
        GuiPass.Drawing -= Draw;
    }

    protected override void OnWake()
    {
        if (Finder.All<SecretTestMenu>(inactive: true).Count > 1)
        {
            Things.Destroy(Owner);
            return;
        }

        Scenes.KeepAcrossScenes(Owner);
    }

    protected override void OnEnabled()
    {
        RecalculateScreen();
        Screen.Changed += RecalculateScreen;
    }

    protected override void OnFirstFrame() => Initialize();

    protected override void OnFrame()
    {
        if (Pointer.PrimaryDown)
        {
            ResetInput();
        }

        if (Pointer.PrimaryHeld)
        {
            Track(CornerAt(Pointer.PointerPosition));
        }
    }

    protected override void OnDisabled()
    {
        Screen.Changed -= RecalculateScreen;
        HideSecretMenu();
    }

    private static ScreenCorner CornerOf(string code) => code switch
    {
        "TL" or "UL" => ScreenCorner.TopLeft,
        "BL" or "DL" => ScreenCorner.BottomLeft,
        "TR" or "UR" => ScreenCorner.TopRight,
        _ => ScreenCorner.BottomRight,
    };

    private static bool Button(float left, string text) => GuiPass.Button(
        new Rect(left * Screen.Width, 0.9f * Screen.Height, 0.2f * Screen.Width, 0.1f * Screen.Height), text, FontShare * Screen.Width);

    [GeneratedRegex("([TUBD][LR];)+")]
    private static partial Regex Codes();

    private ScreenCorner CornerAt(Vector2 place) => (place.X <= _near.X, place.X >= _far.X, place.Y <= _near.Y, place.Y >= _far.Y) switch
    {
        (true, _, _, true) => ScreenCorner.TopLeft,
        (true, _, true, _) => ScreenCorner.BottomLeft,
        (_, true, _, true) => ScreenCorner.TopRight,
        (_, true, true, _) => ScreenCorner.BottomRight,
        _ => ScreenCorner.None,
    };

    private void Track(ScreenCorner corner)
    {
        var isEntered = corner != _lastCorner && corner != ScreenCorner.None;
        _lastCorner = corner;
        if (!isEntered || _sequenceArray is [])
        {
            return;
        }

        _inputSequence.Add(corner);
        if (_inputSequence.TakeLast(_sequenceArray.Length).SequenceEqual(_sequenceArray))
        {
            ResetInput();
            (IsHidden ? ShowSecretMenu : (Action)HideSecretMenu).Invoke();
        }
    }

    private void ResetInput()
    {
        _inputSequence.Clear();
        _lastCorner = ScreenCorner.None;
    }

    private void Draw()
    {
        if (Button(0.3f, "Upload Config Diff File"))
        {
            UploadConfigDiffService.UploadIfRunning();
        }

        if (Button(0.5f, "Exit Secret Menu"))
        {
            HideSecretMenu();
        }
    }
}
