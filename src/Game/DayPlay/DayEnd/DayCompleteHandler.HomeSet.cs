using Game.Character;
using Game.DayPlay.Chat;
using Game.DayPlay.Runner;

namespace Game.DayPlay.DayEnd;

// What the home screen, the days and their timelines ask of the home set and of the hero's health.
public sealed partial class DayCompleteHandler
{
    private const string SleepClip = "sleep";
    private const string WakeUpClip = "wakeUp";

    /// <summary>Where in the sleep clip the hero lies asleep.</summary>
    private const float AsleepAtSeconds = 5f;

    /// <summary>Where in the sleep clip he is up again, waiting for the day.</summary>
    private const float AtHomeAtSeconds = 8.5f;

    private const int LeastMorningHealth = 25;
    private const int HealthLoss = 10;

    /// <summary>The home screen has been shown at some time.</summary>
    public bool homescreenActive { get; private set; }

    private SceneObject HomeSet => Placement.Children[0].Owner;

    /// <summary>Puts the day's own home scene behind the home screen, or else the home set.</summary>
    public void ShowHomeScreenMenu()
    {
        walkingSimulator.Close();
        DressCharacters(reportMissing: true);
        homescreenActive = true;
        if (LevelManager.Current.currentDay.Alive() is { hasHomeScreen: true } today)
        {
            EngineLog.Info("HomeScreenCycle");
            today.HomeScreenCycle();
            HomeSet.SetActive(false);
        }
        else
        {
            PlaySleepFrom(AtHomeAtSeconds);
        }
    }

    /// <summary>
    /// Returns to the saved stats as a day starts. Scripts, and counters that were hidden, read the dialogue's variables.
    /// </summary>
    public void ReloadStats()
    {
        SaveGameManager.Current.LoadVariableData();
        Array.ForEach(Chat.variableUIElements, static counter => Dialogue.Variables.Set(counter.id, counter.currentValue));
    }

    /// <summary>Nobody begins a day on his last legs.</summary>
    public void CheckHpAndNormalizeTo25()
    {
        var health = Registry.HPDisplayer;
        if (health.currentValue < LeastMorningHealth)
        {
            health.UpdateUIElement(LeastMorningHealth - health.currentValue);
        }
    }

    public void ReduceHP()
    {
        Registry.HPDisplayer.UpdateUIElement(-HealthLoss);
        Registry.HPDisplayer.SaveData();
    }

    public void PlayGoToSleep()
    {
        LevelManager.Current.Today.ShowMainCamera();
        PlayFromStart(SleepClip);
    }

    public void GoToSleep() => PlaySleepFrom(AsleepAtSeconds);

    public void PlayWakeUp() => PlayFromStart(WakeUpClip);

    /// <summary>Cuts from wherever the day ended to the home set, for the card. Bind <see cref="GoToSleep"/> after it.</summary>
    public void CutToHomeSet()
    {
        walkingSimulator.Close();
        if (LevelManager.Current.currentDay.Alive() is { } today)
        {
            today.HideContent();
            today.ShowMainCamera();
        }

        DressCharacters(reportMissing: false);
    }

    /// <summary>The hero is up, and the day goes on in the street.</summary>
    public void CheckStartWalkingSimulator()
    {
        walkingSimulator.Initialize();
        HomeSet.SetActive(false);
        Registry.cutSceneManager.ShowNextDialogueEntry();
        LevelManager.Current.Today.HideButtonElipsis();
    }

    public void CheckIfHomescreenActive()
    {
        if (homescreenActive)
        {
            Registry.cutSceneManager.PauseCutscene();
        }
    }

    private void PlayFromStart(string clip)
    {
        DressCharacters(reportMissing: false);
        Registry.cutSceneManager.SetCameraHalfScreen();
        HomeSet.SetActive(true);
        Registry.cutSceneManager.PlayClipFromStart(clip);
    }

    private void PlaySleepFrom(float seconds)
    {
        HomeSet.SetActive(true);
        Registry.cutSceneManager.PlayClipFromTime(SleepClip, seconds, startPaused: false);
    }

    private void DressCharacters(bool reportMissing)
    {
        foreach (var character in characterEnablers)
        {
            if (character == null)
            {
                EngineLog.Error("===> Character not Found <===");
                continue;
            }

            character.EnableCharacter();
            if (character.Owner.Get<CustomizableCharacter>() is { } wardrobe)
            {
                wardrobe.EquipOutfitFromSave();
            }
            else if (reportMissing)
            {
                EngineLog.Error("===> CustomizableCharacter not Found <===");
            }
        }
    }
}
