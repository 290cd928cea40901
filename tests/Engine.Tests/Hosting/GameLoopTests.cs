/*
 * Drives a game through GameHarness and checks what its loop does with time, pauses, quitting, the
 * frame cap, window events and restarts. Tests that need a running game start the harness first,
 * because the state they read afterwards (GameClock, GameHost, Preferences, Screen) is static.
 * Calls such as Step, Wait and Resume move the time on, so hours pass at once; only the frame cap
 * test asks for real time.
 */
using System.Diagnostics;
using Engine.Hosting;
using Engine.Runtime;
using Engine.Storage;
using Engine.Testing;
using SDL;

namespace Engine.Tests.Hosting;

public sealed class GameLoopTests
{
    [Fact]
    public void A_paused_game_stands_and_then_learns_how_long_it_was_away()
    {
        using var game = GameHarness.Start();
        game.Step();
        var (frame, now) = (GameClock.FrameNumber, GameClock.DeviceUtc);

        game.Pause();
        game.Wait(1);
        Assert.Equal(frame, GameClock.FrameNumber);

        game.Resume(afterSeconds: 6 * 3600);
        // The extra second is the one waited while paused: 21600 + 1 = 21601. The device's clock
        // makes up the whole absence, whereas the frame's own delta is cut to LongestDelta.
        Assert.Equal((6 * 3600) + 1, (GameClock.DeviceUtc - now).TotalSeconds, 0.1);
        Assert.Equal(GameClock.LongestDelta, GameClock.Delta);
    }

    /// <summary>
    /// An answer that takes half a second keeps frames coming for that half second; one that takes
    /// 60 is given up at Grace. Quitting and pausing must behave alike.
    /// </summary>
    [Theory]
    [InlineData(true, 0.5, 0.5)]
    [InlineData(true, 60, GameLoop.Grace)]
    [InlineData(false, 0.5, 0.5)]
    [InlineData(false, 60, GameLoop.Grace)]
    public void Frames_go_on_for_an_owed_answer_but_no_longer_than_the_grace(bool quit, double answerTakes, double runsOn)
    {
        using var game = GameHarness.Start();
        var lastFrame = 0.0;
        FrameLoop.Register(FrameStep.Frame, () => lastFrame = GameClock.RealNow);
        GameHost.Quitting += () => AskAsync(quit).Forget();
        GameHost.Paused += _ => AskAsync(true).Forget();

        if (quit)
        {
            game.Dispose();
        }
        else
        {
            game.Pause();
            // This has to outlast the grace, or the last frame would only show where the waiting
            // stopped.
            game.Wait(10);
        }

        Assert.InRange(lastFrame, runsOn, runsOn + 0.1);

        // The part before the first await runs inside the event, so the answer is already owed
        // when the event's handlers return.
        async Task AskAsync(bool wanted)
        {
            if (wanted)
            {
                var answered = GameHost.OweAnswer();
                await Frames.Delay(answerTakes, ClockKind.Real);
                answered();
            }
        }
    }

    [Fact]
    public void The_clock_stands_until_background_work_has_answered()
    {
        using var game = GameHarness.Start();

        // The work spins for 100 ms, twice its limit of 0.05 s, and returns false because its
        // condition never holds. The clock has to stand meanwhile, or the limit would pass first.
        var answer = game.Finish(BackgroundWork.Run(() => SpinWait.SpinUntil(() => false, 100)).Within(0.05));

        Assert.False(answer);
    }

    [Fact]
    public void The_frame_cap_really_caps()
    {
        using var game = GameHarness.Start(new() { RealTime = true });
        Screen.FrameCap = 20;
        var watch = Stopwatch.StartNew();

        game.Step(7);

        // Seven frames have six gaps of 1/20 s, 0.3 s in all, so a bound of 0.27 s leaves some
        // slack.
        Assert.True(watch.Elapsed.TotalSeconds >= 5.4 / 20, $"Seven frames took {watch.Elapsed}.");
    }

    /// <summary>
    /// Cap 60 at 144 Hz: 144 / 60 = 2.4, so a frame lasts 2 refreshes and 72 come in a second, more
    /// than the cap. At 30 Hz a frame still lasts one refresh, and a refresh rate of 0 leaves the
    /// cap alone to decide.
    /// </summary>
    [Theory]
    [InlineData(60, 0, 60)]
    [InlineData(60, 59.94, 59.94)]
    [InlineData(60, 75, 75)]
    [InlineData(60, 119.88, 59.94)]
    [InlineData(60, 144, 72)]
    [InlineData(60, 30, 30)]
    [InlineData(30, 60, 30)]
    public void Under_vertical_sync_every_frame_lasts_the_same_number_of_refreshes(int cap, double refreshRate, double framesASecond) =>
        Assert.Equal(framesASecond, 1 / FramePacer.Interval(cap, refreshRate), 0.001);

    /// <summary>
    /// A scale of 1.5 asks for 675 by 1462.5, too high for 1440. The height becomes 95 % of the
    /// room, 1368, and the width keeps the shape: 1368 * 450 / 975 = 631.
    /// </summary>
    [Theory]
    [InlineData(1f, 1080, 450, 975)]
    [InlineData(2f, 2160, 900, 1950)]
    [InlineData(1.5f, 1440, 631, 1368)]
    public void The_usual_window_grows_with_the_displays_scale_as_far_as_there_is_room(float scale, int room, int width, int height) =>
        Assert.Equal((width, height), WindowSize.Usual(scale, room));

    [Fact]
    public void A_window_that_cant_be_seen_pauses_the_game_until_it_shows_again()
    {
        using var game = GameHarness.Start();
        using var window = new GameWindow("Test", (200, 400), offscreen: true);
        var events = new WindowEvents(window);
        bool IsPausedAfter(SDL_EventType happening)
        {
            events.Handle(new SDL_Event { type = (uint)happening });
            return GameHost.IsPaused;
        }

        Assert.True(IsPausedAfter(SDL_EventType.SDL_EVENT_WINDOW_OCCLUDED));
        Assert.False(IsPausedAfter(SDL_EventType.SDL_EVENT_WINDOW_EXPOSED));
        Assert.True(IsPausedAfter(SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED));
        Assert.True(IsPausedAfter(SDL_EventType.SDL_EVENT_WINDOW_EXPOSED));
        Assert.True(IsPausedAfter(SDL_EventType.SDL_EVENT_WINDOW_OCCLUDED));
        // Exposing ended an occlusion but not a minimizing; restoring ends both, even the
        // occlusion reported just before.
        Assert.False(IsPausedAfter(SDL_EventType.SDL_EVENT_WINDOW_RESTORED));
    }

    [Theory]
    [InlineData(false, 2)]
    [InlineData(true, 1)]
    public void A_restart_keeps_the_installation_and_a_kill_loses_what_was_not_on_disk(bool kill, int kept)
    {
        using var profile = new TemporaryFolder();
        using var game = GameHarness.Start(new() { ProfileFolder = profile.Path });
        var installation = (AppInfo.DeviceId, AppInfo.InstallTime);
        Preferences.SetInt("day", 1);
        // Long enough for day 1 to reach the disk, while day 2 is still only in memory when the
        // restart comes. An orderly restart writes it; a kill leaves 1.
        game.Wait(1.1);
        Preferences.SetInt("day", 2);
        EngineLog.Info("last words");

        game.Restart(kill, afterSeconds: 3600);

        Assert.Equal(kept, Preferences.GetInt("day"));
        Assert.Equal(installation, (AppInfo.DeviceId, AppInfo.InstallTime));
        Assert.Equal(3601.1, (GameClock.DeviceUtc - AppInfo.InstallTime).TotalSeconds, 0.1);
        Assert.Contains("last words", File.ReadAllText(Path.ChangeExtension(AppInfo.LogPath, ".previous.log")!));
    }

    [Fact]
    public void A_scene_of_an_authors_own_plays_from_a_folder_with_any_name()
    {
        using var home = new TemporaryFolder();
        var folder = Directory.CreateDirectory(Path.Combine(home.Path, "C# & 100 %")).FullName;
        File.WriteAllText(Path.Combine(folder, "card.xml"), "<template><object><object name='Face'/></object></template>");
        File.WriteAllText(Path.Combine(folder, "own.xml"), "<scene><object name='Card' from='card'/></scene>");

        using var game = GameHarness.Start(new() { Scene = Path.Combine(folder, "own.xml") });

        game.Find("Card/Face");
    }

    [Theory]
    [InlineData("https://example.com/a b?c=$(d)", "https://example.com/a%20b?c=$(d)")]
    [InlineData("mailto:help@example.com", "mailto:help@example.com")]
    [InlineData("file:///etc/passwd", null)]
    [InlineData("/usr/bin/yes", null)]
    [InlineData("javascript:alert(1)", null)]
    [InlineData("--help", null)]
    [InlineData(null, null)]
    public void Only_web_and_mail_addresses_are_opened(string? address, string? opened)
    {
        using var game = GameHarness.Start();

        Assert.Equal(opened is not null, Opener.Open(address));
        // SingleOrDefault gives null when nothing was opened and throws when more than one address
        // was.
        Assert.Equal(opened, Opener.Opened.SingleOrDefault());
    }
}
