using Engine.Hosting;
using Engine.Inputs;
using Engine.Ui.Painting;
using Engine.Ui.Widgets;
using SkiaSharp;

namespace Engine.Ui.Interaction;

public enum KeyboardStatus
{
    Visible,
    Done,
    Cancelled,
    LostFocus,
}

/// <summary>
/// Stands in for a phone's keyboard; the real keys do the typing. An open one turns Done on Enter and Cancelled on Escape.
/// While a text input is edited, that gets the keys and the keyboard follows it.
/// </summary>
public sealed class SoftKeyboard : ITypingTarget
{
    private const float ShareOfScreen = 0.36f;

    private readonly TextEdit _edit = new();

    private SoftKeyboard()
    {
    }

    /// <summary>A tester's switch: the game behaves as on a phone, and an open keyboard covers the bottom of the picture.</summary>
    public static bool IsSupported { get => Session.State<Panel>().IsWanted; set => Session.State<Panel>().IsWanted = value; }

    /// <summary>The open keyboard, shown or not.</summary>
    public static SoftKeyboard? Current => Session.State<KeyRouting>().Keyboard;

    public static bool IsVisible => IsSupported && Current is not null;

    /// <summary>The pixels that it covers.</summary>
    public static float Height => IsVisible ? MathF.Round(Screen.Height * ShareOfScreen) : 0f;

    public KeyboardStatus Status { get; private set; }

    /// <summary>What a phone would show above its keys until something is typed.</summary>
    public string Placeholder { get; private init; } = "";

    public string Text
    {
        get => _edit.Text;
        set
        {
            _edit.Text = value;
            _edit.MoveTo(value.Length, selecting: false);
        }
    }

    Rect ITypingTarget.Place => new(0f, 0f, Screen.Width, 1f);

    /// <summary>One that is still open loses the focus.</summary>
    public static SoftKeyboard Open(string text = "", string placeholder = "")
    {
        Current?.Close();
        return Session.State<KeyRouting>().Keyboard = new SoftKeyboard { Text = text, Placeholder = placeholder };
    }

    public void Close() => End(EditEnd.None);

    void ITypingTarget.Take(in InputEvent happened)
    {
        if (_edit.Take(happened) is not EditEnd.None and var end)
        {
            End(end);
        }
    }

    internal void End(EditEnd how)
    {
        if (Status == KeyboardStatus.Visible)
        {
            Status = how switch
            {
                EditEnd.Submitted => KeyboardStatus.Done,
                EditEnd.Cancelled => KeyboardStatus.Cancelled,
                _ => KeyboardStatus.LostFocus,
            };
            Session.State<KeyRouting>().Keyboard = null;
        }
    }

    /// <summary>Blank keys that show how much of the picture a phone would hide.</summary>
    private sealed class Panel
    {
        public Panel() => FrameLoop.Register(FrameStep.Draw, Draw, DrawOrder.Ui + 50);

        public bool IsWanted { get; set; }

        private float _drawnHeight;

        private void Draw()
        {
            // The keys are opaque, so drawing them again changes nothing; only their coming and going needs a new picture.
            var shownHeight = IsVisible ? Height : 0f;
            if (shownHeight != _drawnHeight)
            {
                _drawnHeight = shownHeight;
                GraphicsDevice.Current?.ForgetPicture();
            }

            if (!IsVisible || GraphicsDevice.Current is not { Canvas: var canvas })
            {
                return;
            }

            var brush = Session.State<Brush>();
            var top = Screen.Height - Height;
            var width = Screen.Width / 10f;
            var height = Height / 4.5f;
            canvas.DrawRect(0f, top, Screen.Width, Height, brush.Solid(Colour.FromBytes(32, 36, 40)));
            ReadOnlySpan<int> rows = [10, 9, 7, 1];
            for (var row = 0; row < rows.Length; row++)
            {
                var keyWidth = rows[row] == 1 ? width * 5f : width;
                for (var key = 0; key < rows[row]; key++)
                {
                    var box = SKRect.Create(
                        ((Screen.Width - (keyWidth * rows[row])) / 2f) + (key * keyWidth),
                        top + (height * (row + 0.15f)),
                        keyWidth,
                        height);
                    canvas.DrawRoundRect(
                        brush.Shape(box, new Corners(width / 4f), inset: width / 14f), brush.Solid(Colour.FromBytes(72, 78, 84)));
                }
            }
        }
    }
}
