namespace Engine.Text;

/// <summary>What the layout knows about one UTF-16 unit of the visible text.</summary>
internal struct Letter
{
    /// <summary>Its place in the string that was laid out, tags included.</summary>
    public int Source;

    /// <summary>Index into <see cref="MarkedText.Looks"/>.</summary>
    public int Look;

    /// <summary>Index into <see cref="ShapedText.Runs"/>; -1 for a line feed.</summary>
    public int Run;

    /// <summary>In ems of the label's size. A cluster's whole advance lies on its first unit.</summary>
    public float Advance;

    /// <summary>Where its cluster's left edge was placed.</summary>
    public float X;

    public byte Level;
    public bool InRightToLeftParagraph;

    /// <summary>The shaper keeps everything up to the next such unit together.</summary>
    public bool StartsCluster;

    /// <summary>What a reader takes for one character starts here; a ligature holds several.</summary>
    public bool StartsGrapheme;

    public bool BreakBefore;
}
