namespace Kestrum.CrossPromo.Codecs;

/// <summary>The byte that begins each block of a GIF file.</summary>
internal enum Block
{
    Image = 0x2C,
    Extension = 0x21,
    End = 0x3B,
}

internal enum Extension
{
    GraphicControl = 0xF9,
    Comments = 0xFE,
    PlainText = 0x01,
    ApplicationData = 0xFF,
}

internal enum Disposal
{
    None = 0,
    DoNotDispose = 4,
    RestoreBackground = 8,
    ReturnToPrevious = 12,
}

/// <summary>The packed byte of a graphic control extension.</summary>
internal static class ControlFlags
{
    public const int HasTransparency = 1;
    public const int DisposalMask = 12;
}

/// <summary>The packed byte of the screen's and an image's descriptor.</summary>
internal static class ImageFlag
{
    public const int Interlaced = 64;
    public const int ColorTable = 128;
    public const int TableSizeMask = 7;
    public const int BitDepthMask = 112;
}
