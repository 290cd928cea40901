using System.Text;

namespace Kestrum.CrossPromo.Codecs;

/// <summary>
/// Hands out the frames of one GIF file, on one worker. It is simpler than the format in two things: a disposal is applied before the
/// image that names it, and interlacing covers the whole canvas. Damaged data throws, an index error included.
/// </summary>
public sealed partial class GifDecoder
{
    /// <summary>A file of thirty bytes can claim a canvas of gigabytes.</summary>
    public const int MostCanvasPixels = 1024 * 1024;

    /// <summary>What <see cref="KeepFrames"/> keeps at most: 32 MB.</summary>
    public const int MostKeptPixels = 8 * MostCanvasPixels;

    private const int MostKeptFrames = 1000;

    /// <summary>Pixels cleared, copied or drawn for one file. Eight bytes can ask for a whole new canvas.</summary>
    private const long MostWork = 64L * MostCanvasPixels;

    private const ushort NoTransparency = ushort.MaxValue;
    private const int TableLength = 256;

    private readonly GifImage _gifImage = new();
    private byte[] _input = [];
    private int _pointer;
    private long _work;
    private int _width;
    private int _height;
    private GifColour[] _globalColorTable = [];
    private GifColour[] _localColorTable = [];
    private GifColour[] _activeColorTable = [];
    private ushort _transparentIndex;
    private GifColour[]? _output;
    private GifColour[]? _previousImage;

    public GifDecoder()
    {
    }

    public GifDecoder(byte[]? data) => Load(data);

    public void Load(byte[]? data)
    {
        _input = data ?? [];
        _pointer = 0;
        _work = 0;
        _globalColorTable = new GifColour[TableLength];
        _localColorTable = new GifColour[TableLength];
        _transparentIndex = NoTransparency;
        _output = null;
        _previousImage = null;
        _gifImage.delayInMilliseconds = 0;
    }

    /// <summary>None at the end of the file. The next call may change the frame: keep a <see cref="GifImage.Clone"/>.</summary>
    public GifImage? NextImage()
    {
        if (_pointer == 0)
        {
            ReadHeader();
        }

        while (true)
        {
            switch ((Block)ReadByte())
            {
                case Block.Extension:
                    ReadExtension();
                    break;
                case Block.Image:
                    if (ReadImage())
                    {
                        return _gifImage;
                    }

                    break;
                case Block.End:
                    return null;
                default:
                    throw new InvalidDataException("Unexpected block type");
            }
        }
    }

    /// <summary>Copies of the frames, until the file ends or they would take too much memory.</summary>
    public IEnumerable<GifImage> KeepFrames()
    {
        for (var kept = 1; kept <= MostKeptFrames && NextImage() is { } image && kept * _width * _height <= MostKeptPixels; kept++)
        {
            yield return image.Clone();
        }
    }

    private static InvalidDataException InvalidData() => new("Invalid data");

    private byte ReadByte() => _input[_pointer++];

    private int ReadUInt16() => ReadByte() | (ReadByte() << 8);

    private void ReadHeader()
    {
        if (_input.Length <= 12)
        {
            throw InvalidData();
        }

        if (Encoding.ASCII.GetString(_input, 0, 6) is not ("GIF87a" or "GIF89a"))
        {
            throw new InvalidDataException("Unsupported GIF version");
        }

        _pointer = 6;
        _gifImage.width = _width = ReadUInt16();
        _gifImage.height = _height = ReadUInt16();
        if ((long)_width * _height is 0 or > MostCanvasPixels)
        {
            _pointer = 0;
            throw InvalidData();
        }

        var flags = ReadByte();
        _pointer += 2; // The background's index and the shape of a pixel.
        ReadColorTable(flags, _globalColorTable);
    }

    /// <summary>False when the flags announce none.</summary>
    private bool ReadColorTable(int flags, GifColour[] table)
    {
        var length = (flags & ImageFlag.ColorTable) == 0 ? 0 : 2 << (flags & ImageFlag.TableSizeMask);
        for (var i = 0; i < length; i++)
        {
            table[i] = new GifColour(ReadByte(), ReadByte(), ReadByte(), byte.MaxValue);
        }

        return length > 0;
    }

    private void SkipBlocks()
    {
        for (var length = ReadByte(); length != 0; length = ReadByte())
        {
            _pointer += length;
        }
    }

    private void ReadExtension()
    {
        if ((Extension)ReadByte() != Extension.GraphicControl)
        {
            SkipBlocks();
            return;
        }

        _pointer++; // The block's size.
        var flags = ReadByte();
        _gifImage.delayInMilliseconds = ReadUInt16() * 10;
        var index = ReadByte();
        _pointer++; // Its terminator.
        _transparentIndex = (flags & ControlFlags.HasTransparency) != 0 ? index : NoTransparency;
        switch ((Disposal)(flags & ControlFlags.DisposalMask))
        {
            case Disposal.RestoreBackground:
                _output = NewCanvas();
                break;
            case Disposal.ReturnToPrevious:
                _output = NewCanvas();
                _previousImage?.CopyTo(_output, 0);
                break;
            default:
                _previousImage = _output;
                break;
        }
    }

    private GifColour[] NewCanvas()
    {
        Spend(_width * _height);
        return new GifColour[_width * _height];
    }

    private void Spend(int pixels)
    {
        _work += pixels;
        if (_work > MostWork)
        {
            throw InvalidData();
        }
    }
}
