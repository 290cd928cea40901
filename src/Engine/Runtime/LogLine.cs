namespace Engine.Runtime;

public sealed record LogLine(LogKind Kind, string Text, string Stack)
{
    /// <summary>Logged as an error or warning in the game's normal course: it fails no test and stays off the terminal.</summary>
    public bool IsRoutine { get; init; }

    public bool IsError => Kind is LogKind.Error or LogKind.Assert or LogKind.Exception;

    public bool IsFault => IsError && !IsRoutine;

    public override string ToString() => $"{Kind}: {(Stack.Length > 0 ? Stack : Text)}";
}
