using Game.Base.Sound;
using Game.DayPlay.Chat;
using Game.DayPlay.Runner;
using Game.Economy.Ads;
using Game.Shell;

namespace Game.DayPlay.DayEnd;

public sealed partial class DayCompleteHandler
{
    private const float FadeSeconds = 1f;
    private const float RestartDelaySeconds = 0.1f;

    /// <summary>The blocker hides itself after a moment, whether a video comes or not.</summary>
    public void OnClickRv()
    {
        ScriptRegistry.Panel(AdPanels.VideoBlocker).Show();
        VXSDKAdsManager.instance.ShowRewardAd(OnRVComplete, AdPlacement.PlayAgain);
    }

    public void OnRVComplete()
    {
        ScriptRegistry.Panel(AdPanels.VideoBlocker).Hide();
        RestartLevel();
    }

    /// <summary>
    /// Builds the finished day again and starts it from the values with which it began. Only the card can ask for it, once.
    /// </summary>
    public void RestartLevel()
    {
        if (_finished is { IsBooked: false } finished)
        {
            ReplayAsync(finished).Forget();
        }
    }

    private void OnReplayPressed()
    {
        OnClickRv();
        SoundManager.Instance?.PlayButtonSfx();
    }

    private async Task ReplayAsync(FinishedDay finished)
    {
        Registry.cutSceneManager.FadeIn(FadeSeconds);
        Chat.ClearPrevousDayTextUIElements();
        PutCardAway();
        VXSDKAdsManager.instance.HideBanner();
        ScriptRegistry.Panel(ChatPanels.ChatContent).Show();
        Registry.cutSceneManager.SetCameraHalfScreen();
        Chat.ShowTextArea();

        ReloadStats();
        CheckHpAndNormalizeTo25();
        Registry.milestoneManager.RestoreForReplay();

        // A conversation that still runs would make the day runner put the chat away again.
        Dialogue.StopAll();
        var runner = LevelManager.Current;
        try
        {
            await runner.DownloadNextContentAndCreateDay();
        }
        catch when (!LifeToken.IsCancellationRequested)
        {
            // The day's gains are gone, so the one way on from here is to try again.
            _finished = finished;
            ShowCard();
            Offer(next: false, replay: true);
            throw;
        }

        runner.MainCamera.SetActive(true);
        await Frames.Delay(RestartDelaySeconds, ClockKind.Real, LifeToken);
        runner.Today.StartDay();
    }
}
