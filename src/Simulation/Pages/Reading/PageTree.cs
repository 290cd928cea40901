/*
 * Walks the elements of a body depth first and builds a tree of page nodes from them. Box makes
 * the node of an element and calls ChildrenOf, which joins neighbouring inline nodes into runs of
 * text and calls Box again for the other elements. The counters, the names to leave out and the
 * video flag are shared by the whole walk and never reset, so each page needs an instance of its
 * own. A page over a limit is refused with a PageException, not cut short.
 */
using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using AngleSharp.Dom;
using Engine.Text;

namespace Simulation.Pages.Reading;

/// <summary>Turns a parsed body into boxes, runs of text, pictures and a video. The limits are those of one frame's layout.</summary>
internal sealed partial class PageTree(PageCascade cascade, PageAssets assets)
{
    /// <summary>
    /// Runs of text don't count towards this, but an element with display none does, because its
    /// style is read only after the count.
    /// </summary>
    private const int MostNodes = 300;
    private const int DeepestNode = 20;
    private const int MostLetters = 4000;

    private readonly HashSet<string> _leftOut = [];
    private int _nodes;
    private int _letters;
    private bool _hasVideo;

    public PageNode Of(IElement body)
    {
        _leftOut.UnionWith(Words(body.GetAttribute("data-leave-out")?.Replace(',', ' ')) ?? []);
        // NaN and Infinity parse as well, hence the test for a finite number below. PageScreen
        // later keeps the time between 1 and 30 seconds.
        var hasReward = float.TryParse(body.GetAttribute("data-reward"), CultureInfo.InvariantCulture, out var seconds);
        return Box(body, depth: 0) is { Children.Count: > 0 } box
            ? box with { RewardSeconds = hasReward && float.IsFinite(seconds) ? seconds : null }
            : throw new PageException("It shows nothing.");
    }

    /// <summary>
    /// Null means that the attribute is missing, an empty array that it is blank. PageView makes an
    /// element clickable in the second case, but not in the first.
    /// </summary>
    private static string[]? Words(string? text) => text?.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);

    // With anything to say for itself, such an element is a box of its own.
    private static bool IsInline(INode node) =>
        node is IText or IElement { LocalName: "b" or "strong" or "i" or "em" or "span" or "br", Attributes.Length: 0 };

    private static string Markup(INode node)
    {
        // The text is escaped before the tags go around it, so only the tags written here count as
        // markup. TextContent flattens what is nested: an i within a b comes out bold only.
        var text = RichText.Escape(Blanks().Replace(node.TextContent, " "));
        return (node as IElement)?.LocalName switch
        {
            "br" => "\n",
            "b" or "strong" => $"<b>{text}</b>",
            "i" or "em" => $"<i>{text}</i>",
            _ => text,
        };
    }

    [GeneratedRegex(@"[ \t\r\n\f]+")]
    private static partial Regex Blanks();

    private PageNode? Box(IElement element, int depth)
    {
        var app = element.GetAttribute("data-app");
        if (element.LocalName is "script" or "style" or "template" or "title" or "iframe" or "object" or "svg" or "audio"
            || element.HasAttribute("hidden") || _leftOut.Contains(app ?? ""))
        {
            return null;
        }

        if (++_nodes > MostNodes || depth > DeepestNode)
        {
            throw new PageException("It has too many elements, or nests them too deeply.");
        }

        var values = cascade.ValuesOf(element);
        // With display none the initialiser doesn't run, so the children aren't counted and no
        // picture or video is taken.
        return values.GetValueOrDefault("display") == "none" ? null : new PageNode
        {
            Id = element.Id,
            Style = PageStyle.Translate(values),
            Children = element.LocalName == "video" ? [] : ChildrenOf(element, depth),
            Picture = element.LocalName == "img" ? assets.PictureOf(element.GetAttribute("src")) : null,
            Video = element.LocalName == "video" ? TakeVideo(element) : null,
            App = app,
            ClickLinks = Words(element.GetAttribute("data-click")),
            ImpressionLinks = Words(element.GetAttribute("data-impression")),
            Closes = element.HasAttribute("data-close"),
            Pulses = element.HasAttribute("data-pulse"),
            WaitsForVideo = element.HasAttribute("data-after-video"),
            Scrolls = (values.GetValueOrDefault("overflow-y") ?? values.GetValueOrDefault("overflow")) is "auto" or "scroll",
        };
    }

    private List<PageNode> ChildrenOf(IElement element, int depth)
    {
        var children = new List<PageNode>();
        var run = new StringBuilder();
        foreach (var node in element.ChildNodes)
        {
            if (IsInline(node))
            {
                run.Append(Markup(node));
            }
            else if (node is IElement child && Box(child, depth + 1) is { } box)
            {
                // The text before the box has to become a node first, to keep the order. A child
                // that gives no box doesn't end the run, so the text on both sides of a script
                // stays together.
                EndRun(run, children);
                children.Add(box);
            }
        }

        EndRun(run, children);
        return children;
    }

    private void EndRun(StringBuilder run, List<PageNode> children)
    {
        // A run of nothing but blanks between two boxes adds no node. The letters are counted over
        // the whole page, tags included: 4000 pass, 4001 don't.
        var text = run.ToString().Trim();
        run.Clear();
        _letters += text.Length;
        if (text is not "")
        {
            children.Add(_letters <= MostLetters ? new PageNode { Text = text } : throw new PageException("It has too much text."));
        }
    }

    /// <summary>One decoder is all that a page gets.</summary>
    private string? TakeVideo(IElement video)
    {
        var file = _hasVideo ? null : assets.FileOf(video.GetAttribute("src") ?? video.FirstElementChild?.GetAttribute("src"));
        // A video that yields no file leaves the place free for a later one.
        _hasVideo |= file is not null;
        return file;
    }
}
