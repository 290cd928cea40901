namespace Engine.Text;

// For editing. Indices count UTF-16 units of the string that was set; a caret stands only between whole characters.
public sealed partial class TextLayout
{
    /// <summary>The caret before an index: no width, the line's height.</summary>
    public Rect CaretAt(int index)
    {
        var character = CharacterAt(index);
        var number = 0;
        while (number < _lines.Count - 1 && _lines[number + 1].Start <= character)
        {
            number++;
        }

        var line = _lines[number];
        return line.Box with { X = CaretX(line, character), Width = 0 };
    }

    /// <summary>The caret index that lies nearest to a point.</summary>
    public int IndexAt(Vector2 point)
    {
        var number = 0;
        while (number < _lines.Count - 1 && point.Y >= _lines[number].Box.Max.Y)
        {
            number++;
        }

        // The end of a wrapped line is the start of the next one, where the caret would show.
        var line = _lines[number];
        var last = number < _lines.Count - 1 && _lines[number + 1].Start == line.End ? line.End - 1 : line.End;
        var best = line.Start;
        var nearest = float.MaxValue;
        for (var at = line.Start; at <= last; at = NextCharacter(at))
        {
            var distance = Math.Abs(CaretX(line, at) - point.X);
            (best, nearest) = distance < nearest ? (at, distance) : (best, nearest);
        }

        return SourceOf(best);
    }

    /// <summary>Adds the boxes that cover a selection: one for each line, more where directions mix.</summary>
    public void AddBoxes(int from, int to, List<Rect> boxes) =>
        AddCharacterBoxes(CharacterAt(Math.Min(from, to)), CharacterAt(Math.Max(from, to)), boxes);

    internal void AddCharacterBoxes(int from, int to, List<Rect> boxes)
    {
        foreach (var run in _runs)
        {
            var (left, right) = (float.MaxValue, float.MinValue);
            for (var at = Math.Max(from, run.Start); at < Math.Min(to, run.End); at = NextCharacter(at))
            {
                var (leading, trailing) = EdgesOf(at, run.RightToLeft);
                left = Math.Min(left, Math.Min(leading, trailing));
                right = Math.Max(right, Math.Max(leading, trailing));
            }

            var line = _lines[run.Line].Box;
            if (right > left && boxes.Count > 0 && boxes[^1].Y == line.Y && Math.Abs(boxes[^1].Max.X - left) < 0.5f)
            {
                boxes[^1] = boxes[^1] with { Width = right - boxes[^1].X };
            }
            else if (right > left)
            {
                boxes.Add(line with { X = left, Width = right - left });
            }
        }
    }

    /// <summary>The start of the next whole character of the visible text.</summary>
    internal int NextCharacter(int at)
    {
        do
        {
            at++;
        }
        while (at < Characters.Length && !Shaped.Letters[at].StartsGrapheme);
        return at;
    }

    private int SourceOf(int character) => character < Characters.Length ? Shaped.Letters[character].Source : Shaped.Marked.SourceLength;

    private int CharacterAt(int index)
    {
        var at = 0;
        while (at < Characters.Length && Shaped.Letters[at].Source < index)
        {
            at++;
        }

        return at;
    }

    /// <summary>The caret follows the character before it, so that it stays with what was just typed where directions meet.</summary>
    private float CaretX(in TextLine line, int character)
    {
        if (line.Start == line.End)
        {
            return line.Box.X;
        }

        var at = Math.Max(line.Start, character - 1);
        var isEndBlank = !Characters[at..line.End].ContainsAnyExcept(' ');
        var (leading, trailing) = EdgesOf(at, isEndBlank ? line.RightToLeft : (Shaped.Letters[at].Level & 1) != 0);
        return character == line.Start ? leading : trailing;
    }

    /// <summary>The characters of a ligature share its width evenly.</summary>
    private (float Leading, float Trailing) EdgesOf(int character, bool rightToLeft)
    {
        var letters = Shaped.Letters;
        var start = character;
        while (start > 0 && !(letters[start].StartsCluster && letters[start].StartsGrapheme))
        {
            start--;
        }

        var left = letters[start].X;
        var width = 0f;
        var count = 0;
        var before = -1;
        for (var at = start; at < letters.Length && (at == start || !(letters[at].StartsCluster && letters[at].StartsGrapheme)); at++)
        {
            left = letters[at].StartsCluster ? Math.Min(left, letters[at].X) : left;
            width += letters[at].Advance * FontSize;
            count += letters[at].StartsGrapheme ? 1 : 0;
            before += letters[at].StartsGrapheme && at <= character ? 1 : 0;
        }

        var step = (rightToLeft ? -width : width) / count;
        var leading = (rightToLeft ? left + width : left) + (step * before);
        return (leading, leading + step);
    }
}
