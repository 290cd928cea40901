using Engine.Plugins;
using Game.Accounts.Sdks;
using Simulation.Plugins;

namespace Simulation.Accounts;

/// <summary>The sign-in of the store's maker. The silent one needs the store's account. Next results: "cancel", "fail".</summary>
[PluginClass(GoogleSignIn.ClassName)]
public sealed class SimulatedGoogleSignIn : AccountPlugin
{
    private static readonly ProviderAnswer Failed = new(Error: "The sign-in failed.");

    public void Configure(string webClientId) => ArgumentException.ThrowIfNullOrEmpty(webClientId);

    public void SignIn(PluginListener listener) => AskToSignIn(listener, "account", Member, new ProviderAnswer(), Failed);

    public void SignInSilently(PluginListener listener)
    {
        var next = Switches.TakeNextResult();
        Reply(listener, () => next == Fail ? Failed : next is null && SimulatedStoreServices.DeviceHasAccount ? Member() : new());
    }

    public void SignOut()
    {
    }

    private static ProviderAnswer Member() => new(new ProviderUser("200001", Guid.NewGuid().ToString("N"))
    {
        DisplayName = SignInWindow.MemberName,
        GivenName = "Player",
        FamilyName = "One",
        Email = "player.one@mail.invalid",
        ImageUrl = SignInWindow.PictureAddress,
    });
}

/// <summary>
/// The sign-in of another device maker, which this device has only when a tester says so. Next results: "cancel", "fail"; for the
/// state of a credential also "Revoked", "NotFound", "Transferred".
/// </summary>
[PluginClass(AppleSignIn.ClassName)]
public sealed class SimulatedAppleSignIn : AccountPlugin
{
    private const string MemoryName = "device-sign-in";

    public bool IsSupported
    {
        get => Phone.Memory.Read<Platform>(MemoryName) is { HasIt: true };
        internal set => Phone.Memory.Write(MemoryName, new Platform(value));
    }

    public void SignIn(PluginListener listener) =>
        AskToSignIn(listener, "device", Member, new ProviderAnswer(), new ProviderAnswer(Error: "The sign-in failed."));

    public void GetCredentialState(string userId, PluginListener listener)
    {
        var next = Switches.TakeNextResult();
        Reply(listener, () => new CredentialAnswer(
            Enum.TryParse<CredentialState>(next, out var state) ? state : CredentialState.Authorized,
            next == Fail ? "The credential could not be checked." : null));
    }

    private static ProviderAnswer Member() => new(new ProviderUser("300001", Guid.NewGuid().ToString("N"))
    {
        GivenName = "Player",
        FamilyName = "One",
        Email = "player.one@relay.invalid",
    });

    private sealed record Platform(bool HasIt);
}

/// <summary>The device's store for credentials. It holds only what the simulated sign-ins made up.</summary>
[PluginClass(SecureStore.ClassName)]
public sealed class SimulatedKeyStore : Plugin
{
    private const string MemoryName = "key-store";

    [return: Secret]
    public string? Read(string name) => Phone.Memory.Read<Dictionary<string, string?>>(MemoryName)?.GetValueOrDefault(name);

    public void Write(string name, [Secret] string? secret) =>
        Phone.Memory.Change<Dictionary<string, string?>>(MemoryName, secrets => secrets[name] = secret);
}
