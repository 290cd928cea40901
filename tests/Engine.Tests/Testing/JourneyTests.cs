/*
 * Writes short journey scripts to a temporary folder, plays them against a small scene and checks
 * that they pass, how they fail and which input they produce. The tests go through Play, which
 * puts each step on its own line, mounts Scene and hands the file to Journey together with the
 * commands in OwnCommands. A script that goes wrong surfaces as a JourneyException, whose message
 * the failure tests read. The cases on restarts and days rely on the line that Play's setup logs
 * when the game begins.
 */
using Engine.Hosting;
using Engine.Inputs;
using Engine.Loading;
using Engine.Runtime;
using Engine.Storage;
using Engine.Testing;
using Engine.Testing.Journeys;

namespace Engine.Tests.Testing;

public sealed class JourneyTests : IDisposable
{
    /// <summary>
    /// The places and states carry the cases. Go's click turns Card on. Lid comes after Under at
    /// the same position and is larger, so a tap on Under fails and names Lid. Faded has opacity 0
    /// and Far away lies at 9000, and both must count as not shown.
    /// </summary>
    private const string Scene = """
        <scene>
          <object name="Canvas"><Canvas/>
            <object name="Go"><UiRect position="0 600" size="500 200"/><Picture/>
              <Button><on event="Click"><call target="#Card" method="SetActive" flag="true"/></on></Button>
              <object name="Label"><UiRect size="400 100"/><RichLabel text="Go &lt;b&gt;on&lt;/b&gt;"/></object>
            </object>
            <object name="Card" active="false"><UiRect size="500 200"/><Picture/><RichLabel text="Go on to day two"/></object>
            <object name="Off"><UiRect position="0 -300" size="500 200"/><Picture/><Button interactable="false"/></object>
            <object name="Under"><UiRect position="0 -600" size="500 200"/><Picture/><Button/></object>
            <object name="Lid"><UiRect position="0 -600" size="600 300"/><Picture/></object>
            <object name="Faded"><UiRect position="0 900" size="100 100"/><Picture/><OpacityGroup opacity="0"/></object>
            <object name="Far away"><UiRect position="0 9000" size="100 100"/><Picture/></object>
          </object>
        </scene>
        """;

    private readonly TemporaryFolder _folder = new();

    public void Dispose() => _folder.Dispose();

    /// <summary>
    /// A case passes by throwing nothing. A # outside quotes ends the step, while the one in "3 #"
    /// belongs to the value. In the kill case the 1 survives because a wait of 1.1 follows it, and
    /// the 2 set right before the kill is lost.
    /// </summary>
    [Theory]
    [InlineData("expect no Card; tap \"GO ON\"; wait until \"day two\" shows; wait until Canvas/Card shows # done")]
    [InlineData("expect no Faded; expect no 'Far away'; wait until Card is gone")]
    [InlineData("set preference a to 3; set preference b to 3.0; set preference c to \"3 #\"; expect log \"began with 3\"; restart; "
        + "expect preference b is 3.0; expect preference c is \"3 #\"; delete preference a; expect no preference a")]
    [InlineData("start; set preference a to 1; wait 1.1; set preference a to 2; kill; expect preference a is 1")]
    [InlineData("quit; away 2 days; expect log \"on day 3\"")]
    [InlineData("move device clock by 2 days; restart; expect log \"on day 3\"")]
    [InlineData("allow error \"boom\"; complain 2 times; expect log \"boom\"; forget log; expect no log \"boom\"")]
    [InlineData("include more.steps; wait until Card shows")]
    public void A_journey_that_the_game_follows_goes_well(string lines) => Play(lines);

    [Theory]
    [InlineData("start; dance", 2, "There is no command \"dance\"")]
    [InlineData("wait until Card appears", 1, "wait until {target} shows")]
    [InlineData("tap \"Go", 1, "never closed")]
    [InlineData("include trip.journey", 1, "includes itself")]
    [InlineData("start; scene other", 2, "before the game starts")]
    [InlineData("tap Nothing", 1, "There is no object \"Nothing\"")]
    [InlineData("tap Card", 1, "is not active")]
    [InlineData("tap Under", 1, "Lid")]
    [InlineData("tap Off", 1, "Off")]
    [InlineData("wait until \"Never\" shows", 1, "\"Go on\"")]
    [InlineData("wait until Go is gone", 1, "still shows")]
    [InlineData("expect no \"Go on\"", 1, "shows")]
    [InlineData("type \"Ann\"", 1, "nowhere to type")]
    [InlineData("pause; tap Go", 2, "paused")]
    [InlineData("set preference a to 3; expect preference a is \"3\"", 2, "is 3, not \"3\"")]
    [InlineData("start; complain 1 times; wait 1", 2, "boom")]
    [InlineData("complain at the end", 1, "too late")]
    public void A_failure_names_its_line_and_says_why(string lines, int line, string sentence)
    {
        var failure = Assert.Throws<JourneyException>(() => Play(lines));

        Assert.Contains($"trip.journey({line}): ", failure.Message);
        Assert.Contains(sentence, failure.Message);
    }

    /// <summary>
    /// Fractions are shares of the 400x800 window and y grows upwards. Dragging by 0.25 -0.1 from
    /// 200 400 thus ends at 200 + 100 = 300 and 400 - 80 = 320.
    /// </summary>
    [Theory]
    [InlineData("tap at 0.5 0.25", "PointerDown 200 200, PointerUp 200 200")]
    [InlineData("swipe left", "PointerDown 320 400, PointerUp 80 400")]
    [InlineData("tap Go; swipe up on Card", "PointerDown 200 400, PointerUp 200 640")]
    [InlineData("tap Go; drag Card by 0.25 -0.1", "PointerDown 200 400, PointerUp 300 320")]
    [InlineData("key Control+1", "KeyDown Control, KeyDown Digit1, KeyUp Digit1, KeyUp Control")]
    public void Gestures_arrive_as_a_players_would(string lines, string lastEvents)
    {
        var seen = new List<string>();
        // Runs in each frame and copies that frame's events. Moves are dropped, so the expected
        // text needs only the ends of a gesture.
        void Record() => seen.AddRange(Input.Events.ToArray().Where(happened => happened.Kind != InputKind.PointerMove).Select(happened =>
            happened.Key != Key.None
                ? $"{happened.Kind} {happened.Key}"
                : $"{happened.Kind} {happened.Position.X:0} {happened.Position.Y:0}"));

        Play($"window 400x800; {lines}", () => FrameLoop.Register(FrameStep.Frame, Record));

        // Only the end is compared, because a leading "tap Go" puts events of its own in front.
        Assert.EndsWith(lastEvents, string.Join(", ", seen));
    }

    [Fact]
    public void A_failure_leaves_a_picture_of_the_screen()
    {
        var failure = Assert.Throws<JourneyException>(() => Play("window 200x400; tap Under", name: "pictured"));

        // Whatever follows the marker is taken as the path of the picture, so the message has to
        // end with it.
        using var picture = SkiaSharp.SKBitmap.Decode(failure.Message.Split("The screen then: ")[1]);
        Assert.Equal((200, 400), (picture.Width, picture.Height));
    }

    private void Play(string lines, Action? prepare = null, string name = "trip")
    {
        var path = Path.Combine(_folder.Path, $"{name}.journey");
        // One step becomes one line, which is what makes the expected line numbers countable. A
        // quoted text holding "; " would be cut in two.
        File.WriteAllLines(path, lines.Split("; "));
        File.WriteAllText(Path.Combine(_folder.Path, "more.steps"), "hold Go for 0.2");
        var setup = new GameSetup { Scene = "trip", DataFolder = ProjectFolders.Data, Prepare = prepare }.Then(() =>
        {
            Assets.Mount(AssetSource.FromTexts(("scenes/trip.xml", Scene)));
            // The text is built when the posted action runs, so it shows the preference and the
            // device's day as they are by then. Going away for 2 days must give day 3.
            MainThread.Post(() => EngineLog.Info($"began with {Preferences.GetInt("a")} on day {GameClock.DeviceUtc.Day}"));
        });
        // The assembly is passed so that the commands marked in OwnCommands are known besides the
        // built-in ones.
        Journey.Read(path, [typeof(OwnCommands).Assembly]).Play(setup, TextWriter.Null);
    }

    private static class OwnCommands
    {
        [JourneyCommand("complain {count} times")]
        public static void Complain(JourneyRun run, int count)
        {
            // The frame runs before the errors are logged, so none passes between them and the end
            // of the command.
            run.Game.Step();
            Enumerable.Range(0, count).ToList().ForEach(_ => EngineLog.Error("boom"));
        }

        /// <summary>
        /// The error comes only while the game quits, after the last step has run, and must still
        /// fail the journey.
        /// </summary>
        [JourneyCommand("complain at the end")]
        public static void ComplainLast(JourneyRun run) => run.Arrange(() => GameHost.Quitting += () => EngineLog.Error("too late"));
    }
}
