/*
 * Sets up the companion's surroundings for the avatar tests: a scene with her environment, a
 * simulated backend and a temporary folder for the model file. A test opens an avatar with or
 * without a download, starts routines on the chat object and steps the game until they are done.
 */
using System.Collections;
using Engine.Objects;
using Engine.Rendering;
using Engine.Sound;
using Engine.Testing;
using Game.Companion;
using Game.Companion.Avatar;
using Microsoft.AspNetCore.Http;
using Rig.Backend;
using Simulation;
using Simulation.Companion;

namespace Game.Tests.Companion;

/// <summary>Her roof and the backend, without the chat's screens.</summary>
internal sealed class AvatarStage : IDisposable
{
    private readonly TemporaryFolder _folder = new();

    public AvatarStage() => Game = GameHarness.StartScene(
        """<scene><object name="Chat"><object from="companion/environment"/></object></scene>""", WholeGame.Setup);

    public static byte[] HerModel => File.ReadAllBytes(Path.Combine(BuiltContent.Nearest.Server, CompanionRoutes.ModelPath));

    public GameHarness Game { get; }

    public Placement Host => Game.Find("Chat").Placement;

    /// <summary>
    /// Searches hidden objects too, because a loaded download switches this character off.
    /// </summary>
    public SceneObject SceneCharacter => Finder.Named("Rivir_Chatbot", inactive: true).Single();

    public SkinnedRenderer Face => Game.Find("AUMI_Model").AllInChildren<SkinnedRenderer>().Single(mesh => mesh.Name == "FaceMesh");

    /// <summary>
    /// One channel at 16,000 samples a second: at 400 Hz a wave takes 40 samples, and half a second
    /// gives 8,000.
    /// </summary>
    public static Clip Tone(float seconds, float hertz = 400, float level = 0.3f) => new(
        [.. Enumerable.Range(0, (int)(seconds * 16000)).Select(i => level * float.SinPi(2 * hertz * i / 16000))], 1, 16000);

    /// <summary>An avatar that has loaded these bytes as its download, or nothing, and is being filmed.</summary>
    public AumiAvatarController Open(byte[]? model, bool wait = true)
    {
        if (model is not null)
        {
            // The name has a blank and a # on purpose: a loader that made an address of it without
            // escaping would lose the end.
            var path = Path.Combine(_folder.Path, "her #1.glb");
            File.WriteAllBytes(path, model);
            AumiGameBridge.LocalAvatarPathProvider = () => path;
        }

        var avatar = new SceneObject("AumiAvatarRoot", Host).Add<AumiAvatarController>();
        Host.StartRoutine(avatar.Load());
        avatar.SetRendering(true);
        // Without waiting, the condition holds at once, so the caller gets an avatar that is still
        // loading.
        Game.StepUntil(() => avatar.IsReady || !wait);
        return avatar;
    }

    public void Run(IEnumerator steps, double seconds = 30)
    {
        var routine = Host.StartRoutine(steps);
        Game.StepUntil(() => routine.IsDone, seconds);
    }

    /// <returns>The bodies of the requests that come.</returns>
    public List<string> Answer(string path, string body)
    {
        // The list is handed out empty and fills as requests arrive, so read it after the game has
        // been stepped.
        var requests = new List<string>();
        Game.Backend.Map(path, $"{CompanionRoutes.Address}/{path}", async context =>
        {
            requests.Add(await new StreamReader(context.Request.Body).ReadToEndAsync());
            await context.Response.WriteAsync(body);
        });
        return requests;
    }

    public void Dispose()
    {
        // The game goes first, as it may still be using the model file in the folder.
        Game.Dispose();
        _folder.Dispose();
    }
}
