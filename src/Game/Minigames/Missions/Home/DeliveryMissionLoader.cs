/*
 * Runs a panel of missions that load scenes by index, and locks the open button for 30 seconds
 * after the panel closes. On waking it hooks up the buttons and lets each mission read from the
 * saved prefs whether it is done.
 */
using Game.Base.Saves;

namespace Game.Minigames.Missions.Home;

/// <summary>A list of missions that each replace all scenes. The game's own missions go through the home screen's pop-up instead.</summary>
public sealed class DeliveryMissionLoader : Component
{
    private const int RestSeconds = 30;

    public required Label timerText;
    public Button? OpenPanel;
    public Button? ClosePanel;
    public required SceneObject panelUI;
    public List<DeliveryMissionDefinition> allMissions = [];

    public void OpenUI() => panelUI.SetActive(true);

    public void CloseUI()
    {
        panelUI.SetActive(false);
        Rest(true);
        // Closing again during a rest ends the old countdown, so its completion cannot unlock the
        // button early.
        Tweens.Kill(this);
        Tweens.Count(() => RestSeconds, left => timerText.Text = StringTables.Get("Missions", "seconds", left), 0, RestSeconds, this)
            .Ease(Ease.Linear)
            .Clock(ClockKind.Real)
            .OnComplete(() => Rest(false));
    }

    protected override void OnWake()
    {
        OpenPanel.Alive()?.Click.Add(OpenUI);
        ClosePanel.Alive()?.Click.Add(CloseUI);
        allMissions.ForEach(mission => mission.Prepare(this));
    }

    /// <summary>
    /// The label is visible only during the rest, exactly while the open button is locked.
    /// </summary>
    private void Rest(bool isResting)
    {
        timerText.Owner.SetActive(isResting);
        OpenPanel.Alive()?.Interactable = !isResting;
    }

    public sealed class DeliveryMissionDefinition
    {
        public int missionSceneIndex;
        public bool missionComplete;
        public int missionReward;
        public SceneObject? missionSelectPanel;
        public required SceneObject missionCompleteIcon;
        public required Button selectMissionButton;

        [NotAuthored]
        public DeliveryMissionLoader? GetDeliveryMinigameLoader;

        /// <summary>
        /// Read afresh from the prefs each time; index 4 uses the key "DeliveryMission_4", and only
        /// the value 1 counts as done.
        /// </summary>
        private bool IsDone => PlayerPrefsTracked.GetInt(Invariant($"DeliveryMission_{missionSceneIndex}")) == 1;

        internal void Prepare(DeliveryMissionLoader panel)
        {
            GetDeliveryMinigameLoader = panel;
            missionComplete = IsDone;
            missionCompleteIcon.SetActive(missionComplete);
            selectMissionButton.Interactable = !missionComplete;
            selectMissionButton.Click.Add(Load);
        }

        private void Load()
        {
            // Asked again at the click, because missionComplete holds only what was true when the
            // panel woke.
            if (!IsDone)
            {
                Scenes.Load(missionSceneIndex);
            }
        }
    }
}
