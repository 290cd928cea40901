namespace Game.Minigames.Missions.Courier;

// The prompts around him, and how an encounter is presented.
public sealed partial class PlayerDeliveryController
{
    private Vector3 mainCanvasMovementPos;
    private bool disableStartCamCondition;

    /// <summary>Asks the player to hold, until he does.</summary>
    public SceneObject? playerTapPrompt;

    /// <summary>The tutorial; it comes two seconds after the start.</summary>
    public OpacityGroup? ftueInstructions;

    /// <summary>Dropped at the first press.</summary>
    public VirtualCamera? playerStartCam;

    public BoundEvent onFirstPress = new();

    /// <summary>Shown exactly during an encounter.</summary>
    public SceneObject? moveButtonObj;

    public VirtualCamera? encounterCam;
    public SceneObject? mainCanvas;
    public Vector3 mainCanvasEncounterPos;
    public SceneObject? EncounterButtonsObj;
    public Button? showStrengthButton;
    public Button? foldUnderPressureButton;

    public bool encounterActive { get; private set; }

    public void ToggleEncounter(bool isActive)
    {
        encounterActive = isActive;
        moveButtonObj.Alive()?.SetActive(isActive);
        encounterCam.Alive()?.Owner.SetActive(isActive);
        mainCanvas.Alive()?.Placement.LocalPosition = isActive ? mainCanvasEncounterPos : mainCanvasMovementPos;
        if (isActive)
        {
            OnMovementButtonUp();
        }
        else
        {
            ShowEncounterButtons(false);
        }
    }

    public void ShowEncounterButtons(bool show) => EncounterButtonsObj.Alive()?.SetActive(show);

    /// <summary>What an answer does is up to the scene.</summary>
    public void OnShowStrengthClicked() { }

    /// <inheritdoc cref="OnShowStrengthClicked"/>
    public void OnFoldUnderPressureClicked() { }

    protected override void OnWake()
    {
        mainCanvasMovementPos = mainCanvas.Alive()?.Placement.LocalPosition ?? default;
        showStrengthButton.Alive()?.Click.Add(OnShowStrengthClicked);
        foldUnderPressureButton.Alive()?.Click.Add(OnFoldUnderPressureClicked);
        SetPlayerTapPrompt(true);
    }

    private void SetPlayerTapPrompt(bool show) => playerTapPrompt.Alive()?.SetActive(show);

    private void ShowFtue() => ftueInstructions.Alive()?.Opacity = 1f;

    private void DisableStartCam()
    {
        if (!disableStartCamCondition)
        {
            disableStartCamCondition = true;
            playerStartCam.Alive()?.Priority = 0;
            onFirstPress.Invoke();
        }
    }
}
