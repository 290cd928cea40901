using Game.Shell;

namespace Game.Cutscenes.Days;

/// <summary>Day 1: the birth, the baby's name, the ride with the blue bag. Its object's second child starts hidden.</summary>
public sealed class Day01CutSceneEventHandler : CutSceneEventHandler
{
    private const int KitchenEntry = 50;
    private const int HospitalEntry = 24;
    private const int BlueBagEntry = 56;
    private const int EmptyBedEntry = 14;
    private const int EnvelopeEntry = 16;
    private const int BlueBagRide = 0;
    private const float ShortFade = 0.6f;
    private const string DefaultBabyName = "Liam";

    /// <summary>The way to the hospital: by cab, or else by bicycle. It is not saved.</summary>
    public bool useCab;

    public override string ConversationTitle => "DAY01";

    public override void StartDay()
    {
        base.StartDay();
        PlayHouseIntro();
        AfterRide(BlueBagRide, PlayReturnHome);
    }

    [ContentHook]
    public void PlayHouseIntro()
    {
        SaveStats();
        Stage("introStart");
        ContinueAt(KitchenEntry);
    }

    [ContentHook]
    public void SetTravelOption(bool byCab) => useCab = byCab;

    [ContentHook]
    public void ChooseTransportOption()
    {
        if (useCab)
        {
            PlayCabTimeline();
        }
        else
        {
            PlayCycleTimeline();
        }
    }

    [ContentHook]
    public void PlayCabTimeline() => FadeTo("car");

    [ContentHook]
    public void PlayCycleTimeline() => FadeTo("cycle");

    [ContentHook]
    public void StartHospitalIntro()
    {
        Stage("hospital");
        ContinueAt(HospitalEntry);
    }

    [ContentHook]
    public void ShowNameInput() => ScriptRegistry.Panel(CutscenePanels.BabyNameInput).Show();

    [ContentHook]
    public void FocusOnBabyNameInputField() => BabyName.Ask(Manager.babyNameInputField);

    /// <summary>Unlike the manager's, it leaves the timeline and the advance button alone.</summary>
    [ContentHook]
    public void SetBabyName()
    {
        BabyName.Accept(Manager.babyNameInputField, DefaultBabyName);
        ScriptRegistry.Panel(CutscenePanels.Keyboard).Hide();
        ShowNextDialogueEntry();
    }

    [ContentHook]
    public void PlayBackHomeHospital()
    {
        Stage("returnHomeFromHospital");
        ContinueAt(BlueBagEntry);
    }

    [ContentHook]
    public void LoadDeliveryGame() => StartRide(BlueBagRide);

    [ContentHook]
    public void PlayReturnHome()
    {
        DelivaryMinigameEvents(DelivaryMinigameStatus.Complete);
        PlayScreen.Fade();
        ShowContent();
        PlayScreen.Chat.ToggleTextArea(false);
        Cameras.Main?.Viewport = new Rect(0f, PlayScreen.UpperHalf, 1f, 1f);
        PlayClipFromStart("missingWife");
        ContinueAt(EmptyBedEntry);
    }

    [ContentHook]
    public void PlayAskNeighbourTimeline() => FadeTo("askNeighbour");

    /// <summary>From the start and without unpausing, for callers that know this to be day 1.</summary>
    [ContentHook]
    public new void PlayClip(string id) => PlayClipFromStart(id);

    [ContentHook]
    public void Dummy()
    {
        ContinueAt(EnvelopeEntry);
        ShowButtonElipsis();
    }

    /// <summary>Day 1 has no delivery mission to return from.</summary>
    public void DeliveryCompleteTrigger_onLevelComplete(int conversationId, int entryId) { }

    protected override void OnFirstFrame()
    {
        HideContent();
        Placement.Children[1].Owner.SetActive(false);
        ShowMainCamera();
    }

    private void FadeTo(string clip)
    {
        PlayScreen.Fade(ShortFade);
        Stage(clip);
    }
}
