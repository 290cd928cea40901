/*
 * Opens HTML pages in a running game through PageRun and checks what becomes of them. A test
 * passes markup and placeholder values to Open, steps or taps the game, then reads two things: the
 * element tree under Root, for layout and pictures, and Events, the ordered list of what the page
 * reported. xUnit builds a new instance for each case, so cases share no game, and Dispose ends
 * the one held in _run.
 */
using System.Text;
using System.Text.RegularExpressions;
using Engine.Inputs;
using Engine.Numerics;
using Engine.Runtime;
using Engine.Testing;
using Engine.Ui.Elements;
using Simulation.Pages.Viewing;

namespace Game.Tests.Pages;

public sealed class WebViewTests : IDisposable
{
    private readonly PageRun _run = new();

    private GameHarness Game => _run.Game;

    [Fact]
    public void Selectors_short_forms_and_colours_of_real_css_reach_the_elements()
    {
        _run.Open("MoreGames", """
            <style>
            #b { width: 100px } .box { width: 40px; height: 20px; background: teal } div > .box:first-child { background: #f00 !important }
            .line { display: flex; gap: 10px; padding: 5px 7px }
            </style>
            <div class=line><p class=box id=a style="background: blue; margin: 0"><p class=box id=b></div>
            <p id=c>Fish &amp;   <b>$what$</b> &lt;size=900><script>no()</script>
            """, ("$what$", "chips"));

        var (first, second) = (_run.Root.Find<Element>("a"), _run.Root.Find<Element>("b"));
        // The left and top padding put the first box at (7, 5). Red wins over the inline blue
        // because the rule that sets it is marked !important.
        Assert.Equal((new Rect(7, 5, 40, 20), Colour.FromHex("#FF0000")), (first?.Layout, first?.Style.Background));
        // The second box starts at 7 + 40 + 10 = 57, after padding, first box and gap. Its top is
        // 5 + 16 = 21, since only the first box sets its margin to 0. The id rule's 100px beats
        // the class rule's 40px, though it stands earlier in the sheet.
        Assert.Equal((new Rect(57, 21, 100, 20), Colour.FromHex("#008080")), (second?.Layout, second?.Style.Background));
        // Runs of spaces collapse to one, entities are decoded and the script's text is dropped.
        // Zero-width spaces are removed before comparing, as the shown text may hold them.
        Assert.Equal("Fish & chips <size=900>", _run.Root.Find<LabelElement>()?.ShownText.Replace("\u200B", ""));
    }

    /// <summary>
    /// Only the first case names the page's own asset as it was given. The others try a direct
    /// path, a climb out of the folder, a placeholder not meant for assets, the network, a style
    /// and other tags.
    /// </summary>
    [Theory]
    [InlineData("<img src='$asset_path_0$'>", 1)]
    [InlineData("<img src='file://OTHER'><img src='OTHER'><img src='../OTHER'>", 0)]
    [InlineData("<img src='$asset_path_0$/../../loftling/icon.png'>", 0)]
    [InlineData("<img src='$whitelist_0$'>", 0)]
    [InlineData("<img src='https://cdn.kestrum.invalid/promo/loftling/icon.png'><link rel=stylesheet href='https://a.invalid/b.css'>", 0)]
    [InlineData("<div style='background-image: url(emoji/crown); position: absolute; background: url(emoji/crown)'></div>", 0)]
    [InlineData("<video src='file://OTHER'></video><iframe src='file://OTHER'></iframe>", 0)]
    public void A_page_reads_nothing_but_its_own_assets(string html, int pictures)
    {
        var other = PageRun.PathOf("loftling/icon.png");
        // The leading text gives each page something to show, so a refused picture can't turn the
        // outcome into "shown false". The whitelist placeholder points at a picture that exists,
        // so a missing file can't explain why it isn't loaded.
        _run.Open("MoreGames", "Hello" + html.Replace("OTHER", other),
            ("$asset_path_0$", "file://" + PageRun.PathOf("plumtide/icon.png")), ("$whitelist_0$", "file://" + other));

        Assert.Equal(["shown true"], _run.Events);
        Assert.Equal(pictures, _run.Root.Walk().Count(element => element.Style.Picture is not null));
    }

    [Theory]
    [InlineData("", "<div>", 20_000)]
    [InlineData("", "<div>", 100)]
    [InlineData("", "<b x=1><p>y", 2000)]
    [InlineData("<style>p{width:", "calc(", 10_000)]
    [InlineData("<style>", "@media x{", 6000)]
    [InlineData("<p ", "a b c d e f g h i j k l m n o p q r s ", 1)]
    [InlineData("", "word ", 10_000)]
    [InlineData("", " ", 10)]
    public void A_page_that_is_too_much_or_nothing_fails_and_gives_the_game_back(string start, string piece, int times)
    {
        _run.Open("Interstitial", start + string.Concat(Enumerable.Repeat(piece, times)) + (start == "<p " ? ">x" : ""));

        Assert.Equal(["shown false", "hidden false"], _run.Events);
        // A delta of zero would mean that game time is still stopped for a page that never
        // appeared.
        Assert.NotEqual(0f, GameClock.Delta);
    }

    // Matched in earnest, either would keep a worker busy for hours.
    [Theory]
    [InlineData("a~p~p~p,", 0, "shown true")]
    [InlineData("a div div p,", 18, "shown false")]
    public void Selectors_that_backtrack_are_ignored_or_refused(string selector, int depth, string outcome)
    {
        // No element here is an "a", so neither selector can match, however long the search. The
        // first is passed over and the page still shows; the second, with 18 nested divs above the
        // paragraphs, gets the page refused.
        _run.Open("MoreGames", $"<style>{Times(selector, 4000)}a{{color:red}}</style>{Times("<div>", depth)}{Times("<p>x", 270)}");

        Assert.Equal(outcome, _run.Events[0]);

        static string Times(string piece, int times) => string.Concat(Enumerable.Repeat(piece, times));
    }

    /// <summary>
    /// The film pays somewhere between 7.5 and 8.2 seconds. A picture in its place has no end to
    /// wait for and pays between 1 and 5.2 seconds.
    /// </summary>
    [Theory]
    [InlineData("film.mp4", 7.5, false)]
    [InlineData("film.mp4", 8.2, true)]
    [InlineData("icon.png", 1, false)]
    [InlineData("icon.png", 5.2, true)]
    public void The_reward_is_earned_at_the_films_end_or_after_a_while_without_one(string video, double seconds, bool isEarned)
    {
        _run.Open("Rewarded", PageRun.Served("plumtide/page.html"), ("$asset_path_0$", "file://" + PageRun.PathOf($"plumtide/{video}")));
        Game.Wait(seconds);
        Game.Key(Key.Escape);
        if (!isEarned)
        {
            // Leaving early has to be confirmed. The ten seconds spent before confirming would be
            // enough to earn the reward if they counted, yet "hidden false" is expected.
            Game.Wait(10);
            Game.Tap("LeaveAd");
        }

        Game.Step(2);
        Assert.Equal(["shown true", isEarned ? "hidden true" : "hidden false"], _run.Events);
    }

    [Fact]
    public void More_games_leaves_out_what_is_installed_and_reports_what_is_seen_and_tapped()
    {
        // Two of the four games are named as installed, so the impression lists just the other
        // two.
        _run.Open("MoreGames", PageRun.Served("more-games.html"), ("$whitelist_0$", "com.kestrum.plumtide, com.kestrum.mothwick"));
        _run.Tap("Dunewhirl");
        _run.Tap("Back");

        Assert.Equal(
            [
                "shown true",
                """impression {"type":"impression","platformIds":["com.kestrum.loftling","com.kestrum.dunewhirl"]}""",
                """click {"type":"click","platformId":"com.kestrum.dunewhirl"}""",
                "hidden false",
            ],
            _run.Events);
    }

    [Fact]
    public void A_thousand_damaged_pages_are_shown_or_refused_and_each_can_be_closed()
    {
        // Nearly all harm would otherwise fall into the embedded pictures.
        string[] names = ["plumtide/page.html", "split.html", "more-games.html"];
        // Emptying the embedded pictures leaves mostly markup and styles for the damage to hit.
        var bare = Array.ConvertAll(names, name =>
            Encoding.UTF8.GetBytes(Regex.Replace(File.ReadAllText(PageRun.PathOf(name)), "base64,[^\"]*", "base64,")));
        var shown = 0;
        var memoryBefore = Environment.WorkingSet;
        for (var seed = 0; seed < 1000; seed++)
        {
            // Every eleventh seed damages the first page with its pictures intact. The others take
            // a bare page that changes every seven seeds: 1 to 6 use the first, 7 to 13 the
            // second, except 11.
            _run.Open("MoreGames", Damage.Of(seed % 11 == 0 ? PageRun.Served(names[0]) : bare[seed / 7 % 3], seed));
            // Counting by the first event relies on Open starting the list afresh for each page.
            shown += _run.Events[0] == "shown true" ? 1 : 0;
            if (seed % 50 == 0)
            {
                Game.Screenshot().Dispose();
            }

            Game.Key(Key.Escape);
            Game.Wait(0.5);
            Assert.StartsWith("hidden", _run.Events[^1], StringComparison.Ordinal);
        }

        Assert.Null(Engine.Objects.Finder.First<PageScreen>());
        Assert.Empty(Game.Errors);
        // The lower bound demands tolerance of damage; the upper one makes sure that some pages
        // were damaged enough to be refused.
        Assert.InRange(shown, 500, 990);
        // The limit is 500 MiB of growth over the whole loop. Shrinking is accepted, hence the
        // open lower bound.
        Assert.InRange(Environment.WorkingSet - memoryBefore, long.MinValue, 500L << 20);
    }

    public void Dispose() => _run.Dispose();
}
