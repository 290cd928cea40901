/*
 * Loads an icon file on background workers and offers the current picture through Tex. The
 * constructor starts a routine for the still picture and, for a GIF, another that decodes frames,
 * makes textures and then cycles through them. Both write Tex: the still fills it first if it
 * loads sooner, and the animation replaces it at its first switch. Only the still's outcome
 * reaches the callback. Dispose stops the routines and destroys the pictures they left.
 */
using System.Collections;
using Engine.Rendering;
using Engine.Ui.Painting;
using Kestrum.CrossPromo.Codecs;
using Kestrum.Vantry;

namespace Kestrum.CrossPromo;

/// <summary>
/// The texture belongs to the IconDisplay that made it, which destroys it in Dispose.
/// </summary>
public readonly record struct DisplayFrame(int DelayInMilliseconds, Texture Texture);

/// <summary>Loads an icon's file as a still picture, and a GIF also as frames, which it then shows in turn.</summary>
public sealed class IconDisplay : IDisposable
{
    /// <summary>The room that the lists start with; no limit.</summary>
    private const int MaxFramesCount = 60;

    private const int LargestFile = 8 << 20;

    private readonly List<DisplayFrame> _frames = new(MaxFramesCount);
    private readonly List<IEnumerator> _routines = [];
    private readonly IFramewrightHostService? _host;
    private readonly string _id;
    private readonly string _assetPath;
    private Sprite? _still;

    public IconDisplay(IFramewrightHostService? host, string id, string assetPath, Action<bool> shownCallback)
    {
        _host = host;
        _id = id;
        _assetPath = assetPath;
        // The match is case-sensitive, so a name ending in .GIF gets only a still picture.
        if (assetPath.EndsWith(".gif", StringComparison.Ordinal))
        {
            _routines.Add(LoadGif());
        }

        _routines.Add(LoadStill(shownCallback));
        // Without a host nothing starts, and shownCallback is not called.
        _routines.ForEach(routine => host?.StartCoroutine(routine));
    }

    /// <summary>The picture to show in this frame.</summary>
    public IPictureSource? Tex { get; private set; }

    public bool IsReady => Tex is not null || _frames.Count > 0;

    public void Dispose()
    {
        // Routines stop first, so that none sets Tex to a texture destroyed below. Emptying
        // _frames also ends the loop in CycleGif.
        _routines.ForEach(routine => _host?.StopCoroutine(routine));
        Tex = null;
        Things.DestroyNow(_still);
        _still?.Image.Dispose();
        _still = null;
        _frames.ForEach(frame => Things.DestroyNow(frame.Texture));
        _frames.Clear();
    }

    private IEnumerator LoadStill(Action<bool> shownCallback)
    {
        Sprite? picture = null;
        var loading = BackgroundWork.Run(() => picture = Sprite.Decode(ReadFile()));
        // A failed load counts as completed too; picture is then still null, and the callback gets
        // false.
        yield return Wait.Until(() => loading.IsCompleted);
        Tex = _still = picture;
        shownCallback(Tex is not null);
    }

    private IEnumerator LoadGif()
    {
        var images = new List<GifImage>(MaxFramesCount);
        var decoding = BackgroundWork.Run(() => LoadGifFramesAsync(images));
        // The worker fills images and this routine reads it only after completion, so the list
        // needs no lock.
        yield return Wait.Until(() => decoding.IsCompleted);
        if (decoding.Exception?.InnerException is { } damage)
        {
            Log.InfoFormat("[CP] The GIF of icon {0} ends after {1} frames: {2}", _id, images.Count, damage.Message);
        }

        CreateTextures(images);
        yield return CycleGif();
    }

    /// <summary>On a worker. After an error, the images before it stay.</summary>
    private async Task LoadGifFramesAsync(List<GifImage> images)
    {
        var began = GameClock.Provider.GetTimestamp();
        foreach (var image in new GifDecoder(ReadFile()).KeepFrames())
        {
            images.Add(image);
            await Task.Yield();
        }

        Log.InfoFormat("Gif loaded in {0}ms.", (long)GameClock.Provider.GetElapsedTime(began).TotalMilliseconds);
    }

    private void CreateTextures(List<GifImage> images)
    {
        // AddRange runs the whole query here, so the textures exist before the decoded pixels are
        // let go.
        _frames.AddRange(images.Select(image => new DisplayFrame(image.delayInMilliseconds, image.CreateTexture())));
        images.Clear();
    }

    /// <summary>Every frame lasts as long as the first says, in game time.</summary>
    private IEnumerator CycleGif()
    {
        var sinceSwitch = 0f;
        var index = 0;
        while (_frames.Count > 0)
        {
            sinceSwitch += GameClock.Delta;
            // With a delay of 100 ms and 0.03 s per game frame, the switch comes on the fourth, at
            // 0.12 s. The excess is dropped, and there is at most one switch per game frame. The
            // first switch goes to index 1, if there is one.
            if (sinceSwitch > _frames[0].DelayInMilliseconds / 1000f)
            {
                sinceSwitch = 0f;
                index = (index + 1) % _frames.Count;
                Tex = _frames[index].Texture;
            }

            yield return null;
        }
    }

    /// <summary>Nothing for a file that is missing, unreadable or too large.</summary>
    private byte[] ReadFile()
    {
        try
        {
            // The size is checked before reading, so a file above 8 MB is not loaded into memory.
            // GifDecoder rejects the empty result, which LoadGif logs as ending after 0 frames.
            return new FileInfo(_assetPath).Length <= LargestFile ? File.ReadAllBytes(_assetPath) : [];
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or ArgumentException)
        {
            return [];
        }
    }
}
