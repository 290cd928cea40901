/*
 * Takes the voice input from a tap on the microphone to the text in the chat, with a tone in place
 * of the microphone, stage answers in place of speech recognition, and a FakeChat that keeps what
 * the input sets. One tap starts a recording and the next ends it and sends it. Further tests
 * check the recogniser, the decoding of her voice, its gain and the microphone's icon on their
 * own.
 */
using System.Text;
using Engine.Loading;
using Engine.Objects;
using Engine.Plugins;
using Engine.Serialisation;
using Engine.Sound;
using Game.Companion.Panel;
using Game.Companion.Voice;
using Game.Companion.Wire;
using Kestrum.Privacy;
using NewButtonEffect;
using Rig.Backend;
using Simulation.Backend;
using Simulation.Companion;

namespace Game.Tests.Companion;

public sealed class VoiceInputTests : IDisposable
{
    private readonly AvatarStage _stage = new();
    private readonly FakeChat _chat = new();
    private readonly AumiVoiceInput _input;

    public VoiceInputTests()
    {
        _input = _stage.Host.Owner.Add<AumiVoiceInput>();
        _input.Chat = _chat;
        Microphone.StandIn = AvatarStage.Tone(20);
    }

    public void Dispose() => _stage.Dispose();

    [Theory]
    [InlineData(" Who is Razor ", "Who is Razor", "")]
    [InlineData("Well, I'm sorry", "Well, I'm sorry", "")]
    [InlineData("  i'M SORRY, no", "", "chatbot_mic_retry")]
    [InlineData(" ", "", "chatbot_mic_retry")]
    [InlineData(Recogniser.Missing, "", "chatbot_mic_no_recogniser")]
    public void Only_speech_reaches_the_input(string transcript, string input, string status)
    {
        _stage.Answer("stt", Json.Write(new SttResponse(transcript)));

        TapAndWait(1);
        TapAndWait(0.2);

        Assert.Equal((input, status, false), (_chat.Input, _chat.Status, Microphone.IsRecording));
    }

    [Fact]
    public void A_recording_stops_by_itself_and_is_sent_whole_but_a_slip_of_the_finger_is_not()
    {
        var requests = _stage.Answer("stt", """{"text":"Hello"}""");
        // A recording of 0.3 seconds is too short to be sent, so the second tap must not cause a
        // request.
        TapAndWait(0.3);
        TapAndWait(0.2);
        Assert.Empty(requests);

        // There is no second tap here: the recording has to end by itself within the 16 seconds.
        TapAndWait(16);

        var wav = Convert.FromBase64String(Json.Read<Dictionary<string, string>>(Assert.Single(requests))!["audio_b64"]);
        Assert.Equal(("RIFF", 16000), (Encoding.ASCII.GetString(wav, 0, 4), BitConverter.ToInt32(wav, 24)));
        // After the 44-byte header come 15 seconds of 16,000 samples at two bytes each, 480,000
        // bytes; up to five samples may be missing at the end.
        Assert.InRange(wav.Length - 44, 479_990, 480_000);
        // Twenty bytes into the data lies the eleventh sample. Its level of 0.3 becomes 0.3 ×
        // 32767 = 9830.1, cut to 9830.
        Assert.Equal((short)(0.3f * 32767), BitConverter.ToInt16(wav, 44 + 20));
        Assert.Equal("Hello", _chat.Input);
    }

    [Theory]
    [InlineData("lock")]
    [InlineData("close while recognising")]
    [InlineData("destroy")]
    public void An_interruption_frees_the_microphone_and_voids_the_result(string how)
    {
        _stage.Answer("stt", """{"text":"Hello"}""");
        // With the answer delayed by two seconds, the default case can cancel one second after
        // sending, while the result is still on its way.
        _stage.Game.Backend.Set("stt", Fault.Slow(2));
        TapAndWait(1);
        Assert.True(Microphone.IsRecording);

        switch (how)
        {
            case "lock":
                _chat.IsMicLocked = true;
                _input.UpdateMicLock();
                break;
            case "destroy":
                Things.DestroyNow(_input);
                break;
            default:
                TapAndWait(1);
                _input.CancelRecording();
                break;
        }

        Assert.False(Microphone.IsRecording);
        // Long enough for both the delayed answer and the 15-second limit to pass, so a late
        // result would show up in the input.
        _stage.Game.Wait(17);
        Assert.Equal("", _chat.Input);
    }

    [Theory]
    [InlineData("deny", 2)]
    [InlineData("never", 1)]
    public void A_refusal_for_good_is_not_asked_again(string answer, int explanations)
    {
        PluginHost.SwitchesOf(AndroidNativePermissionsService.PlatformClass).NextResult = answer;
        TapAndWait(1);
        Assert.Equal("chatbot_mic_denied", _chat.Status);
        _stage.Game.Wait(4);
        Assert.Equal("", _chat.Status);

        TapAndWait(1);

        // After "deny" the second tap explains again and gets to record; after "never" it does
        // neither.
        Assert.Equal((explanations, answer == "deny"), (_chat.Explanations, Microphone.IsRecording));
    }

    [Fact]
    public void A_press_darkens_the_microphones_icon_and_one_that_slides_off_leaves_it_red()
    {
        var panel = AumiChatPanel.Create(_stage.Host);
        var (effect, icon) = (panel.pMicBtn.Owner.Require<ButtonEffect>(), panel.pMicBtn.Target!); // The template names it.
        panel.SetMicState(recording: true);
        var red = icon.Colour;

        // The effect never looks at the pointer's event.
        effect.OnPointerDown(null!);
        _stage.Game.Wait(1);
        Assert.Equal(200f / 255f, icon.Colour.R, 0.01f);
        effect.OnPointerUp(null!);
        _stage.Game.Wait(1);

        // The icon must return to the red of a running recording, not to the colour it had before.
        Assert.Equal(red, icon.Colour);
    }

    [Fact]
    public void Without_a_microphone_she_says_so()
    {
        Microphone.StandIn = null;

        TapAndWait(0.2);

        Assert.Equal("chatbot_mic_none", _chat.Status);
    }

    /// <summary>
    /// The rows stand for a program that does not exist, one that exits with an error, and a
    /// language that is not covered.
    /// </summary>
    [Theory]
    [InlineData("no-such-recogniser", "en")]
    [InlineData("false", "en")]
    [InlineData("cat", "de")]
    public void A_recogniser_that_is_missing_fails_or_lacks_the_language_invents_nothing(string program, string language) =>
        Assert.Equal(Recogniser.Missing, _stage.Game.Finish(
            Engine.Runtime.BackgroundWork.RunIo(() => new Recogniser(program).TranscribeAsync(new byte[200_000], language, default))));

    [Fact]
    public void Recorded_speech_is_recognised_where_the_recogniser_is_installed()
    {
        Microphone.StandIn = Assets.Require<Clip>("sound/chat/listening");

        TapAndWait(3);
        TapAndWait(0.2);

        var isInstalled = Directory.Exists("/usr/share/pocketsphinx/model/en-us") && File.Exists("/usr/bin/pocketsphinx_continuous");
        // Either outcome is right, depending on the machine. Joining input and status lets one
        // check cover both.
        Assert.Contains(isInstalled ? "everything" : "no_recogniser", _chat.Input + _chat.Status, StringComparison.Ordinal);
    }

    [Theory]
    [InlineData("")]
    [InlineData("not Base64!")]
    [InlineData("PGh0bWw+Tm90IGZvdW5kPC9odG1sPg==")]
    [InlineData("//uQZAAAAAAAAAAA")]
    public void A_broken_voice_is_no_voice(string base64)
    {
        // Starts as a real clip, so that null at the end proves the callback was called, and
        // called with null.
        var voice = AvatarStage.Tone(1);

        _stage.Run(AumiAudioUtil.DecodeMp3(base64, clip => voice = clip));

        Assert.Null(voice);
        Assert.Empty(_stage.Game.Errors);
    }

    [Fact]
    public void The_gain_bends_instead_of_clipping()
    {
        var clip = new Clip([0.3f, 0.45f, -0.45f, 0.9f], 1, 16000);

        AumiAudioUtil.ApplyVoiceGain(clip, 2);

        // At a gain of 2, 0.3 simply doubles to 0.6, while 0.45 would reach 0.9 and is bent to
        // 0.8924, the same for either sign. 0.9 would reach 1.8 and ends at 1.
        Assert.Equal([0.6, 0.8924, -0.8924, 1], clip.Samples.ToArray().Select(sample => Math.Round(sample, 4)));
    }

    private void TapAndWait(double seconds)
    {
        _input.ToggleMic();
        _stage.Game.Wait(seconds);
    }

    private sealed class FakeChat : IVoiceChat
    {
        public bool IsOpen => true;

        public bool IsMicLocked { get; set; }

        public string Status { get; set; } = "";

        public string Input { get; private set; } = "";

        public int Explanations { get; private set; }

        /// <summary>
        /// Returns the key itself, so the tests can compare a status with its key instead of a
        /// translation.
        /// </summary>
        public string Text(string key, string fallback) => key;

        public void SetMicState(bool recording)
        {
        }

        public void SetMicLocked(bool locked)
        {
        }

        public void SetInputText(string text, bool openKeyboard) => Input = text;

        /// <summary>
        /// Agrees at once on the player's behalf, so the permission request follows within the same
        /// tap.
        /// </summary>
        public bool ExplainMicrophone(Action allow)
        {
            Explanations++;
            allow();
            return true;
        }
    }
}
