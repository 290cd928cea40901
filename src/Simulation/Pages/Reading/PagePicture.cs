using Engine.Objects;
using Engine.Rendering;
using Engine.Runtime;
using Engine.Ui.Painting;
using Kestrum.CrossPromo.Codecs;
using SkiaSharp;

namespace Simulation.Pages.Reading;

/// <summary>The picture of an <c>img</c>. A GIF runs by the real clock, each frame for its own delay.</summary>
internal sealed class PagePicture : IPictureSource, IDisposable
{
    private const int ShortestDelay = 20;

    private readonly List<(Texture Picture, int EndsAt)> _frames = [];
    private Sprite? _still;

    public IPictureSource Source => _still.Alive() ?? (IPictureSource)this;

    public long Pixels => (_still?.MemorySize / 4) ?? _frames.Sum(frame => (long)frame.Picture.Width * frame.Picture.Height);

    public SKImage? Image
    {
        get
        {
            var time = _frames is [.., var last] ? GameClock.RealNow * 1000 % last.EndsAt : 0;
            foreach (var (picture, endsAt) in _frames)
            {
                if (time < endsAt)
                {
                    return picture.Image;
                }
            }

            return null;
        }
    }

    /// <summary>None when the bytes are no picture. Any thread.</summary>
    public static PagePicture? Decode(byte[] file)
    {
        var picture = new PagePicture();
        if (file.AsSpan().StartsWith("GIF"u8))
        {
            picture.AddFrames(file);
        }
        else
        {
            picture._still = Sprite.Decode(file);
        }

        return picture.Pixels > 0 ? picture : null;
    }

    // The collector doesn't see the pixels behind the handles.
    public void Dispose()
    {
        _still?.Image.Dispose();
        _still = null;
        _frames.ForEach(frame => Things.DestroyNow(frame.Picture));
        _frames.Clear();
    }

    private void AddFrames(byte[] file)
    {
        try
        {
            var endsAt = 0;
            foreach (var image in new GifDecoder(file).KeepFrames())
            {
                endsAt += Math.Max(ShortestDelay, image.delayInMilliseconds);
                _frames.Add((image.CreateTexture(), endsAt));
            }
        }
        catch (Exception damage) when (damage is InvalidDataException or IndexOutOfRangeException)
        {
            // The frames before the damage are shown.
        }
    }
}
