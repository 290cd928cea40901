using System.Diagnostics.CodeAnalysis;
using System.Runtime.InteropServices;
using Engine.Ui;
using Engine.Ui.Arranging;
using Engine.Ui.Painting;
using SkiaSharp;

namespace Engine.Text;

/// <summary>A text in a UI rectangle: what <see cref="RichLabel"/> and <see cref="PlainLabel"/> have in common.</summary>
public abstract partial class Label : Graphic, ILayoutSize
{
    private readonly TextLayout _layout = new();
    private TextPainter? _painter;
    private string? _text = "";
    private List<char>? _written;
    private bool _isStale = true;
    private Colour _guessedBackdrop = Contrast.LikelyBackdrop(Colour.White);

    private protected Label()
    {
        Colour = Typography.Current.DefaultColour;
        CatchesPointer = false;
    }

    /// <summary>The very string that was written.</summary>
    [AllowNull]
    public string Text
    {
        get => _text ??= Characters.ToString();
        set
        {
            // An equal string may still have another origin.
            var earlier = _text;
            _text = value ?? "";
            if (earlier is null || earlier != _text || TextOrigin.Of(earlier) != TextOrigin.Of(_text))
            {
                MarkDirty();
            }
        }
    }

    /// <summary>The <see cref="Text"/>, without making a string of what was given to <see cref="Write"/>.</summary>
    public ReadOnlySpan<char> Characters => _text is null ? CollectionsMarshal.AsSpan(_written) : _text;

    /// <summary>The width at which the text wraps when its box follows it, as in a bubble; 0 for no limit.</summary>
    public float MaxWidth { get; set => Change(ref field, value); }

    /// <summary>
    /// What the label stands on, so that coloured words can be kept readable. Without it, it is guessed from the label's colour.
    /// </summary>
    public Colour? Backdrop { get; set => Change(ref field, value); }

    /// <summary>How many UTF-16 units of the visible text are drawn. The rest keeps its room.</summary>
    [NotAuthored]
    public int VisibleCharacters { get; set; } = int.MaxValue;

    /// <summary>The text as it stands in the rectangle now: lines, glyphs and carets, from the top left corner, y down.</summary>
    public TextLayout Layout
    {
        get
        {
            if (Shaped.Arrange(Rect.Size))
            {
                OnRegenerated();
            }

            return _layout;
        }
    }

    /// <summary>What a reader sees: no tags, capitals applied.</summary>
    public string ShownText => Shaped.Characters.ToString();

    public int LineCount => Layout.Lines.Length;

    /// <summary>A text is never clipped to its box; one size more leaves room for marks, outline and shadow.</summary>
    public override float Overhang => Size + Math.Max(0, Math.Max(_layout.Extent.X - Rect.Size.X, _layout.Extent.Y - Rect.Size.Y));

    internal bool IsQueued { get; set; }

    protected override PaintedLook? Look => Layout.Characters.IsEmpty
        ? default(PaintedLook)
        : PaintedLook.Of(HashCode.Combine(_layout.Revision, VisibleCharacters, Material?.LookHash), ShownColour);

    private protected abstract bool ReadsTags { get; }

    private TextLayout Shaped
    {
        get
        {
            // Nobody tells a label that isn't shown of new fonts or another language.
            if (_isStale && IsLive && _text is null)
            {
                _layout.SetCharacters(Characters, Format);
            }
            else if (_isStale || !IsLive)
            {
                _layout.Set(Preprocess(Text), Format);
            }

            _isStale = false;

            return _layout;
        }
    }

    /// <summary>Sets the text without a string, for digits that change while all else rests. No preprocessor sees them.</summary>
    public void Write(ReadOnlySpan<char> characters)
    {
        if (!characters.SequenceEqual(Characters))
        {
            _written ??= [];
            _written.Clear();
            _written.AddRange(characters);
            _text = null;
            MarkDirty();
        }
    }

    /// <summary>The room that the label's text wants at a width. Works before the label is shown.</summary>
    public Vector2 PreferredSize(float width = float.PositiveInfinity) => Shaped.Measure(width);

    /// <summary>The room that another text would want in this label.</summary>
    public Vector2 PreferredSize(string text, float width = float.PositiveInfinity)
    {
        var scratch = Session.State<LiveLabels>().Scratch;
        scratch.Set(Preprocess(text), Format);
        return scratch.Measure(width);
    }

    public LayoutSize Measure(Axis axis)
    {
        if (axis == Axis.Horizontal)
        {
            var width = MathF.Ceiling(PreferredSize(MaxWidth > 0 ? MaxWidth : float.PositiveInfinity).X);
            return new LayoutSize(Fit == TextFit.Overflow ? width : 0, width, 0);
        }

        var height = MathF.Ceiling(PreferredSize(Rect.Size.X).Y);
        return new LayoutSize(Fit == TextFit.Box ? 0 : height, height, 0);
    }

    public Rect CaretBox(int index) => Layout.CaretAt(index);

    public int IndexAt(Vector2 point) => Layout.IndexAt(point);

    /// <summary>For changes that the label can't notice, such as one to a list or inside a preprocessor.</summary>
    public void MarkDirty()
    {
        _isStale = true;
        InvalidateLayout();
        Queue();
    }

    /// <summary>Lays the text out inside this call, on an inactive object too.</summary>
    /// <param name="reparse">Also runs the preprocessor, reads the tags and shapes again.</param>
    public void Rebuild(bool reparse = false)
    {
        if (reparse)
        {
            _layout.Forget();
            MarkDirty();
        }

        Shaped.Arrange(Rect.Size);
        OnRegenerated();
    }

    protected internal override void Paint(SKCanvas canvas, Vector2 size, float opacity)
    {
        if (!Layout.Characters.IsEmpty)
        {
            var ink = new TextInk(ShownColour.WithAlpha(ShownColour.A * opacity))
            {
                Material = Material,
                VisibleCharacters = VisibleCharacters,
            };
            (_painter ??= new TextPainter(_layout)).Draw(canvas, ink);
        }
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        Session.State<LiveLabels>().Add(this);
        MarkDirty();
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        Session.State<LiveLabels>().Remove(this);
    }

    protected internal override void OnSizeChanged()
    {
        base.OnSizeChanged();
        Queue();
    }

    protected internal override void OnDestroyed()
    {
        base.OnDestroyed();
        _painter?.Dispose();
    }

    protected override void OnColourChanged() => Change(ref _guessedBackdrop, Contrast.LikelyBackdrop(Colour));

    private protected virtual string Preprocess(string text) => text;

    private protected virtual void OnRegenerated()
    {
    }

    private protected void Change<T>(ref T setting, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(setting, value))
        {
            setting = value;
            MarkDirty();
        }
    }

    private void Queue()
    {
        if (IsLive && !IsQueued)
        {
            Session.State<LiveLabels>().Queue(this);
        }
    }
}
