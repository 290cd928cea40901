/*
 * Turns the text of a screenplay into linked beats by recursive descent over a queue of lines.
 * Split drops blank lines and comments and measures the depth of the rest; ReadBlock then consumes
 * the lines of one depth, and goes deeper through ReadMenu and ReadStatement. The list of open
 * ends is passed along from line to line: Add leads them to the new beat, while Jump leads them to
 * a section and returns none. Both only record the links, which Read resolves after the last line,
 * when the sections are known.
 */
using System.Globalization;

namespace ContentBuild.Story;

/// <summary>Reads the shape of a screenplay: sections, jumps, menus and what is indented under what.</summary>
internal sealed class ScreenplayReader
{
    private const int Indent = 4;

    private readonly Screenplay _play;
    private readonly LineReader _words;
    private readonly StageDirections _directions;
    private readonly Queue<SourceLine> _lines = [];
    /// <summary>
    /// Names of sections whose first beat has not been read yet; the next Add binds them all to its
    /// beat.
    /// </summary>
    private readonly List<string> _waitingSections = [];

    // A jump may name a section further down, so all links are kept in order here until the end.
    private readonly List<(Beat From, Func<Beat> To)> _links = [];

    private ScreenplayReader(Screenplay play, StoryContract contract)
    {
        _play = play;
        _words = new LineReader(contract);
        _directions = new StageDirections(play, contract);
    }

    /// <exception cref="ScriptException">The text breaks the grammar.</exception>
    public static Screenplay Read(string name, string text, StoryContract contract)
    {
        var day = contract.Days.GetValueOrDefault(name) ?? throw new ScriptException(1, $"contract.json has no day {name}");
        var reader = new ScreenplayReader(new Screenplay(name, day), contract);
        reader.Split(text);
        if (reader.ReadBlock(0, []) is [var loose, ..])
        {
            throw new ScriptException(loose.Line, "the text stops here; write END or a jump");
        }

        // By now the sections have their beats, so a jump forward resolves; a name that is missing
        // throws here, with the line of the jump.
        reader._links.ForEach(link => link.From.Links.Add(link.To()));
        return reader._play;
    }

    private void Split(string source)
    {
        foreach (var (index, raw) in source.Split('\n').Index())
        {
            var text = raw.Trim();
            var blanks = raw.Length - raw.TrimStart(' ').Length;
            if (text.StartsWith("# ", StringComparison.Ordinal))
            {
                _play.Chapter = text[2..];
            }
            else if (text.Length > 0 && !text.StartsWith("//", StringComparison.Ordinal))
            {
                // Eight spaces give depth 2, six are a fault, and so is a tab after the spaces.
                // The text is not empty, so raw[blanks] exists.
                var isEven = blanks % Indent == 0 && raw[blanks] != '\t';
                _lines.Enqueue(isEven
                    ? new SourceLine(index + 1, blanks / Indent, text)
                    : throw new ScriptException(index + 1, "indent by four spaces"));
            }
        }
    }

    private SourceLine? Next(int depth, string start = "") =>
        _lines.TryPeek(out var line) && line.Depth == depth && line.Starts(start) ? line : null;

    /// <summary>
    /// Reads the lines of one indentation. <paramref name="ends"/> and the result are the beats whose next line is still open.
    /// </summary>
    private List<Beat> ReadBlock(int depth, List<Beat> ends)
    {
        while (Next(depth) is { } line)
        {
            // ReadMenu gets its line still in the queue, because it takes each answer out itself.
            ends = line.Starts("* ") ? ReadMenu(line, ends) : ReadStatement(_lines.Dequeue(), ends);
        }

        // The line that ended the loop is either shallower, and left to the caller, or deeper, and
        // then no line owns it.
        return _lines.TryPeek(out var stray) && stray.Depth > depth ? throw stray.Fault("nothing above this line can own it") : ends;
    }

    private List<Beat> ReadStatement(SourceLine line, List<Beat> ends)
    {
        if (line.Starts("== "))
        {
            _waitingSections.AddRange(line.Depth == 0
                ? line.Text[3..].Split(' ', StringSplitOptions.RemoveEmptyEntries)
                : throw line.Fault("a section cannot be indented"));
            // The ends stay open, so the text above runs on into the section unless it closed with
            // a jump or END.
            return ends;
        }

        if (line.Starts("-> "))
        {
            return Jump(line, ends, line.Text[3..]);
        }

        if (_play.Beats is [] && Direction.OfHead(line) is { } direction)
        {
            _play.Head.Add(direction);
            return ends;
        }

        if (line.Starts("@"))
        {
            return ReadStep(line, ends);
        }

        if (line.Text == "END")
        {
            Add(new Beat(line.Number, line.Text, Beat.Stage) { IsSilent = true, EndsDay = true, Scripts = { "DayEnd()" } }, ends);
            return [];
        }

        var beat = Add(_words.ReadLine(line), ends);
        ReadAttached(line.Depth + 1, beat);
        if (!beat.HasCondition)
        {
            return [beat];
        }

        // The ends from before the line stay open beside those of its block, because the line may
        // be skipped. Take A, then B under a condition with C indented below it, then D: A links
        // to B and to D, in that order, and C links to D.
        return beat.Actor == Beat.Hero
            ? throw line.Fault("a line with a condition must not be the hero's")
            : [.. ends, .. ReadBlock(line.Depth + 1, [beat])];
    }

    private List<Beat> ReadMenu(SourceLine first, List<Beat> ends)
    {
        // After a jump or END there are no open ends, and a step is silent, so a menu cannot
        // follow any of them directly.
        if (ends is not [.., { IsSilent: false, HasCondition: false } prompt] || prompt != _play.Beats[^1])
        {
            throw first.Fault("a menu needs a plain line right above it");
        }

        List<Beat> answers = [], after = [];
        while (Next(first.Depth, "* ") is not null)
        {
            // Each answer hangs on the same ends, which makes the answers siblings and not a
            // chain.
            var answer = Add(LineReader.ReadAnswer(_lines.Dequeue()), ends);
            ReadAttached(first.Depth + 1, answer);
            answers.Add(answer);
            // An answer without lines of its own stays an open end itself; one that jumps or ends
            // the day adds nothing.
            after.AddRange(ReadBlock(first.Depth + 1, [answer]));
        }

        _play.Menus.Add((prompt, answers));
        return after;
    }

    private void ReadAttached(int depth, Beat beat)
    {
        // A step ends the loop and stays in the queue, as it must become a beat of its own in
        // ReadBlock.
        while (Next(depth, "@") is { } line && _directions.StepHook(line) is null)
        {
            _directions.Apply(_lines.Dequeue(), beat);
        }
    }

    private List<Beat> ReadStep(SourceLine line, List<Beat> ends)
    {
        var hook = _directions.StepHook(line) ?? throw line.Fault("indent this under the line it belongs to");
        var step = Add(new Beat(line.Number, line.Text, Beat.Stage) { IsSilent = true }, ends);
        _directions.Apply(line, step);
        return hook.To is { } entry ? Jump(line, [step], $"{entry}") : [step];
    }

    private List<Beat> Jump(SourceLine line, List<Beat> ends, string section)
    {
        ends.ForEach(end => _links.Add((end, Goal)));
        return [];

        Beat Goal() => _play.Sections.GetValueOrDefault(section) ?? throw line.Fault($"no section is called {section}");
    }

    private Beat Add(Beat beat, List<Beat> ends)
    {
        foreach (var name in _waitingSections)
        {
            if (!_play.Sections.TryAdd(name, beat))
            {
                throw new ScriptException(beat.Line, $"two sections are called {name}");
            }

            if (beat.HasCondition || beat.IsAnswer)
            {
                throw new ScriptException(beat.Line, "a section must begin with a plain line");
            }

            // A name of digits alone, such as "12", also fixes the beat's id; "night" or "-3"
            // remains just a name.
            if (int.TryParse(name, NumberStyles.None, CultureInfo.InvariantCulture, out var id))
            {
                beat.Id = id > 0 ? id : throw new ScriptException(beat.Line, "the number 0 belongs to the conversation's root");
            }
        }

        _waitingSections.Clear();
        _play.Beats.Add(beat);
        ends.ForEach(end => _links.Add((end, () => beat)));
        return beat;
    }
}

/// <summary>A line of the file that is neither empty nor a comment, without its indentation.</summary>
internal sealed record SourceLine(int Number, int Depth, string Text)
{
    public bool Starts(string start) => Text.StartsWith(start, StringComparison.Ordinal);

    public ScriptException Fault(string message) => new(Number, message);
}
