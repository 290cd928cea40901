/*
 * Decodes one LZW image onto a canvas that carries over from image to image. ReadImage sets the
 * rectangle and the colour table, then Decompress takes codes from ReadCode, looks up their
 * strings with StringOf and passes them to Draw, while AddString extends the table. The cursor,
 * the bit buffer and the table are fields, so an instance can decode just one image at a time.
 * Rows are stored bottom first, so drawing down the picture lowers _row.
 */
namespace Kestrum.CrossPromo.Codecs;

// One image: its rectangle, its LZW data, and where the pixels go.
public sealed partial class GifDecoder
{
    private const ushort NoCode = ushort.MaxValue;
    private const int WidestCode = 12;
    private const int MostCodes = 1 << WidestCode;

    /// <summary>Where each code's string begins in <see cref="_codes"/>.</summary>
    private readonly int[] _indices = new int[MostCodes];

    /// <summary>The strings, each as its length and then its colour indices.</summary>
    private ushort[] _codes = new ushort[128 * 1024];

    private int _codesEnd;
    private int _imageLeft;
    private int _imageRight;
    private int _column;
    private int _row;
    private int _bits;
    private int _bitCount;
    private int _leftInBlock;

    /// <summary>False for an image without area, which gives no frame.</summary>
    private bool ReadImage()
    {
        _column = _imageLeft = ReadUInt16();
        // On a canvas 10 high, a top of 2 starts at row 7. A top beyond the canvas gives a
        // negative row, at which Draw stops at once.
        _row = _height - 1 - ReadUInt16();
        _imageRight = _imageLeft + ReadUInt16();
        var imageHeight = ReadUInt16();
        var flags = ReadByte();
        if (_imageRight == _imageLeft || imageHeight == 0)
        {
            return false;
        }

        _activeColorTable = ReadColorTable(flags, _localColorTable) ? _localColorTable : _globalColorTable;
        _output ??= _previousImage = NewCanvas();
        // After an early stop, the rest of the current sub-block has to be passed before
        // SkipBlocks can read a length. Otherwise the closing zero is already consumed, and
        // SkipBlocks would eat into the next block.
        if (Decompress(_output))
        {
            _pointer += _leftInBlock;
            SkipBlocks();
        }

        _gifImage.rawImage = _output = (flags & ImageFlag.Interlaced) != 0 ? Deinterlaced(_output) : _output;
        return true;
    }

    /// <summary>True when it stopped before the last of the sub-blocks.</summary>
    private bool Decompress(GifColour[] canvas)
    {
        var smallest = Math.Min((int)ReadByte(), WidestCode - 1);
        var clear = 1 << smallest;
        _codesEnd = _bits = _bitCount = _leftInBlock = 0;
        for (var code = 0; code < clear + 2; code++)
        {
            AddString(code, [], (ushort)code);
        }

        var endOfRoots = _codesEnd;
        var codeWidth = smallest + 1;
        var free = clear + 2;
        int previous = NoCode;
        while (ReadCode(codeWidth) is { } code)
        {
            if (code == clear)
            {
                // Later strings overwrite the dropped ones. Their stale indices do no harm, since
                // only codes below free are looked up.
                _codesEnd = endOfRoots;
                codeWidth = smallest + 1;
                free = clear + 2;
                previous = NoCode;
                continue;
            }

            // A code may arrive before its string is in the table. That string is the previous one
            // plus its own first index: after 5 7, it draws 5 7 5. With no previous string there
            // is nothing to build on, so the code is passed over.
            var isKnown = code < free;
            if (!isKnown && previous == NoCode)
            {
                continue;
            }

            var run = StringOf(isKnown ? code : previous);
            if (code == clear + 1 || !Draw(canvas, run) || (!isKnown && !Draw(canvas, run[..1])))
            {
                return true;
            }

            if (previous != NoCode && free < MostCodes)
            {
                AddString(free++, StringOf(previous), run[0]);
            }

            // A code beyond the first free one has no string of its own: it stands for the one that was just added.
            previous = Math.Min(code, free - 1);
            // Codes widen once the next free one needs another bit. With smallest at 2, free
            // starts at 6 and the width at 3; when free reaches 8, the width becomes 4.
            codeWidth += codeWidth < WidestCode && free >= 1 << codeWidth ? 1 : 0;
        }

        return false;
    }

    /// <summary>None when the sub-blocks have ended.</summary>
    private int? ReadCode(int codeWidth)
    {
        // Codes fill bytes from the low bits up and may straddle sub-blocks. At width 3, the byte
        // 0x8C gives 4, then 1, and leaves two bits for the next code.
        for (; _bitCount < codeWidth; _bitCount += 8)
        {
            _leftInBlock = _leftInBlock > 0 ? _leftInBlock : ReadByte();
            if (_leftInBlock == 0)
            {
                return null;
            }

            _bits |= ReadByte() << _bitCount;
            _leftInBlock--;
        }

        var code = _bits & ((1 << codeWidth) - 1);
        _bits >>= codeWidth;
        _bitCount -= codeWidth;
        return code;
    }

    private ReadOnlySpan<ushort> StringOf(int code) => _codes.AsSpan(_indices[code] + 1, _codes[_indices[code]]);

    private void AddString(int code, ReadOnlySpan<ushort> start, ushort last)
    {
        // After a resize, start may still point into the old array, which the span keeps alive, so
        // the copy below stays correct.
        if (_codesEnd + start.Length + 2 > _codes.Length)
        {
            Array.Resize(ref _codes, _codes.Length * 2);
        }

        _indices[code] = _codesEnd;
        _codes[_codesEnd++] = (ushort)(start.Length + 1);
        start.CopyTo(_codes.AsSpan(_codesEnd));
        _codesEnd += start.Length;
        _codes[_codesEnd++] = last;
    }

    /// <summary>False once the rows have left the canvas. The image's own height is no limit.</summary>
    private bool Draw(GifColour[] canvas, ReadOnlySpan<ushort> run)
    {
        Spend(run.Length);
        for (var i = 0; i < run.Length && _row >= 0; i++)
        {
            if (run[i] != _transparentIndex && _column < _width)
            {
                canvas[(_row * _width) + _column] = _activeColorTable[run[i]];
            }

            if (++_column == _imageRight)
            {
                _column = _imageLeft;
                _row--;
            }
        }

        return _row >= 0;
    }

    /// <summary>
    /// Moves rows from file order to their places. At height 10, they go to rows 0, 8, 4, 2, 6, 1,
    /// 3, 5, 7 and 9 from the top.
    /// </summary>
    private GifColour[] Deinterlaced(GifColour[] decoded)
    {
        var canvas = NewCanvas();
        var source = _height - 1;
        ReadOnlySpan<(int First, int Step)> passes = [(0, 8), (4, 8), (2, 4), (1, 2)];
        foreach (var (first, step) in passes)
        {
            for (var fromTop = first; fromTop < _height; fromTop += step, source--)
            {
                Array.Copy(decoded, source * _width, canvas, (_height - 1 - fromTop) * _width, _width);
            }
        }

        return canvas;
    }
}
