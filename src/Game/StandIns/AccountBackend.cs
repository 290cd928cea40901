using Engine.Net;

namespace Game.StandIns;

/// <summary>The accounts' server, as far as the trusted clock asks it. Nobody signs in; only tests say otherwise.</summary>
public static class AccountBackend
{
    public const string TimeUrl = "https://accounts.marvane.invalid/Client/GetTime";

    public static bool IsSignedIn
    {
        get => Session.State<State>().IsSignedIn;
        internal set => Session.State<State>().IsSignedIn = value;
    }

    /// <summary>Has no time limit, and throws when there is no answer that can be read.</summary>
    public static async Task<DateTime> GetTimeAsync()
    {
        var answer = await Http.SendAsync(HttpRequest.Get(TimeUrl));
        return answer.IsSuccess && Json.Read<Answer>(answer.Text)?.Time is { } time
            ? time
            : throw new IOException(answer.Error ?? "no time in the answer");
    }

    private sealed record Answer(DateTime? Time);

    private sealed class State
    {
        public bool IsSignedIn { get; set; }
    }
}
