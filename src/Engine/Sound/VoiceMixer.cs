using System.Collections.Concurrent;

namespace Engine.Sound;

/// <summary>Adds all voices up into stereo blocks. Apart from <see cref="Add"/>, it belongs to the speakers' thread.</summary>
internal sealed class VoiceMixer : IDisposable
{
    private readonly ConcurrentQueue<Channel> _arrivals = new();
    private readonly List<Channel> _channels = [];

    /// <summary>The clip is opened on a worker, so that decoding it never starves what already plays.</summary>
    public Task Add(Voice voice)
    {
        var channel = new Channel(voice);
        return Task.Run(() => EngineLog.Guard(() =>
        {
            channel.Open();
            _arrivals.Enqueue(channel);
        }));
    }

    public void Mix(Span<float> stereo)
    {
        while (_arrivals.TryDequeue(out var arrival))
        {
            _channels.Add(arrival);
        }

        stereo.Clear();
        for (var i = _channels.Count - 1; i >= 0; i--)
        {
            if (!TryMix(_channels[i], stereo))
            {
                _channels[i].Dispose();
                _channels.RemoveAt(i);
            }
        }

        foreach (ref var sample in stereo)
        {
            sample = Math.Clamp(sample, -1f, 1f);
        }
    }

    public void Dispose() => _channels.ForEach(static channel => channel.Dispose());

    private static bool TryMix(Channel channel, Span<float> stereo)
    {
        try
        {
            return channel.AddTo(stereo);
        }
        catch (Exception failure)
        {
            EngineLog.Exception(failure);
            return false;
        }
    }

    private sealed class Channel(Voice voice) : IDisposable
    {
        private readonly float[] _block = new float[512 * voice.Clip.Channels];
        private SampleFeed _feed = null!; // Open comes before the first block.
        private int _filled;
        private int _at;
        private Vector2 _previous;
        private Vector2 _next;
        private float _between = 2f;

        // A clip begins in silence; one that is entered in the middle is faded in.
        private float _gain = voice.StartTime > 0 ? 0f : voice.Gain;

        public void Open() => _feed = voice.Clip.Open((long)(voice.StartTime * voice.Clip.SampleRate));

        /// <summary>False when the voice has ended. Gain glides over the block, so that no change or stop clicks.</summary>
        public bool AddTo(Span<float> stereo)
        {
            var (stopped, held) = (voice.IsStopped, voice.IsHeld);
            var goal = stopped || held ? 0f : voice.Gain;
            if ((stopped || held) && _gain == 0f)
            {
                return !stopped;
            }

            var step = voice.Pitch * voice.Clip.SampleRate / Mixer.SampleRate;
            for (var i = 0; i < stereo.Length; i += 2, _between += step)
            {
                for (; _between >= 1f; _between--)
                {
                    if (!TakeFrame())
                    {
                        return false;
                    }
                }

                var frame = Vector2.Lerp(_previous, _next, _between) * float.Lerp(_gain, goal, (float)i / stereo.Length);
                stereo[i] += frame.X;
                stereo[i + 1] += frame.Y;
            }

            _gain = goal;
            return true;
        }

        public void Dispose() => _feed.Dispose();

        private bool TakeFrame()
        {
            if (_at >= _filled)
            {
                _at = 0;
                _filled = _feed.Fill(_block, voice.Loops);
                if (_filled == 0)
                {
                    return false;
                }
            }

            var channels = voice.Clip.Channels;
            _previous = _next;
            _next = new Vector2(_block[_at], _block[channels > 1 ? _at + 1 : _at]);
            _at += channels;
            return true;
        }
    }
}
