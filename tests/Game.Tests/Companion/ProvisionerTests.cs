/*
 * Runs the avatar provisioner against a backend under the test's control and checks what its cache
 * folder holds afterwards. The constructor puts an old.glb there and starts counting
 * FreshModelReady. Each test then provisions and compares the cached file, the path the game would
 * load and that count.
 */
using Game.Companion;
using Game.Companion.Avatar;
using Rig.Backend;
using Simulation.Backend;

namespace Game.Tests.Companion;

public sealed class ProvisionerTests : IDisposable
{
    private readonly AvatarStage _stage = new();
    private int _announced;

    public ProvisionerTests()
    {
        Directory.CreateDirectory(RivirAvatarProvisioner.CacheDir);
        File.WriteAllText(Path.Combine(RivirAvatarProvisioner.CacheDir, "old.glb"), "glTF");
        RivirAvatarProvisioner.FreshModelReady += () => _announced++;
    }

    /// <summary>
    /// Assert.Single makes this a check too: it fails if the old model still lies beside the new
    /// one, or if the cache is empty.
    /// </summary>
    private static string Cached => Path.GetFileName(Assert.Single(Directory.GetFiles(RivirAvatarProvisioner.CacheDir)));

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void The_current_model_replaces_the_old_one_and_is_fetched_once()
    {
        Provision();
        Provision();

        Assert.Equal(AvatarStage.HerModel, File.ReadAllBytes(AumiGameBridge.LocalAvatarPath()));
        Assert.StartsWith("rivir-", Cached, StringComparison.Ordinal);
        Assert.Single(_stage.Game.Backend.Requests, "GET /aumi/model");
        Assert.Equal(1, _announced);
    }

    /// <summary>
    /// The first two rows name a path outside the cache, of which the last part, new.glb, is kept.
    /// In the others the file name, the manifest or the model is bad, so old.glb stays and nothing
    /// is announced.
    /// </summary>
    [Theory]
    [InlineData("""{"file":"../../new.glb"}""", "glTF…", "new.glb")]
    [InlineData("""{"file":"..\\new.glb"}""", "glTF…", "new.glb")]
    [InlineData("""{"file":"new.GLB"}""", "glTF…", "old.glb")]
    [InlineData("""{"file":"a\u0000.glb"}""", "glTF…", "old.glb")]
    [InlineData("<html>", "glTF…", "old.glb")]
    [InlineData("""{"file":"new.glb"}""", "<html>Not found</html>", "old.glb")]
    [InlineData("""{"file":"new.glb"}""", "gl", "old.glb")]
    [InlineData("""{"file":"new.glb"}""", null, "old.glb")]
    public void Only_a_model_enters_the_cache_and_nothing_leaves_it(string manifest, string? model, string kept)
    {
        _stage.Answer("avatar-manifest", manifest);
        _stage.Answer("model", model ?? "");
        _stage.Game.Backend.Set("model", model is null ? Fault.ServerError : Fault.None);

        Provision();

        Assert.Equal((kept, kept), (Cached, Path.GetFileName(AumiGameBridge.LocalAvatarPath())));
        Assert.Equal(kept == "old.glb" ? 0 : 1, _announced);
        Assert.Empty(_stage.Game.Errors);
    }

    private void Provision()
    {
        RivirAvatarProvisioner.Provision(_stage.Host);
        _stage.Game.Wait(1);
    }
}
