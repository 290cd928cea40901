using MoonSharp.Interpreter;
using MoonSharp.Interpreter.Debugging;

namespace Engine.Conversations;

/// <summary>
/// Ends a script that takes too many steps, allocates too much or calls the game too often. It poses as a debugger,
/// because that is the one party the interpreter asks before every instruction.
/// </summary>
internal sealed class LuaBudget : IDebugger
{
    private const int MostSteps = 10_000;
    private const int MostCalls = 32;
    private const long MostBytes = 2 << 20;

    private int _steps;
    private int _calls;
    private long _allocationLimit;

    public void Begin()
    {
        _steps = 0;
        _calls = 0;
        _allocationLimit = GC.GetAllocatedBytesForCurrentThread() + MostBytes;
    }

    /// <summary>Runs a function of the game. What that allocates is not the script's doing.</summary>
    public DynValue Outside(Func<DynValue> call)
    {
        if (++_calls > MostCalls)
        {
            throw new ScriptRuntimeException("too many calls");
        }

        var left = _allocationLimit - GC.GetAllocatedBytesForCurrentThread();
        _allocationLimit = GC.GetAllocatedBytesForCurrentThread() + MostBytes;
        var result = call();
        _allocationLimit = GC.GetAllocatedBytesForCurrentThread() + left;
        return result;
    }

    public bool IsPauseRequested() =>
        ++_steps > MostSteps ? throw new ScriptRuntimeException("too many steps")
        : GC.GetAllocatedBytesForCurrentThread() > _allocationLimit ? throw new ScriptRuntimeException("too much memory")
        : false;

    public DebuggerAction GetAction(int ip, SourceRef sourceref) => new() { Action = DebuggerAction.ActionType.Run };

    public DebuggerCaps GetDebuggerCaps() => DebuggerCaps.CanDebugSourceCode;

    public bool SignalRuntimeException(ScriptRuntimeException ex) => false;

    public List<DynamicExpression> GetWatchItems() => [];

    public void SetDebugService(DebugService debugService) { }

    public void SetSourceCode(SourceCode sourceCode) { }

    public void SetByteCode(string[] byteCode) { }

    public void SignalExecutionEnded() { }

    public void Update(WatchType watchType, IEnumerable<WatchItem> items) { }

    public void RefreshBreakpoints(IEnumerable<SourceRef> refs) { }
}
