using System.Globalization;
using HarfBuzzSharp;
using Buffer = HarfBuzzSharp.Buffer;

namespace Engine.Text;

/// <summary>The session's one shaping buffer, and the feature lists and languages that it has been asked for.</summary>
internal sealed class Shaper : IDisposable
{
    private readonly Buffer _buffer = new();
    private readonly Dictionary<(string Tags, bool Spaced), Feature[]> _features = [];
    private readonly Dictionary<CultureInfo, Language> _languages = [];

    /// <summary>Shapes one run with the whole text as its context. The answer holds until the next call.</summary>
    public Buffer Shape(FontFace face, ReadOnlySpan<char> text, in ShapedRun run, in TextFormat format, bool spaced)
    {
        _buffer.ClearContents();
        _buffer.AddUtf16(text, run.Start, run.End - run.Start);
        _buffer.Direction = run.IsRightToLeft ? Direction.RightToLeft : Direction.LeftToRight;
        _buffer.Script = run.Script;
        _buffer.Language = LanguageOf(format.Culture ?? CultureInfo.InvariantCulture);
        face.Shape(_buffer, FeaturesOf(format.Features ?? "", spaced));
        return _buffer;
    }

    public void Dispose() => _buffer.Dispose();

    private Language LanguageOf(CultureInfo culture) =>
        _languages.TryGetValue(culture, out var language) ? language : _languages[culture] = new(culture.Name is "" ? "en" : culture.Name);

    private Feature[] FeaturesOf(string tags, bool spaced)
    {
        if (!_features.TryGetValue((tags, spaced), out var features))
        {
            // A ligature would stand out as a clump among spaced letters.
            var list = new List<Feature>();
            foreach (var tag in (spaced ? $"-liga {tags}" : tags).Split(' ', StringSplitOptions.RemoveEmptyEntries))
            {
                if (Feature.TryParse(tag, out var feature))
                {
                    list.Add(feature);
                }
            }

            _features[(tags, spaced)] = features = [.. list];
        }

        return features;
    }
}
