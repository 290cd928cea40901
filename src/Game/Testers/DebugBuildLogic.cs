/*
 * Opens the debug menu after a long press and carries out its counter cheats. At the first frame
 * it copies the settings and adds the remote permission, and both switches must be on before a
 * press starts the timer. When the hold runs out, the amounts are written, the sheet opens, the
 * player is marked as a tester and the day buttons are refreshed. The cheats change gems and skip
 * tokens through the shared counter helper, which also saves them.
 */
using System.Collections;
using Game.DayPlay.Runner;
using Game.DayPlay.Stats;
using Game.Shell;
using Game.Shell.RemoteConfig;
using Kestrum.Firebase;

namespace Game.Testers;

/// <summary>The debug menu, on an unseen spot: a long press opens it, in the versions that the remote values allow.</summary>
public sealed partial class DebugBuildLogic : Component, IPressHandler
{
    private const int SkipTokensAdded = 10;

    public required DebugBuildConfig_SO debugBuildConfig_SO;
    public required SceneObject debugscreen;
    public required Label addDiamondAmountText;
    public required Label deductDiamondAmountText;

    /// <summary>Seconds of game time.</summary>
    public float holdTime = 5f;

    /// <summary>
    /// Blank until the first frame, with both switches off, so a press before then does nothing.
    /// </summary>
    private DebugBuildConfig_SO debugBuildConfigRef = new();
    private Routine? holdRoutine;

    private bool IsAllowed => debugBuildConfigRef is { isDebugModeOn: true, isDebugOnFromRC: true };

    public void OnPointerDown(PointerEvent press)
    {
        if (IsAllowed)
        {
            EngineLog.Info("Hold started...");

            // A second finger must not leave a timer behind that no release can stop.
            StopRoutine(holdRoutine);
            holdRoutine = StartRoutine(OpenAfterHold());
        }
    }

    /// <summary>
    /// Stops the hold if it is still running; a menu that is already open stays open.
    /// </summary>
    public void OnPointerUp(PointerEvent press)
    {
        EngineLog.Info("Hold cancelled.");
        StopRoutine(holdRoutine);
    }

    public void AddDiamond() => CounterCheats.Change(StatId.Gems, debugBuildConfigRef.addDiamond);

    /// <summary>
    /// The setting is a positive amount and is negated here: 50 takes 50 gems away.
    /// </summary>
    public void ReduceDiamond() => CounterCheats.Change(StatId.Gems, -debugBuildConfigRef.dudectDiamond);

    public void AddBingePassToken() => CounterCheats.Change(StatId.SkipTokens, SkipTokensAdded);

    public void ReduceSkipTkken() => CounterCheats.Change(StatId.SkipTokens, -debugBuildConfigRef.dudectDiamond);

    public void AddPoint() => ScriptRegistry.Current.treasureManager.DebugADDPoint();

    protected override void OnFirstFrame()
    {
        // A copy, so that the remote switch is not written into the shared asset.
        debugBuildConfigRef = Things.Clone(debugBuildConfig_SO);
        // Without a remote config controller the comparison with true fails, and the menu stays
        // shut.
        debugBuildConfigRef.isDebugOnFromRC = App.Current.GetController<RemoteConfigController>()?.IsDebugAllow() == true;
        // Where the menu is not allowed, the start of a day gets no extra task.
        if (IsAllowed)
        {
            LevelManager.Current.AddTask(Init);
        }

        selectedRurav = ScriptRegistry.Current.ruravSelection.selectedRurav;
    }

    /// <summary>
    /// Reports failures only to the log. An exception let through would end the opening routine
    /// before RefreshDays, leaving the day buttons out of date.
    /// </summary>
    private static void MarkAsTester()
    {
        if (Kestrum.Core.GetService<IFirebaseService>() is not { } analytics)
        {
            EngineLog.Warning(
                "[DebugBuild] FIREBASE user property NOT fired -- the Firebase service is not available yet (is_tester = true).");
            return;
        }

        try
        {
            analytics.SetUserPropertyString("is_tester", "true");
            EngineLog.Info("[DebugBuild] FIREBASE user property fired -> is_tester = true");
        }
        catch (Exception failure)
        {
            EngineLog.Warning($"[DebugBuild] FIREBASE user property FAILED (is_tester = true): {failure.Message}");
        }
    }

    /// <summary>
    /// The amounts are written before the sheet is shown, so it never appears with old ones.
    /// </summary>
    private IEnumerator OpenAfterHold()
    {
        yield return Wait.Seconds(holdTime);
        addDiamondAmountText.Text = Invariant($"+{debugBuildConfigRef.addDiamond}");
        deductDiamondAmountText.Text = Invariant($"-{debugBuildConfigRef.dudectDiamond}");
        debugscreen.SetActive(true);
        MarkAsTester();
        RefreshDays();
    }
}
