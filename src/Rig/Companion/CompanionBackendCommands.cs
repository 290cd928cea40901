using Engine.Loading;
using Engine.Sound;
using Engine.Testing.Journeys;
using Game.Companion.Wire;
using Microsoft.AspNetCore.Http;
using Rig.Backend;
using Simulation.Backend;
using Simulation.Companion;

namespace Rig.Companion;

/// <summary>What the companion's backend answers and what the microphone hears. Each holds until it is set again, or a restart.</summary>
internal static class CompanionBackendCommands
{
    /// <summary>The path is chat, greeting, stt, chips, avatar-manifest or model; the body may be anything.</summary>
    [JourneyCommand("her backend answers {path} with {body}")]
    private static void Answer(JourneyRun run, string path, string body) => run.Arrange(() =>
        run.Game.Backend.Map($"chat-{path}", $"{CompanionRoutes.Address}/{path}", context => context.Response.WriteAsync(body)));

    [JourneyCommand("speech is recognised as {text}")]
    private static void Recognise(JourneyRun run, string text) => run.Arrange(() =>
        run.Game.Backend.Map("chat-speech", $"{CompanionRoutes.Address}/stt", context => context.SendJsonAsync(new SttResponse(text))));

    [JourneyCommand("the microphone hears {sound}")]
    private static void Hear(JourneyRun run, string address) => run.Arrange(() => Microphone.StandIn = Assets.Require<Clip>(address));

    [JourneyCommand("expect the microphone to be off")]
    private static void ExpectOff(JourneyRun run) => run.Await(() => Microphone.IsRecording ? "It still records." : null);
}
