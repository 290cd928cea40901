/*
 * Checks the GIF decoder in two ways: against Skia's decoder on served files, and against small
 * files written as hex whose result is known by hand. The hex tests join Head with image and
 * control blocks and the end mark 3B. The last tests feed oversized and damaged files, where the
 * decoder has to stop within its limits or throw one of the accepted exceptions.
 */
using System.Text;
using Engine.Testing;
using Kestrum.CrossPromo.Codecs;
using SkiaSharp;

namespace Game.Tests.Pages;

public sealed class GifTests
{
    // A canvas of 2 x 1 with the colours red and blue, and images of one pixel at its left and right.
    private const string Head = "474946383961" + "0200" + "0100" + "800000" + "FF0000" + "0000FF";
    private const string RedLeft = "2C" + "0000000001000100" + "00" + "02024401" + "00";
    private const string BlueLeft = "2C" + "0000000001000100" + "00" + "02024C01" + "00";
    private const string BlueRight = "2C" + "0100000001000100" + "00" + "02024C01" + "00";

    [Theory]
    [InlineData("loftling/icon.gif")]
    [InlineData("mothwick/icon.gif")]
    [InlineData("dunewhirl/icon.gif")]
    [InlineData("mothwick/banner.gif")]
    public void Every_frame_is_what_an_independent_decoder_sees(string name)
    {
        var frames = new GifDecoder(PageRun.Served(name)).KeepFrames().ToList();
        using var codec = SKCodec.Create(SKData.CreateCopy(PageRun.Served(name)));
        // At least three frames are demanded, so a file that lost its animation can't pass as a
        // trivial match.
        Assert.InRange(codec.FrameCount, 3, 6);
        Assert.Equal(codec.FrameInfo.Select(frame => frame.Duration), frames.Select(frame => frame.delayInMilliseconds));
        foreach (var (index, frame) in frames.Index())
        {
            // The wanted pixels are asked for without premultiplied alpha, or half-transparent
            // colours would differ from the decoder's for no real reason.
            using var wanted = new SKBitmap(codec.Info.WithAlphaType(SKAlphaType.Unpremul));
            codec.GetPixels(wanted.Info, wanted.GetPixels(), new SKCodecOptions(index));
            using var found = SKBitmap.FromImage(frame.CreateTexture().Image);
            Assert.Equal(Seen(wanted), Seen(found));
        }

        // A fully transparent pixel may carry any colour, so all of them are made equal before
        // comparing.
        static IEnumerable<SKColor> Seen(SKBitmap picture) => picture.Pixels.Select(pixel => pixel.Alpha == 0 ? SKColors.Empty : pixel);
    }

    /// <summary>
    /// The expected text has one letter for each of the two pixels, a dot for transparent, then the
    /// delay. Delays are stored in hundredths of a second: 0700 is 7, so 70 ms, and 0F00 is 15, so
    /// 150 ms. In the third case blue is marked transparent, so drawing it over red leaves red. The
    /// fifth has a comment block and surplus image data to skip, and the last an image without data
    /// that still counts as a frame.
    /// </summary>
    [Theory]
    [InlineData("21F9040007000000" + RedLeft + "21F904040F000000" + BlueRight, "R. 70, RB 150")]
    [InlineData(RedLeft + "21F9040800000000" + BlueRight, "R. 0, .B 0")]
    [InlineData(RedLeft + "21F9040100000100" + BlueLeft, "R. 0, R. 0")]
    [InlineData(RedLeft + "21F9040C00000000" + BlueRight + "21F9040C00000000" + BlueLeft, "R. 0, RB 0, B. 0")]
    [InlineData("21FE02414200" + "2C0000000001000100000202440102AAAA00" + BlueRight, "R. 0, RB 0")]
    [InlineData("2C0000000001000100000200" + BlueRight, ".. 0, .B 0")]
    public void Disposal_transparency_and_odd_blocks_compose_the_canvas(string blocks, string frames)
    {
        var decoded = new GifDecoder(Convert.FromHexString(Head + blocks + "3B")).KeepFrames();

        Assert.Equal(frames, string.Join(", ", decoded.Select(frame =>
            $"{string.Concat(frame.rawImage.Select(pixel => pixel.A == 0 ? '.' : pixel.R > 0 ? 'R' : 'B'))} {frame.delayInMilliseconds}")));
    }

    /// <summary>
    /// In turn: a header that promises a colour table and ends, a version that doesn't exist, an
    /// unknown block, and a canvas of 65535 x 65535, which is over four billion pixels and must be
    /// refused before memory is taken for it.
    /// </summary>
    [Theory]
    [InlineData("474946383961020001008000", "Invalid data")]
    [InlineData("47494639376102000100000000" + "3B", "Unsupported GIF version")]
    [InlineData(Head + "99", "Unexpected block type")]
    [InlineData("474946383961FFFFFFFF000000" + RedLeft + "3B", "Invalid data")]
    public void A_file_that_is_no_gif_or_claims_gigabytes_is_refused(string file, string message) =>
        Assert.Equal(message, Assert.Throws<InvalidDataException>(() => new GifDecoder(Convert.FromHexString(file)).NextImage()).Message);

    [Fact]
    public void A_small_file_can_take_neither_all_memory_nor_all_time()
    {
        // Of 5000 images on a canvas of 1024 x 1024, eight are kept and the rest is left.
        Assert.Equal(8, OnLargestCanvas(RedLeft).KeepFrames().Count());
        // 5000 control blocks with no image after them must end in an exception.
        Assert.Throws<InvalidDataException>(() => OnLargestCanvas("21F9040800000000").NextImage());

        // The header is 13 bytes, so 26 hex digits, and the repeated blocks go in right behind it.
        static GifDecoder OnLargestCanvas(string block) =>
            new(Convert.FromHexString(new StringBuilder("47494638396100040004000000").Insert(26, block, 5000).Append("3B").ToString()));
    }

    [Fact]
    public void A_thousand_damaged_files_give_some_frames_or_a_decoder_error()
    {
        byte[][] files = [PageRun.Served("loftling/icon.gif"), PageRun.Served("mothwick/icon.gif"), PageRun.Served("dunewhirl/icon.gif")];
        var errors = 0;
        for (var seed = 0; seed < 1000; seed++)
        {
            try
            {
                // Each file serves seven seeds in a row, while every fifth seed confines the
                // damage to the 13 bytes of the header. As 5 and 7 share no factor, each file gets
                // both kinds.
                var damaged = Damage.Of(files[seed / 7 % 3], seed, within: seed % 5 == 0 ? 13 : int.MaxValue);
                Assert.InRange(new GifDecoder(damaged).KeepFrames().Sum(frame => frame.rawImage.Length), 0, GifDecoder.MostKeptPixels);
            }
            catch (Exception damage) when (damage is InvalidDataException or IndexOutOfRangeException)
            {
                // Any other type of exception isn't caught and fails the test.
                errors++;
            }
        }

        // Both bounds guard the test itself: too few errors would mean harmless damage, too many
        // that hardly a file got as far as its frames.
        Assert.InRange(errors, 100, 950);
    }
}
