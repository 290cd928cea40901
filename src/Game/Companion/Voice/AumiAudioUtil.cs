using System.Collections;

namespace Game.Companion.Voice;

/// <summary>The chat's two sound formats: WAV on the way to the backend, MP3 on the way back.</summary>
public static class AumiAudioUtil
{
    public const float VoiceGain = 2f;

    /// <summary>Above this the gain bends towards full scale instead of clipping.</summary>
    private const float Knee = 0.8f;

    /// <summary>16-bit PCM behind a header of 44 bytes.</summary>
    public static byte[] EncodeWav(ReadOnlySpan<float> samples, int channels, int sampleRate)
    {
        var dataSize = samples.Length * sizeof(short);
        var bytes = new byte[44 + dataSize];
        using var wav = new BinaryWriter(new MemoryStream(bytes));
        wav.Write("RIFF"u8);
        wav.Write(dataSize + 36);
        wav.Write("WAVEfmt "u8);
        wav.Write(16);
        wav.Write((short)1);
        wav.Write((short)channels);
        wav.Write(sampleRate);
        wav.Write(sampleRate * channels * sizeof(short));
        wav.Write((short)(channels * sizeof(short)));
        wav.Write((short)16);
        wav.Write("data"u8);
        wav.Write(dataSize);
        foreach (var sample in samples)
        {
            wav.Write((short)(Math.Clamp(sample, -1f, 1f) * short.MaxValue));
        }

        return bytes;
    }

    /// <summary>Gives the voice of a reply, or none when there is none or it is damaged.</summary>
    public static IEnumerator DecodeMp3(string? base64, Action<Clip?> onDone)
    {
        if (string.IsNullOrEmpty(base64))
        {
            onDone(null);
            yield break;
        }

        Clip? clip = null;
        yield return BackgroundWork.Run(() => clip = TryDecode(base64));
        onDone(clip);
    }

    public static void ApplyVoiceGain(Clip? clip, float gain)
    {
        if (clip is null || gain <= 1.0001f)
        {
            return;
        }

        const float Headroom = 1f - Knee;
        foreach (ref var sample in clip.Samples)
        {
            var level = MathF.Abs(sample * gain);
            sample = MathF.CopySign(level > Knee ? Knee + (Headroom * MathF.Tanh((level - Knee) / Headroom)) : level, sample);
        }
    }

    private static Clip? TryDecode(string base64)
    {
        try
        {
            var clip = Clip.Decode(Session.State<ReplyFile>().Pass(Convert.FromBase64String(base64)));
            ApplyVoiceGain(clip, VoiceGain);
            return clip.FrameCount > 0 ? clip : null;
        }
        catch (Exception failure) when (failure is FormatException or InvalidDataException or IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    /// <summary>Holds the last voice that came. A greeting and a reply may come together, so only one at a time goes through it.</summary>
    private sealed class ReplyFile
    {
        private readonly Lock _gate = new();
        private readonly string _path = Path.Combine(Files.Cache, "aumi_reply.mp3");

        public byte[] Pass(byte[] mp3)
        {
            lock (_gate)
            {
                Files.Write(_path, file => file.Write(mp3));
                return File.ReadAllBytes(_path);
            }
        }
    }
}
