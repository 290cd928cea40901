/*
 * Makes HttpCall and IWaitable awaitable through GetAwaiter extensions. A web call resumes its
 * awaiter from its Completed event, while other operations are watched through Frames.Until.
 */
using System.Runtime.CompilerServices;
using Engine.Net;

namespace Kestrum.CrossPromo.WaterfallSource.ApiConnector.Async;

/// <summary>Lets tasks await what routines yield. Main thread.</summary>
public static class AsyncExtensionMethods
{
    public static VantryWebRequestAwaiter GetAwaiter(this HttpCall call) => new(call);

    public static AsyncOperationAwaiter GetAwaiter(this IWaitable operation) => new(operation);
}

public readonly struct VantryWebRequestAwaiter(HttpCall call) : INotifyCompletion
{
    public bool IsCompleted => call.IsDone;

    public void OnCompleted(Action continuation) => call.Completed += _ => continuation();

    /// <summary>
    /// Gives the call back even when it failed, so the awaiting code has to look at the result
    /// itself.
    /// </summary>
    public HttpCall GetResult() => call;
}

public readonly struct AsyncOperationAwaiter(IWaitable operation) : INotifyCompletion
{
    public bool IsCompleted => operation.IsDone;

    public void OnCompleted(Action continuation)
    {
        // A lambda in a struct cannot capture a primary constructor parameter, hence the local
        // copy.
        var watched = operation;
        Frames.Until(() => watched.IsDone).GetAwaiter().OnCompleted(continuation);
    }

    public void GetResult()
    {
    }
}
