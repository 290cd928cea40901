using Engine.Plugins;
using Kestrum.Utility;

namespace Kestrum.Sdks;

/// <summary>A native class behind a <see cref="PluginGuard"/>: a call that fails costs neither the start nor its caller anything.</summary>
/// <param name="className">The native name.</param>
/// <param name="loss">What the game then goes without, for the log.</param>
internal sealed class OptionalSdk(string className, string loss)
{
    private readonly PluginGuard _guard = new(loss);

    public void Call(string method, params object?[] args) => Call<object>(method, args);

    /// <summary>The default when the call fails.</summary>
    public T? Call<T>(string method, params object?[] args) => Try(() => PluginHost.CallStatic<T>(className, method, args));

    /// <inheritdoc cref="PluginGuard.Expect"/>
    public void Expect(string answer, Func<bool> hasCome) => _guard.Expect(answer, hasCome);

    /// <summary>For calls that reach further than the class itself.</summary>
    public T? Try<T>(Func<T?> calls)
    {
        T? result = default;
        _guard.Try(() => result = calls());
        return result;
    }
}
