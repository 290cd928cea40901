namespace Engine.Ui.Elements;

public enum FlexDirection
{
    Column,
    Row,
}

/// <summary>Where children stand across their parent's line.</summary>
public enum FlexAlign
{
    /// <summary>Those without a length of their own fill the line.</summary>
    Stretch,
    Start,
    Centre,
    End,
}

/// <summary>Where the room goes that a line has left over.</summary>
public enum FlexJustify
{
    Start,
    Centre,
    End,
    SpaceBetween,
}

public enum Overflow
{
    Visible,

    /// <summary>The children are cut off at the element's outline, and it may become smaller than they are.</summary>
    Hidden,
}
