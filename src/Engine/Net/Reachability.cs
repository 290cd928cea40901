namespace Engine.Net;

/// <summary>Whether the device counts as online. That means that the local backend is on, never the network card. Any thread.</summary>
public static class Reachability
{
    /// <summary>Set by the backend; false in a session without one.</summary>
    public static bool IsOnline
    {
        get => Session.State<State>().IsOnline;
        set => Session.State<State>().IsOnline = value;
    }

    private sealed class State
    {
        public volatile bool IsOnline;
    }
}
