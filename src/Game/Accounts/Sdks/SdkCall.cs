using Engine.Plugins;

namespace Game.Accounts.Sdks;

/// <summary>How the accounts call their plug-ins: a refusal is an answer like any other, and silence can be given a limit.</summary>
internal static class SdkCall
{
    public const float LimitSeconds = 45f;

    /// <summary>The default when the plug-in refuses.</summary>
    public static T? Fact<T>(string className, string method, params object?[] args)
    {
        try
        {
            return PluginHost.CallStatic<T>(className, method, args);
        }
        catch (PluginException)
        {
            return default;
        }
    }

    /// <summary>For a call without an answer.</summary>
    public static void Send(string className, string method, params object?[] args) => Fact<object>(className, method, args);

    /// <summary>Passes a listener behind the arguments, and waits for its <c>onResult</c> without a limit.</summary>
    public static async Task<T> Ask<T>(string className, string method, T whenRefused, params object?[] args)
    {
        var listener = new ResultListener<T>();
        try
        {
            PluginHost.CallStatic(className, method, [.. args, PluginHost.Listener("ResultListener", listener)]);
        }
        catch (PluginException failure)
        {
            EngineLog.Warning(failure.Message);
            await Frames.Next();
            return whenRefused;
        }

        return await listener.Task;
    }

    /// <summary>The answer, or the substitute after <see cref="LimitSeconds"/>. A player may take their time in an SDK's window.</summary>
    public static async Task<T> OrWhenLate<T>(this Task<T> answer, T substitute)
    {
        while (true)
        {
            try
            {
                return await answer.Within(LimitSeconds);
            }
            catch (TimeoutException)
            {
                if (!EscapeKey.HasOverlay)
                {
                    return substitute;
                }
            }
        }
    }

    private sealed class ResultListener<T> : TaskCompletionSource<T>
    {
        public void OnResult(T result) => TrySetResult(result);
    }
}
