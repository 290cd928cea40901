using System.Collections;
using Engine.Net;
using Game.Companion;

namespace Game.Shell.Boot;

/// <summary>
/// Looks at the network every few seconds, in every scene, and shows a pop-up for as long as there is none. A return to the boot brings
/// one more copy, which looks as well.
/// </summary>
public sealed class NointernetConnection : Component
{
    public required SceneObject noInternetPopup;

    /// <summary>Seconds of game time: while time stands, the last result holds.</summary>
    public float checkInterval = 2f;

    private Routine? _poll;

    /// <summary>The first copy.</summary>
    public static NointernetConnection? instance => Singleton.Of<NointernetConnection>();

    /// <summary>The last poll's result, or the device's own word where nothing polls.</summary>
    public static bool IsOffline => instance?.HasNoInternet ?? !Reachability.IsOnline;

    public bool HasNoInternet { get; private set; }

    /// <summary>Has no time limit. The context names the waiting step in the log.</summary>
    [System.Diagnostics.CodeAnalysis.SuppressMessage("Design", "CA1068", Justification = "The context is the optional one.")]
    public static async Task WaitForInternetAsync(CancellationToken token = default, string? context = null)
    {
        if (!IsOffline)
        {
            return;
        }

        var start = GameClock.RealNow;
        EngineLog.Warning($"[BOOT] offline -- waiting for internet{(string.IsNullOrEmpty(context) ? "" : $" at '{context}'")}.");
        await Frames.Until(() => !IsOffline, token);
        EngineLog.Info(Invariant($"[BOOT] back online after {GameClock.RealNow - start:F1}s."));
    }

    /// <summary>True holds the pop-up open and stops looking. False looks again, and hides it until the next poll.</summary>
    public void ShowNoInternetPopUp(bool value)
    {
        SetPolling(!value);
        noInternetPopup.SetActive(value);
    }

    /// <summary>The same, but the pop-up is set first: a poll that false starts has the last word.</summary>
    public void SetPopUpThenPolling(bool value)
    {
        noInternetPopup.SetActive(value);
        SetPolling(!value);
    }

    protected override void OnWake()
    {
        // The boot asks before the first poll.
        HasNoInternet = !Reachability.IsOnline;
        Singleton.Claim(this);

        // All copies share one pop-up: two would lie over each other.
        noInternetPopup = instance?.noInternetPopup ?? noInternetPopup;
    }

    protected override void OnFirstFrame()
    {
        Scenes.KeepAcrossScenes(Owner);
        SetPolling(true);
    }

    private void SetPolling(bool on)
    {
        if (on)
        {
            _poll ??= StartRoutine(CheckInternet());
        }
        else
        {
            StopRoutine(_poll);
            _poll = null;
        }
    }

    private IEnumerator CheckInternet()
    {
        while (true)
        {
            HasNoInternet = !Reachability.IsOnline;

            // In the chat, Rivir says so herself.
            noInternetPopup.SetActive(HasNoInternet && !AumiChatManager.IsChatOpen);

            // The pop-up itself holds game time, so under it the seconds are counted as if it did not.
            for (var left = checkInterval; left > 0;)
            {
                yield return null;
                left -= HasNoInternet || noInternetPopup.ActiveSelf ? GameClock.RealDelta * GameClock.Scale : GameClock.Delta;
            }
        }
    }
}
