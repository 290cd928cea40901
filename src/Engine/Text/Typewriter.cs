namespace Engine.Text;

/// <summary>Reveals its object's label a character at a time, on game time, and starts over when the text changes.</summary>
public sealed class Typewriter : Component
{
    private Label? _label;
    private string? _typed;
    private float _due;

    public float CharactersPerSecond { get; set; } = 50;

    /// <summary>Off, it types only when <see cref="Play"/> is called.</summary>
    public bool Automatic { get; set; } = true;

    /// <summary>The whole text shows, by typing or by <see cref="Finish"/>.</summary>
    public BoundEvent Finished { get; set; } = new();

    /// <summary>True from the moment a new text is written, so that no one takes it for finished before its first frame.</summary>
    public bool IsTyping => IsLive && _label != null && (_label.VisibleCharacters != int.MaxValue || HasNewText);

    private bool HasNewText => Automatic && _label != null && _label.Text != _typed;

    public void Play()
    {
        if (IsLive && _label != null)
        {
            _typed = _label.Text;
            _due = 0;
            _label.VisibleCharacters = 0;
        }
    }

    /// <summary>Shows the rest at once.</summary>
    public void Finish()
    {
        if (IsTyping && _label != null)
        {
            _typed = _label.Text;
            _label.VisibleCharacters = int.MaxValue;
            Finished.Invoke();
        }
    }

    protected internal override void OnEnabled()
    {
        _label = Owner.Get<Label>();
        _typed = null;
    }

    protected internal override void OnFirstFrame() => NoticeNewText();

    protected internal override void OnLateFrame()
    {
        NoticeNewText();
        if (!IsTyping || _label == null)
        {
            return;
        }

        var layout = _label.Layout;
        for (_due += CharactersPerSecond * GameClock.Delta; _due >= 1 && _label.VisibleCharacters < layout.Characters.Length; _due--)
        {
            _label.VisibleCharacters = layout.NextCharacter(_label.VisibleCharacters);
        }

        if (_label.VisibleCharacters >= layout.Characters.Length || CharactersPerSecond <= 0)
        {
            Finish();
        }
    }

    protected internal override void OnDisabled() => _label?.VisibleCharacters = int.MaxValue;

    private void NoticeNewText()
    {
        if (HasNewText)
        {
            Play();
        }
    }
}
