using AngleSharp.Html.Parser;
using AngleSharp.Html.Parser.Tokens;

namespace Simulation.Pages.Reading;

/// <summary>
/// Reads an HTML file into <see cref="PageNode"/>s, on a worker. The parser has no loader and runs no script. Its time and memory
/// grow with the square of what is limited here.
/// </summary>
internal static class PageReader
{
    private const int LargestFile = 2 << 20;

    /// <summary>Without the embedded pictures.</summary>
    private const int MostCharacters = 64 * 1024;

    private const int MostTags = 600;
    private const int MostAttributes = 16;

    /// <param name="contentMap">Each key gives way to its value, literally, before the page is parsed.</param>
    /// <exception cref="PageException">It can't be shown.</exception>
    public static PageNode Read(string path, IReadOnlyDictionary<string, string> contentMap)
    {
        try
        {
            var assets = new PageAssets(contentMap);
            var html = Short(assets.TakeEmbedded(new FileInfo(path).Length <= LargestFile ? File.ReadAllText(path) : throw TooLarge()));
            foreach (var (key, value) in contentMap)
            {
                html = key is "" ? html : Replaced(html, key, value);
            }

            return Parse(html, assets);
        }
        catch (Exception failure) when (failure is not PageException)
        {
            // Besides the file system: damaged style sheets make the parser throw, and nothing says what.
            throw new PageException($"It can't be read ({failure.GetType().Name}).", failure);
        }
    }

    private static PageNode Parse(string html, PageAssets assets)
    {
        var tags = 0;
        using var document = new HtmlParser(new HtmlParserOptions { OnToken = (token, _) => Count(token) }).ParseDocument(html);
        var body = document.Body ?? throw new PageException("It has no body.");
        return new PageTree(new PageCascade(document), assets).Of(body);

        void Count(HtmlToken token)
        {
            if (token is HtmlTagToken { Type: HtmlTokenType.StartTag } tag && (++tags > MostTags || tag.Attributes.Count > MostAttributes))
            {
                throw TooLarge();
            }
        }
    }

    // Measured first: thousands of keys times a long value are gigabytes.
    private static string Replaced(string html, string key, string value) =>
        html.Length + ((long)html.AsSpan().Count(key) * (value.Length - key.Length)) <= MostCharacters
            ? html.Replace(key, value, StringComparison.Ordinal)
            : throw TooLarge();

    private static string Short(string html) => html.Length <= MostCharacters ? html : throw TooLarge();

    private static PageException TooLarge() => new("It is too large.");
}
