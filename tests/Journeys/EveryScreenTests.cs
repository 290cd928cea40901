/*
 * Replays a fixed list of journeys and has each screen proofread in the available languages at the
 * points where a picture would have been taken. Read is called back by the journey's run; it skips
 * screens that bring no new labels, hands the rest to Polyglot and collects the faults. They are
 * reported together when the journey is over, so one bad label does not hide those that follow.
 */
using Engine.Testing;
using Engine.Testing.Journeys;
using Rig;
using Rig.Languages;
using Simulation;

namespace Journeys;

/// <summary>These journeys take a picture of every screen. In place of each, the labels are asked in every language.</summary>
public sealed class EveryScreenTests
{
    /// <summary>
    /// Paths below the journeys folder without their extension, which the test adds.
    /// </summary>
    public static TheoryData<string> Walks =>
    [
        "consent/first-start", "consent/child", "consent/rating",
        "boot/hero-set-up", "boot/offline", "boot/stalled", "boot/update", "boot/loading-problem", "saving/full-disk",
        "shell/settings", "shell/side-screens", "home/evening", "home/features",
        "day-play/play-screen", "day-play/name-by-mouse", "stats/prices", "days/keypad", "days/lost-and-replayed", "drawing/knock",
        "economy/wait", "economy/reminder", "economy/rewards", "economy/bills", "economy/arcade",
        "activities/closet", "activities/picker", "activities/food-lesson", "activities/business-lesson", "activities/wing",
        "stories/hub", "stories/chapters", "stories/end-of-content",
        "downloads/large-day", "downloads/next-day-offline", "downloads/story-switch",
        "accounts/sign-in", "accounts/states", "accounts/two-devices",
        "companion/conversation", "companion/cool-down", "companion/speech", "companion/built-in",
        "rides/blue-bag", "rides/cake-and-names", "missions/from-home", "missions/leftovers", "fights/seconds",
        "ads/video", "ads/banner", "pages/corner", "pages/fullscreen", "promo/store", "languages/notices",
    ];

    [Theory]
    [MemberData(nameof(Walks))]
    public void Reads_well_in_every_language(string walk)
    {
        var faults = new List<string>();
        var told = new HashSet<string>();
        // Labels already proofread, each by path, size and text, so the same words in a box of
        // another size are read again.
        var read = new HashSet<string>();
        Environment.CurrentDirectory = ProjectFolders.Root;

        Journey.Read(Path.Combine(ProjectFolders.Journeys, walk + ".journey"), [typeof(GameJourney).Assembly])
            .InPlaceOfPictures(Read)
            .Play(WholeGame.Setup, Console.Out);

        Assert.True(faults is [], string.Join('\n', faults));

        void Read(JourneyRun run, string screen)
        {
            var game = run.Game;
            var known = read.Count;
            read.UnionWith(Proofreader.ShownLabels().Select(label => $"{label.Owner.Path} {label.Rect.Size} {label.Text}"));
            // UnionWith does not tell whether it added anything, so the count before and after
            // does. An unchanged count means that each label here was seen on an earlier screen.
            if (read.Count == known)
            {
                return;
            }

            Polyglot.ReadScreen(game, (locale, found) =>
            {
                // The filter also records: Add is true only the first time a fault turns up in a
                // language. The hand is tested first, so ignored faults never enter the set.
                if (found.FindAll(fault => !IsPointedAt(fault) && told.Add(locale + fault)) is [_, ..] news)
                {
                    faults.AddRange(news.Select(fault => $"{screen} in {locale}: {fault}"));
                    // A picture is taken only when there is something new to report, and its line
                    // follows the faults it shows.
                    faults.Add($"  {run.Picture($"{screen}-{locale}")}");
                }
            });
        }
    }

    /// <summary>A lesson's hand lies on what it points at.</summary>
    private static bool IsPointedAt(string fault) =>
        fault.Contains("lies on Hand:", StringComparison.Ordinal) || fault.Contains("lies on Finger:", StringComparison.Ordinal);
}
