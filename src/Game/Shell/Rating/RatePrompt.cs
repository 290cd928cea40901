namespace Game.Shell.Rating;

// Stand-in
/// <summary>There is no store to rate the game in, so the prompt closes unseen.</summary>
public static class RatePrompt
{
    public static void ForceShow(Action<RatePromptResult, string> closed) =>
        MainThread.Post(() => closed(RatePromptResult.NotNow, "No store"));
}

public enum RatePromptResult
{
    Never,
    NotNow,
    Rate,
}
