/*
 * Turns JSON text into a PropertyTree by recursive descent, on a cursor that the methods share and
 * move forward. Read chooses between array and object and calls ReadContainer, which goes through
 * ReadElements or ReadMembers to ReadValue, and from there back to ReadContainer for nested
 * brackets. The container methods return false when the text ends first, while malformed text
 * throws.
 */
namespace Kestrum.Serialization.Json;

/// <summary>
/// Reads text into a tree in one pass. It is lenient where servers have been sloppy: a comma before '}', an unquoted word, and
/// a text that ends early, of which it keeps what was complete.
/// </summary>
internal sealed class JsonTreeReader(string text, int start) : JsonCursor(text, start)
{
    private const int ExcerptLead = 10;
    private const int ExcerptLength = 30;

    public static PropertyTree Read(string? json, int start, out int end)
    {
        end = start;
        if (string.IsNullOrEmpty(json))
        {
            return new PropertyTree();
        }

        var reader = new JsonTreeReader(json, start);
        // From 0 the text brings its own opening bracket; for a later start, the character just
        // before it must be that bracket.
        var isArray = start == 0 ? reader.Take('[') : json[start - 1] == '[';
        if (start == 0 && !isArray)
        {
            // The result is ignored, so an object that lacks its opening brace is read too.
            reader.Take('{');
        }

        var tree = new PropertyTree();
        if (reader.ReadContainer(tree, isArray, depth: 1))
        {
            // The cursor is past the closing bracket: for {"a":1} it stands at 7, so the end is 6.
            end = reader.At - 1;
        }

        return tree;
    }

    /// <summary>From behind the opening bracket past the closing one; false when the text ends first.</summary>
    private bool ReadContainer(PropertyTree tree, bool isArray, int depth)
    {
        // The outermost container is level 1, so 256 levels pass and the 257th throws.
        if (depth > JsonParser.MaxDepth)
        {
            throw Malformed($"Containers are nested deeper than {JsonParser.MaxDepth} levels.");
        }

        if (isArray)
        {
            // An empty array is settled here, because ReadValue rejects a closing bracket. An
            // array cut short keeps its elements but isn't marked as sequential.
            return tree.HasSequentialLayout = Take(']') || ReadElements(tree, depth);
        }

        return ReadMembers(tree, depth);
    }

    private bool ReadElements(PropertyTree tree, int depth)
    {
        var index = 0;
        do
        {
            // Elements are stored under their index as the key. In [1,] the bracket after the
            // comma makes this call throw.
            ReadValue(tree, index++.ToString(CultureInfo.InvariantCulture), depth);
        }
        while (Take(','));

        return Peek() != EndOfText && (Take(']') ? true : throw Stray());
    }

    private bool ReadMembers(PropertyTree tree, int depth)
    {
        // Holds a key until its colon comes. Commas between members are merely skipped, so
        // {"a":1,} is accepted, and a key that gets no colon is dropped.
        var key = "";
        while (!Take('}'))
        {
            switch (Peek())
            {
                case EndOfText:
                    return false;
                case '"':
                    key = ReadQuoted(out _).ToString();
                    break;
                case ':' when key.Length == 0:
                    throw Malformed("Read a ':' character, but there is no key before it.");
                case ':':
                    At++;
                    ReadValue(tree, key, depth);
                    // Cleared so that another colon can't use the same key again.
                    key = "";
                    break;
                case ',':
                    At++;
                    break;
                default:
                    throw Stray();
            }
        }

        return true;
    }

    private void ReadValue(PropertyTree tree, string key, int depth)
    {
        var first = Peek();
        if (first is ',' or '}' or ']')
        {
            throw Malformed($"Read a '{(char)first}' character, but a value must come before it.");
        }

        if (first is '{' or '[')
        {
            At++;
            var subTree = new PropertyTree();
            // The result isn't needed: a sub-tree cut short is still added with what it has, and
            // the calling loop then meets the end of the text itself.
            ReadContainer(subTree, first == '[', depth + 1);
            tree.AddPropertyTree(key, subTree);
        }
        else if (first != EndOfText && (first == '"' ? ReadQuotedLeaf() : ReadUnquotedLeaf()) is { } leaf)
        {
            tree.AddProperty(key, leaf);
        }
    }

    private JsonProperty? ReadQuotedLeaf()
    {
        var value = ReadQuoted(out var hadEscape).ToString();
        while (Peek() is not (',' or '}' or ']' or EndOfText))
        {
            // Stray characters behind the closing quote are dropped, unless the value had an escape.
            var stray = Text[At] == '"' ? ReadQuoted(out _) : ReadWord();
            value = hadEscape ? string.Concat(value, stray) : value;
            // A quote behind a stray piece ends the joining: "a\tb" c "d" gives a, tab, bc, and
            // the d is dropped.
            hadEscape &= Peek() != '"';
        }

        // A value counts as complete only when a comma or closing bracket follows, so
        // {"a":1,"b":"x" keeps a and loses b.
        return Peek() == EndOfText ? null : new JsonProperty(value);
    }

    private JsonProperty? ReadUnquotedLeaf()
    {
        var word = ReadWord().ToString();
        while (Peek() is not (',' or '}' or ']'))
        {
            if (At >= Text.Length)
            {
                return null;
            }

            // Further words are dropped, so 1 2 is read as 1. On a quote ReadWord takes nothing
            // and the loop would never end, hence the exception.
            if (ReadWord().IsEmpty)
            {
                throw Malformed("Read a '\"' character, but currently parsing unenquoted value, this is not allowed!");
            }
        }

        // A word that JSON doesn't know, such as yes, is logged but kept as a text, and so is
        // written with quotes later.
        var kind = JsonProperty.KindOfWord(word);
        if (kind == JsonObjectType.String)
        {
            Log.ErrorFormat("The value {0} is not a proper unescaped value in JSON. This will throw exceptions in future updates", word);
        }

        return new JsonProperty(word, kind);
    }

    /// <summary>
    /// Needs the cursor on a character, so callers rule out the end of the text first.
    /// </summary>
    private InvalidJsonFormatException Stray() =>
        Malformed($"Read a '{Text[At]}' character, but because currently not parsing neither key, nor value, this is not allowed.");

    private InvalidJsonFormatException Malformed(string problem)
    {
        // The excerpt starts 10 characters before the cursor and is clamped to the text: with the
        // cursor at 4 it starts at 0.
        var from = Math.Max(0, At - ExcerptLead);
        return new($"JSON error at '{At}' '{Text.AsSpan(from, Math.Min(ExcerptLength, Text.Length - from))}': {problem}");
    }
}
