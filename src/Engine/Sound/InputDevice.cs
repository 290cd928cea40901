/*
 * Opens SDL's default recording device as a stream of mono float samples that the caller pulls
 * with Read. SDL counts the starts of its audio subsystem, so each successful start is paired with
 * one quit: in Names and a failed Open at once, otherwise in Dispose.
 */
using SDL;
using static SDL.SDL3;

namespace Engine.Sound;

/// <summary>The machine's default microphone, open for as long as this lives. SDL converts and queues what it hears.</summary>
internal sealed unsafe class InputDevice : ISoundInput
{
    private readonly SDL_AudioStream* _stream;

    private InputDevice(SDL_AudioStream* stream) => _stream = stream;

    public static List<string> Names()
    {
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
        {
            return [];
        }

        var count = 0;
        var devices = SDL_GetAudioRecordingDevices(&count);
        var names = new List<string>();
        for (var i = 0; i < count; i++)
        {
            names.Add(SDL_GetAudioDeviceName(devices[i]) ?? "");
        }

        // SDL leaves the array of device numbers to the caller to free.
        SDL_free(devices);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        return names;
    }

    public static InputDevice? Open(int sampleRate)
    {
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
        {
            return null;
        }

        var format = new SDL_AudioSpec { format = SDL_AudioFormat.SDL_AUDIO_F32LE, channels = 1, freq = sampleRate };
        var stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_RECORDING, &format, null, 0);
        if (stream is null)
        {
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
            return null;
        }

        // SDL opens such a stream paused; without this, nothing would ever be heard.
        SDL_ResumeAudioStreamDevice(stream);
        return new InputDevice(stream);
    }

    public int Read(Span<float> samples)
    {
        fixed (float* start = samples)
        {
            // SDL counts in bytes and gives −1 on failure, which becomes 0 below; 4096 bytes are
            // 1024 samples.
            var bytes = samples.IsEmpty ? 0 : SDL_GetAudioStreamData(_stream, (nint)start, samples.Length * sizeof(float));
            return Math.Max(0, bytes) / sizeof(float);
        }
    }

    public void Dispose()
    {
        // This also closes the device opened with the stream, so it comes before the subsystem is
        // let go.
        SDL_DestroyAudioStream(_stream);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }
}
