/*
 * Plays real video files through a VideoPlayer and feeds altered ones straight to VideoReader. The
 * constructor readies a player with a target and counts its ends and failures; a test then sets
 * Url and steps the game. The tests of damaged files and of parameter sets use no player and look
 * at the exceptions thrown. xUnit makes a new instance for each test case, so the counters start
 * at zero and the temporary folder is empty.
 */
using Engine.Rendering;
using Engine.Runtime;
using Engine.Testing;
using Engine.Video;
using SkiaSharp;

namespace Engine.Tests.Video;

public sealed class VideoTests : IDisposable
{
    private static readonly string Film = Path.Combine(ProjectFolders.Content, "server/promo/dunewhirl/film.mp4");
    private static readonly string Square = Path.Combine(ProjectFolders.Content, "server/promo/loftling/square.mp4");

    private readonly GameHarness _game = GameHarness.StartScene("""<scene><object name="Set"><VideoPlayer/></object></scene>""");
    private readonly TemporaryFolder _folder = new();
    private readonly VideoPlayer _player;
    private int _ends;
    private int _failures;

    /// <summary>
    /// The field initialisers have run by now, so the scene exists and the player can be found. The
    /// handlers are in place before any test sets Url, so no end or failure is missed.
    /// </summary>
    public VideoTests()
    {
        _player = _game.Find<VideoPlayer>("Set");
        _player.Target = new RenderTarget();
        _player.LoopPointReached += () => _ends++;
        _player.Failed += () => _failures++;
    }

    // The colours are what another decoder gives at three places.
    [Theory]
    [InlineData(0, "#722d82", "#fbb78f", "#c96439")]
    [InlineData(100, "#722d82", "#f6ba88", "#8e3c38")]
    [InlineData(239, "#de4e68", "#fffbfa", "#511b32")]
    public void A_frame_has_the_colours_that_it_was_made_with(int number, string corner, string middle, string foot)
    {
        _player.Url = Film;
        // FramesShown is a count and the frame number starts at zero: frame 0 is on the target
        // once the count is 1.
        _game.StepUntil(() => _player.FramesShown == number + 1);

        using var frame = SKBitmap.FromImage(_player.Target?.Image);
        Assert.Equal((540, 960), (frame.Width, frame.Height));
        foreach (var (wanted, x, y) in new[] { (corner, 20, 20), (middle, 270, 480), (foot, 500, 900) })
        {
            var colour = SKColor.Parse(wanted);
            var found = frame.GetPixel(x, y);
            // The distance between the two colours may be 6 at most. Off by 3 in each channel is
            // 5.2 and passes; off by 4 is 6.9 and fails.
            Assert.InRange(new Vector3(colour.Red - found.Red, colour.Green - found.Green, colour.Blue - found.Blue).Length(), 0f, 6f);
        }
    }

    [Theory]
    [InlineData(false, 1, 180)]
    [InlineData(true, 2, 360)]
    public void Every_frame_is_shown_in_its_time_and_each_end_is_told(bool loops, int ends, int frames)
    {
        _player.IsLooping = loops;
        _player.Url = Square;
        _game.Wait(5.9);
        Assert.Equal(0, _ends);

        // The film lasts about six seconds. Looping, it ends a second time near 12, within the 5.9
        // + 6.3 = 12.2 seconds allowed, after 2 x 180 frames. Without looping the second end never
        // comes, and the wait runs out without failing the test.
        _game.TryStepUntil(() => _ends == 2, seconds: 6.3);
        Assert.Equal((ends, frames, 0), (_ends, _player.FramesShown, _failures));
    }

    [Theory]
    [InlineData("missing", "Could not find")]
    [InlineData("no video", "no MP4")]
    [InlineData("no decoder", "no H.264 decoder")]
    public void What_cannot_be_played_fails_once_with_a_line_in_the_log(string mishap, string reason)
    {
        if (mishap == "no decoder")
        {
            // Has to happen before Url is set: a handle of zero makes the player report that there
            // is no decoder.
            Session.State<H264Library>().Handle = 0;
        }

        // The "no video" case names a picture that does exist, so it gets past opening and fails
        // on its content.
        _player.Url = Film.Replace("film.mp4", mishap switch { "missing" => "none.mp4", "no video" => "icon.png", _ => "film.mp4" });
        _game.Wait(1);

        Assert.Equal((0, 1), (_ends, _failures));
        // Exactly one line may give the reason, so a player that tried again and logged each time
        // would fail here.
        Assert.Single(_game.Log, line => line.Text.Contains(reason, StringComparison.Ordinal));
    }

    [Theory]
    [InlineData("6742001FDA02207990", null)]
    [InlineData("6742001FDA0040004064", "too large")]
    [InlineData("6742001FDA02207990 6742001FDA02207990", "exactly once")]
    [InlineData("6742001FDA02207990 68CE0000016742", "exactly once")]
    [InlineData("6742001F", "not supported")]
    public void The_decoder_is_told_of_one_modest_size_only(string sets, string? refusal)
    {
        var units = sets.Split(' ').Select(set => new ReadOnlyMemory<byte>(Convert.FromHexString(set))).ToList();

        var failure = Record.Exception(() => H264Units.CheckParameterSets(units));

        Assert.Equal(refusal is null, failure is null);
        // With no refusal expected both sides are empty strings, which passes; the line above has
        // already checked that nothing was thrown.
        Assert.Contains(refusal ?? "", failure?.Message ?? "", StringComparison.Ordinal);
    }

    [Fact]
    public void A_file_whose_samples_share_their_bytes_is_refused()
    {
        var file = File.ReadAllBytes(Square);
        // In an MP4 file the name "stsz" is followed by four bytes of version and flags, then by a
        // size that holds for all samples unless it is zero.
        var sharedSize = file.AsSpan().IndexOf("stsz"u8) + 8;
        // The size is big-endian, so this byte makes it at least 32768 bytes a sample, more than
        // the file can hold without samples overlapping.
        file[sharedSize + 2] = 0x80;
        var path = Path.Combine(_folder.Path, "shared.mp4");
        File.WriteAllBytes(path, file);

        Assert.Contains("shorter", Assert.Throws<InvalidDataException>(() => new VideoReader(path)).Message, StringComparison.Ordinal);
    }

    [Fact]
    public void A_thousand_damaged_videos_play_or_are_refused()
    {
        const int IndexAndFirstFrames = 9000;
        var whole = File.ReadAllBytes(Square);
        var path = Path.Combine(_folder.Path, "damaged.mp4");
        var refused = 0;
        var memoryBefore = Environment.WorkingSet;
        for (var seed = 0; seed < 1000; seed++)
        {
            // The seed decides the damage, so a failing case can be repeated. One file in five is
            // hit within its first 800 bytes.
            File.WriteAllBytes(path, Damage.Of(whole, seed, within: seed % 5 == 0 ? 800 : IndexAndFirstFrames));
            try
            {
                using var reader = new VideoReader(path);
                // One file in 25 is read to its end, the others for six frames at most, which
                // keeps the run short.
                for (var left = seed % 25 == 0 ? int.MaxValue : 6; left > 0 && reader.Next() is { } frame; left--)
                {
                    frame.Picture.Dispose();
                }
            }
            catch (InvalidDataException)
            {
                refused++;
            }
        }

        // Guards the test itself: too few refusals would mean that the damage does nothing, too
        // many that hardly a file gets as far as decoding.
        Assert.InRange(refused, 100, 950);
        // Memory may grow by 300 MiB over the thousand files. It may also shrink, hence the open
        // lower end.
        Assert.InRange(Environment.WorkingSet - memoryBefore, long.MinValue, 300L << 20);
    }

    public void Dispose()
    {
        _game.Dispose();
        _folder.Dispose();
    }
}
