using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine.Sound;

/// <summary>The sound device, opened and fed by a thread of its own.</summary>
internal sealed unsafe class Speakers : IDisposable
{
    private const int BlockFrames = 441;
    private const int BlockBytes = BlockFrames * 2 * sizeof(float);

    /// <summary>50 ms: enough to ride out a garbage collection, too little to hear a tap's click come late.</summary>
    private const int QueuedBytes = 5 * BlockBytes;

    private const int StockedBytes = 5 * QueuedBytes;

    private readonly VoiceMixer _mixer = new();
    private readonly ManualResetEvent _closing = new(false);
    private Thread? _thread;
    private volatile bool _isMissing;
    private volatile bool _stocksUp;

    public void Open()
    {
        if (_thread is null)
        {
            _thread = new Thread(() => EngineLog.Guard(Run)) { Name = "Speakers", IsBackground = true };
            _thread.Start();
        }
    }

    public void Add(Voice voice)
    {
        if (!_isMissing)
        {
            _mixer.Add(voice).Forget();
        }
    }

    /// <summary>Queues 250 ms, once. A sound that begins meanwhile is heard that much later.</summary>
    public void StockUp() => _stocksUp = true;

    public void Dispose()
    {
        _closing.Set();

        // A sound server that hangs must not keep the game from closing.
        if (_thread?.Join(TimeSpan.FromSeconds(1)) != false)
        {
            _mixer.Dispose();
            _closing.Dispose();
        }
    }

    /// <summary>Without a card, ALSA prints a dozen lines of its own before the one sentence that says so.</summary>
    private static void HushAlsa()
    {
        if (NativeLibrary.TryLoad("libasound.so.2", out var alsa)
            && NativeLibrary.TryGetExport(alsa, "snd_lib_error_set_handler", out var setHandler))
        {
            ((delegate* unmanaged<delegate* unmanaged<void>, int>)setHandler)(&Ignore);
        }

        [UnmanagedCallersOnly]
        static void Ignore()
        {
        }
    }

    private void Run()
    {
        HushAlsa();
        var format = new SDL_AudioSpec { format = SDL_AudioFormat.SDL_AUDIO_F32LE, channels = 2, freq = Mixer.SampleRate };
        var hasAudio = SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        var stream = hasAudio ? SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, null, 0) : null;
        if (stream is null)
        {
            _isMissing = true;
            var reason = SDL_GetError();
            MainThread.Post(() => EngineLog.Warning($"No sound device could be opened ({reason}), so the game runs without sound."));
        }
        else
        {
            SDL_ResumeAudioStreamDevice(stream);
            Feed(stream);
            SDL_DestroyAudioStream(stream);
        }

        if (hasAudio)
        {
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        }
    }

    private void Feed(SDL_AudioStream* stream)
    {
        var block = stackalloc float[BlockFrames * 2];
        while (!_closing.WaitOne(4))
        {
            var wanted = QueuedBytes;
            if (_stocksUp)
            {
                _stocksUp = false;
                wanted = StockedBytes;
            }

            while (SDL_GetAudioStreamQueued(stream) is >= 0 and var queued && queued < wanted)
            {
                _mixer.Mix(new Span<float>(block, BlockFrames * 2));
                if (!SDL_PutAudioStreamData(stream, (nint)block, BlockBytes))
                {
                    break;
                }
            }
        }
    }
}
