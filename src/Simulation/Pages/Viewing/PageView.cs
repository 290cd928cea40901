/*
 * Builds the elements of a page, puts them into the document and keeps them alive frame by frame.
 * Show has PageElements build the tree, and Wire, called for each element on the way, sorts it
 * into the lists that OnFrame works through and starts the video. Both the end of a video and its
 * failure lead to EndVideo, which brings in the elements that waited for it. PageScreen reads
 * Video and HasWatchedVideo to decide when the page is over.
 */
using Engine.Objects;
using Engine.Rendering;
using Engine.Runtime;
using Engine.Ui.Elements;
using Engine.Video;
using Simulation.Pages.Reading;

namespace Simulation.Pages.Viewing;

/// <summary>Shows a page that has been read in the document of its object, and tells what the player does with it.</summary>
[Needs(typeof(UiDocument))]
public sealed class PageView : Component
{
    private const float PulseSeconds = 1.3f;
    private const float PulseDepth = 0.035f;
    private const float FadeSeconds = 0.3f;

    /// <summary>An element has been seen once this much of its height is on the screen.</summary>
    private const float SeenShare = 0.5f;

    private readonly List<Element> _pulsing = [];
    private readonly List<Element> _afterVideo = [];
    private readonly List<(Element Element, PageNode Node)> _unseen = [];
    /// <summary>
    /// A set, so that a picture used by several elements is disposed of once.
    /// </summary>
    private readonly HashSet<PagePicture> _pictures = [];
    private Element? _body;
    private RenderTarget? _screen;
    private double _videoEndedAt;

    internal event Action<PageNode>? Clicked;

    /// <summary>Those that came into view in this frame; each only once.</summary>
    internal event Action<PageNode[]>? Seen;

    internal event Action? CloseAsked;

    /// <summary>None on a page without a video, and once it has ended or failed.</summary>
    public VideoPlayer? Video { get; private set; }

    public bool HasWatchedVideo { get; private set; }

    internal void Show(PageNode body)
    {
        _body = PageElements.Build(body, Wire);
        _body.Style.Grow = 1f;
        _body.Style.Shrinks = true;
        _body.Style.Overflow = Overflow.Hidden;
        Owner.Require<UiDocument>().Root?.Add(_body);
        // Only after the build is it known whether the page has a video. Without one, the waiting
        // elements fade in at once.
        if (Video == null)
        {
            EndVideo(wasWatched: false);
        }
    }

    // The document has a new, empty root whenever the screen around it comes back.
    protected override void OnFrame()
    {
        if (_body is { Document: null })
        {
            // If there is no root yet, the body stays without a document and the next frame tries
            // again.
            Owner.Require<UiDocument>().Root?.Add(_body);
        }

        foreach (var element in _pulsing)
        {
            // The scale swings between 0.965 and 1.035, once in 1.3 seconds of real time.
            element.Style.Scale = 1f + (PulseDepth * (float)Math.Sin(GameClock.RealNow * Math.Tau / PulseSeconds));
        }

        foreach (var element in _afterVideo)
        {
            // Halfway, 0.15 seconds after the end, this gives 0.5. While the video runs the value
            // doesn't show, since the elements aren't displayed.
            element.Style.Opacity = (float)Math.Min(1, (GameClock.RealNow - _videoEndedAt) / FadeSeconds);
        }

        if (_unseen.Exists(IsSeen))
        {
            var seen = _unseen.FindAll(IsSeen);
            // They leave the list before the event is raised, so none is reported twice.
            _unseen.RemoveAll(seen.Contains);
            Seen?.Invoke([.. seen.Select(pair => pair.Node)]);
        }
    }

    protected override void OnDestroyed()
    {
        // The target outlives the video, because the style of its element still refers to it.
        Things.DestroyNow(_screen);
        foreach (var picture in _pictures)
        {
            picture.Dispose();
        }
    }

    /// <summary>
    /// Of an element 100 high, 50 must be visible. The width only has to be above zero.
    /// </summary>
    private static bool IsSeen((Element Element, PageNode Node) pair) =>
        pair.Element.SeenRect is { Width: > 0f, Height: > 0f and var height } && height >= pair.Element.ScreenRect.Height * SeenShare;

    private void Wire(Element element, PageNode node)
    {
        if (node.Closes || node.ClickLinks is not null)
        {
            // Closing wins when a node has click links too.
            element.Clicked += node.Closes ? () => CloseAsked?.Invoke() : () => Clicked?.Invoke(node);
        }

        if (node.Picture is { } picture)
        {
            _pictures.Add(picture);
        }

        if (node is { ImpressionLinks: not null, App: not null })
        {
            _unseen.Add((element, node));
        }

        if (node.Pulses)
        {
            _pulsing.Add(element);
        }

        if (node.WaitsForVideo)
        {
            element.Style.Displayed = false;
            element.CatchesPointer = true;
            _afterVideo.Add(element);
        }

        if (node.Video is { } file)
        {
            element.Style.Picture = Play(file);
        }
    }

    private RenderTarget Play(string file)
    {
        Video = Owner.Add<VideoPlayer>();
        Video.Clock = ClockKind.Real;
        // One field for the target is enough, as PageTree lets only one video through.
        Video.Target = _screen = new RenderTarget();
        Video.Url = file;
        Video.LoopPointReached += () => EndVideo(wasWatched: true);
        Video.Failed += () => EndVideo(wasWatched: false);
        return _screen;
    }

    private void EndVideo(bool wasWatched)
    {
        // From here on PageScreen counts its own time instead of the video's. After a failure the
        // page still has to be looked at for its set length.
        Video = null;
        HasWatchedVideo = wasWatched;
        _videoEndedAt = GameClock.RealNow;
        foreach (var element in _afterVideo)
        {
            // The opacity goes to zero before the element is displayed, so that the fade starts
            // from nothing.
            element.Style.Opacity = 0f;
            element.Style.Displayed = true;
        }
    }
}
