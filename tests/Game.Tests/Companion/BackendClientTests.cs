/*
 * Runs the chat backend client and the voice decoder against the simulated backend of an
 * AvatarStage, checking request text, failure reasons, the memory of greetings and decoded audio.
 * A test cans an answer or sets a fault, runs a client routine to its end on the stage, then looks
 * at what the callbacks were given. The Chat helper does this for one request and returns reply
 * and error as a pair. xUnit builds the class anew for each test case, so each has its own stage
 * until Dispose.
 */
using Engine.Sound;
using Engine.Storage;
using Game.Companion;
using Game.Companion.Voice;
using Game.Companion.Wire;
using Rig.Backend;
using Simulation.Backend;

namespace Game.Tests.Companion;

public sealed class BackendClientTests : IDisposable
{
    private readonly AvatarStage _stage = new();

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void A_request_has_every_member_in_its_order()
    {
        // The unknown member and the nulls are deliberate: one call checks both what is sent and
        // how a sparse answer is read.
        var requests = _stage.Answer("chat", """{"reply":"Hi","unknown":1,"gestures":null,"moves":null,"error":null}""");
        AumiGameBridge.RuravSoFarProvider = () => "Day 6: Jam.";

        var (response, _) = Chat(new() { PlayerId = "ab", Chapter = 7, History = [new("user", "a")], Message = "\"b\"" });

        // Anchored at both ends, so a missing, extra or reordered member fails. Only the two clock
        // values are matched by pattern; the quotes in the message must arrive escaped.
        Assert.Matches(
            """^\{"playerId":"ab","chapter":7,"stats":\{"bond":0,"trust":0,"courage":0},"history":\[\{"role":"user","text":"a"}]"""
            + ""","message":"\\"b\\"","language":"en","timeOfDay":"[a-z]+","localTime":"\d\d:\d\d","ruravSoFar":"Day 6: Jam."}$""",
            Assert.Single(requests));
        // Null gestures become the single gesture "talking", and a greeting band that was not sent
        // reads as -1, not 0.
        Assert.Equal(["talking"], response!.GestureSequence);
        Assert.Equal((false, "", -1), (response.HasMoves, response.Error, response.GreetBand));
    }

    [Theory]
    [InlineData("")]
    [InlineData("""{"reply":""}""")]
    [InlineData("""{"reply":null}""")]
    [InlineData("""{"reply":"Hi","moves":7}""")]
    [InlineData("<html>Sign in to this network</html>")]
    public void An_empty_or_malformed_reply_is_a_bad_response(string body)
    {
        _stage.Answer("chat", body);

        Assert.Equal((null, "bad response"), Chat(new() { Message = "Hi" }));
    }

    [Theory]
    [InlineData("offline")]
    [InlineData("stalled")]
    [InlineData("500")]
    public void A_failed_request_gives_the_transports_reason(string fault)
    {
        _stage.Game.Backend.Set("chat", Fault.Parse(fault));

        var (response, error) = Chat(new() { Message = "Hi" });

        Assert.Null(response);
        // The wording is left to the transport; it only has to exist and differ from the client's
        // own "bad response".
        Assert.DoesNotContain(error, new[] { null, "", "bad response" });
    }

    /// <summary>
    /// The stored list is 1,2,3 and 5 is shown: keeping three drops the oldest and leaves 2,3,5,
    /// while keeping zero still leaves 5. Band 8 adds nothing to the lists but counts as greeted;
    /// band -1 changes neither.
    /// </summary>
    [Theory]
    [InlineData(2, 3, """{"2":[2,3,5]}""", 1)]
    [InlineData(2, 0, """{"2":[5]}""", 1)]
    [InlineData(8, 3, """{"2":[1,2,3]}""", 1)]
    [InlineData(-1, 3, """{"2":[1,2,3]}""", 0)]
    public void Shown_greetings_are_remembered_by_band(int band, int keep, string seen, int greeted)
    {
        Preferences.SetString("aumi_greet_seen_b2", "1,2,3");

        AumiBackendClient.RecordGreeting(new() { GreetBand = band, GreetIdx = 5, GreetKeep = keep });

        Assert.Equal((seen, greeted), (AumiBackendClient.GreetSeenJson(), Preferences.GetInt("aumi_greeted")));
    }

    [Fact]
    public void The_local_backend_greets_aloud_and_differently_each_time()
    {
        var greetings = new List<AumiChatResponse>();
        for (var i = 0; i < 6; i++)
        {
            _stage.Run(AumiBackendClient.Greeting("ab", 7, greeting => greetings.Add(greeting!)));
            // Recorded before the next one is asked for, since the six replies must all differ.
            AumiBackendClient.RecordGreeting(greetings[^1]);
        }

        Clip? voice = null;
        _stage.Run(AumiAudioUtil.DecodeMp3(greetings[0].AudioB64, clip => voice = clip));

        Assert.Equal(6, greetings.DistinctBy(greeting => greeting.Reply).Count());
        Assert.InRange(voice!.Length, 5, 10);
        Assert.InRange(voice.Samples.ToArray().Max(), 0.3f, 1f);
    }

    [Fact]
    public void Two_voices_that_come_together_go_through_one_file_and_stay_apart_and_a_full_disk_silences_her()
    {
        var spoken = new string[2];
        var alone = new float[2];
        for (var i = 0; i < 2; i++)
        {
            _stage.Run(AumiBackendClient.Greeting("ab", 7, greeting => spoken[i] = greeting!.AudioB64));
            _stage.Run(AumiAudioUtil.DecodeMp3(spoken[i], clip => alone[i] = clip!.Length));
        }

        // The cache file holds the second voice alone, so a later decode overwrites the same name.
        Assert.Equal(Convert.FromBase64String(spoken[1]), File.ReadAllBytes(Path.Combine(Files.Cache, "aumi_reply.mp3")));

        var together = new float[2];
        // Started but not awaited, so the second decode begins while this one may still need the
        // shared file. Equal lengths show that neither got the other's sound.
        var first = _stage.Host.StartRoutine(AumiAudioUtil.DecodeMp3(spoken[0], clip => together[0] = clip!.Length));
        _stage.Run(AumiAudioUtil.DecodeMp3(spoken[1], clip => together[1] = clip!.Length));
        _stage.Game.StepUntil(() => first.IsDone);
        Assert.Equal(alone, together);

        Files.SimulateDiskFull = true;
        // Begins as a real clip, so the null below proves that the callback ran and brought null.
        var voice = AvatarStage.Tone(1);
        _stage.Run(AumiAudioUtil.DecodeMp3(spoken[0], clip => voice = clip));
        Assert.Null(voice);
    }

    private (AumiChatResponse? Response, string? Error) Chat(AumiChatRequest request)
    {
        AumiChatResponse? response = null;
        string? error = null;
        // The limit has to leave a stalled request time to end with a reason of its own.
        _stage.Run(AumiBackendClient.Chat(request, reply => response = reply, reason => error = reason), seconds: 31);
        return (response, error);
    }
}
