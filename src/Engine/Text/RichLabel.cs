namespace Engine.Text;

/// <summary>A label that reads tags: b, i, size, color, style and sprite.</summary>
public sealed class RichLabel : Label
{
    /// <summary>Raised inside every new layout of any rich label, forced ones included.</summary>
    public static event Action<RichLabel>? Regenerated
    {
        add => Session.State<LiveLabels>().Regenerated += value;
        remove => Session.State<LiveLabels>().Regenerated -= value;
    }

    /// <summary>Off, tags show as they were typed.</summary>
    public bool Markup { get; set => Change(ref field, value); } = true;

    [NotAuthored]
    public ITextPreprocessor? Preprocessor { get; set => Change(ref field, value); }

    private protected override bool ReadsTags => Markup;

    private protected override string Preprocess(string text) => Preprocessor?.PreprocessText(text) ?? text;

    private protected override void OnRegenerated() => Session.State<LiveLabels>().Regenerated?.Invoke(this);
}
