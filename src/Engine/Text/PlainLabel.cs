namespace Engine.Text;

/// <summary>A label without preprocessor or layout event, which shows tags as they were typed unless told otherwise.</summary>
public sealed class PlainLabel : Label
{
    public bool Markup { get; set => Change(ref field, value); }

    private protected override bool ReadsTags => Markup;
}
