using Engine.Net;
using Game.Base.Clock;

namespace Game.Accounts;

/// <summary>The accounts' server, as far as the trusted clock asks it while somebody is signed in.</summary>
public static class AccountBackend
{
    public static bool IsSignedIn
    {
        get => CooldownClock.AccountTime is not null;
        internal set => CooldownClock.AccountTime = value ? GetTimeAsync : null;
    }

    /// <summary>Has no time limit, and throws when there is no answer that can be read.</summary>
    public static async Task<DateTime> GetTimeAsync()
    {
        var answer = await Http.SendAsync(HttpRequest.Get(CooldownClock.TimeUrl));
        return answer.IsSuccess && Json.Read<Answer>(answer.Text)?.Time is { } time
            ? time
            : throw new IOException(answer.Error ?? "no time in the answer");
    }

    private sealed record Answer(DateTime? Time);
}
