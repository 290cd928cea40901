using Game.Analytics;
using Game.Base.Saves;
using Game.Base.Sound;
using Game.Character;
using Game.Cutscenes;
using Game.DayPlay.Chat;
using Game.DayPlay.Choices;
using Game.DayPlay.Import;
using Game.DayPlay.Runner;
using Game.DayPlay.Stats;
using Game.Minigames.Drawing;
using Game.Shell;

namespace Game.DayPlay.Hooks;

/// <summary>What the player rides on deliveries. Stored by value name.</summary>
public enum VehicleType
{
    SCOOTER = 0,
    BIKE = 1,
}

/// <summary>
/// The hooks that screenplays call with "@scene", and timelines by their signals. Day files on the server name them, so a name and
/// its argument stay as they are. They expect a built day.
/// </summary>
public sealed class SceneEvents_SO : DataAsset
{
    private const string VehicleKey = "SelectedVehical";

    private static ScriptRegistry Registry => ScriptRegistry.Current;

    private static CutSceneEventHandler Today => LevelManager.Current.Today;

    private static SceneObject ContentRoot => Today.Placement.Children[0].Owner;

    /// <summary>Takes gems for the choice that was just made: once a day, and never more than there are.</summary>
    public static void ChargeDiamondsForSceneEvent(int amount, string source)
    {
        if (amount < 1 || Registry.textGameController.GetVariableUIElement(StatId.Gems) is not { } gems)
        {
            return;
        }

        if (DayChargeLedger.SkipSceneCharge())
        {
            EngineLog.Info(Invariant($"[{source}] {amount} gems already paid for this choice today -- not charged again."));
        }
        else if (gems.currentValue < amount)
        {
            EngineLog.Warning(Invariant($"[{source}] Needs {amount} gems but the balance is {gems.currentValue} -- not charged."));
        }
        else
        {
            gems.UpdateUIElement(-amount);
            gems.SaveData();
            DayChargeLedger.OnSceneCharged();
        }
    }

    /// <summary>A number that names no <see cref="VehicleType"/> is stored as its digits.</summary>
    public static void StoreVehicle(int vehicleType)
    {
        PlayerPrefsTracked.SetString(VehicleKey, ((VehicleType)vehicleType).ToString());
        PlayerPrefsTracked.Save();
    }

    /// <summary>Older day files still call it.</summary>
    [ContentHook] public void SetconvertionID(int id) { }

    [ContentHook] public void ResetAnalyticsCounter() => AnalyticsEvents.instance.ResetEventCount();

    [ContentHook] public void ShowDiamondDisplayer() => Registry.diamondCurrencyDisplayer.Show();

    [ContentHook] public void ShowHPDisplayer() => Registry.HPDisplayer.Show();

    [ContentHook] public void ShowREPUTAIONDisplayer() => Registry.rpDisplayer.Show();

    [ContentHook]
    public void ShowCASHDisplayer()
    {
        if (TextGameUIController.ShouldShowCash())
        {
            Registry.cashDisplayer.Show();
        }
        else
        {
            EngineLog.Info(
                Invariant(
                    $"[SceneEvents] ShowCASHDisplayer ignored -- cash is Marvane only, before day {TextGameUIController.CashVisibleUntilDay}."));
        }
    }

    [ContentHook] public void PlayMusic(Clip? music) => SoundManager.Instance?.PlayMusic(music);

    /// <summary>For screenplays, which know a piece by its file's name.</summary>
    [ContentHook]
    public void PlayMusic(string piece)
    {
        if (Assets.Load<Clip>($"sound/music/{piece}") is { } music)
        {
            PlayMusic(music);
        }
    }

    [ContentHook] public void NpcEnable(int index) => Registry.cutSceneManager.NpcEnable(index);

    [ContentHook] public void PauseForInput() => Today.PauseForInput();

    [ContentHook] public void CutScene_hideEllipsis() => Today.HideButtonElipsis();

    [ContentHook] public void CutScene_showEllipsis() => Today.ShowButtonElipsis();

    /// <summary>Anything but 0 puts the phone into the walking hero's hand.</summary>
    [ContentHook] public void ToggleUseMobile(int flag) => Registry.player.ToggleUseMobile(flag);

    [ContentHook] public void ToggleUseMobile(bool flag) => Registry.player.ToggleUseMobile(flag);

    [ContentHook] public void UseMobileSeenMsg() => Registry.player.UseMobileSeenMsg();

    [ContentHook]
    public void GoTOSleep()
    {
        ContentRoot.SetActive(false);
        Registry.dayCompleteHandler.PlayGoToSleep();
    }

    [ContentHook] public void DayCompleteScreen() => Registry.dayCompleteHandler.ShowDayCompleteUI();

    [ContentHook]
    public void WalkingSimulator_Start()
    {
        ContentRoot.SetActive(false);
        Registry.walkingSimulator.Initialize();
    }

    [ContentHook]
    public void WalkingSimulator_End()
    {
        Registry.walkingSimulator.Exit();
        ContentRoot.SetActive(true);
    }

    [ContentHook] public void Drawing_TitleText(string text) => DrawingModeManager.instance?.SetInstructionText(text);

    [ContentHook] public void ShowDrawing() => Today.ShowDrawingArea();

    [ContentHook] public void HideDrawing() => Today.HideDrawingArea();

    [ContentHook] public void SaveSelectedVehicle(int vehicleType) => StoreVehicle(vehicleType);

    [ContentHook] public void ByeBike(int amount) => ChargeDiamondsForSceneEvent(amount, nameof(ByeBike));

    [ContentHook] public void MileStone_Init() => Registry.milestoneManager.Init();

    [ContentHook] public void New_MileStone() => Registry.milestoneManager.JumpToNextMilestone();

    [ContentHook] public void AddMoney_in_MileStone(int amount) => Registry.milestoneManager.AddMoney(amount);

    [ContentHook] public void PaidLastMileStone() => Registry.milestoneManager.PayLastInstallment();

    [ContentHook] public void GetRemainingCashForLastMilestone() => Registry.milestoneManager.GetRemainingCashForLastMilestone();

    [ContentHook]
    public void ShowOufitPickupScreen()
    {
        Today.PauseCutscene();
        Registry.outfitPicker.ShowOutfitPickupScreen();
        Today.HideButtonElipsis();
    }

    /// <summary>Some bubbles read the name from the key and some from the variable.</summary>
    [ContentHook]
    public void SaveBabyName(string name)
    {
        PlayerPrefsTracked.SetString(HeroKeys.BabyName, name);
        Dialogue.Variables.Set(DialogueContract.BabyNameVariable, name);
    }

    [ContentHook] public void FocusOnBabyNameInputField() => Registry.cutSceneManager.FocusOnBabyNameInputField();
}
