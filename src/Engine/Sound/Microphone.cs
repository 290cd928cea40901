namespace Engine.Sound;

/// <summary>
/// Records one channel from the default device. A session without a window has no device, unless a clip stands in for what is said.
/// </summary>
public static class Microphone
{
    /// <summary>The names of what can record.</summary>
    public static IReadOnlyList<string> Devices =>
        Current.StandIn is not null ? ["Stand-in"] : Current.UsesDevices ? InputDevice.Names() : [];

    /// <summary>For testers: every recording hears this clip and then silence, by the session's clock. None: the real device.</summary>
    public static Clip? StandIn
    {
        get => Current.StandIn;
        set => Current.StandIn = value;
    }

    public static bool IsRecording => Current.Input is not null;

    /// <summary>How many samples of the clip are filled; asking fills them. A full clip stays at its end.</summary>
    public static int Position => Current.Fill();

    private static Recorder Current => Session.State<Recorder>();

    /// <summary>Lets the session use the machine's own devices.</summary>
    public static void UseDevices() => Current.UsesDevices = true;

    /// <summary>Gives the clip that is being filled, or none when no device can be opened.</summary>
    public static Clip? Start(int seconds, int sampleRate) => Current.Start(seconds, sampleRate);

    /// <summary>Lets go of the device. Fine when nothing records.</summary>
    public static void End() => Current.Dispose();

    private sealed class Recorder : IDisposable
    {
        private Clip? _clip;
        private int _position;

        public bool UsesDevices { get; set; }

        public Clip? StandIn { get; set; }

        public ISoundInput? Input { get; private set; }

        public Clip? Start(int seconds, int sampleRate)
        {
            Dispose();
            Input = StandIn is not null ? new ClipInput(StandIn, sampleRate) : UsesDevices ? InputDevice.Open(sampleRate) : null;
            _clip = Input is null ? null : new Clip(new float[seconds * sampleRate], 1, sampleRate);
            return _clip;
        }

        public int Fill()
        {
            if (Input is not null && _clip is not null)
            {
                _position += Input.Read(_clip.Samples[_position..]);
            }

            return _position;
        }

        public void Dispose()
        {
            Input?.Dispose();
            Input = null;
            _clip = null;
            _position = 0;
        }
    }

    private sealed class ClipInput(Clip clip, int sampleRate) : ISoundInput
    {
        private readonly double _start = GameClock.RealNow;
        private long _given;

        public int Read(Span<float> samples)
        {
            var count = (int)Math.Min(samples.Length, (long)((GameClock.RealNow - _start) * sampleRate) - _given);
            var heard = clip.Samples;
            for (var i = 0; i < count; i++)
            {
                var frame = (_given + i) * clip.SampleRate / sampleRate;
                samples[i] = frame < clip.FrameCount ? heard[(int)frame * clip.Channels] : 0f;
            }

            _given += count;
            return count;
        }

        public void Dispose()
        {
        }
    }
}

internal interface ISoundInput : IDisposable
{
    /// <summary>Hands over what has been heard since the last call, as far as it fits, and tells how much that was.</summary>
    int Read(Span<float> samples);
}
