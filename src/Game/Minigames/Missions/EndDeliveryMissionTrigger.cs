/*
 * Shows an end screen when the player reaches the finish; its continue button runs EndLevel, which
 * pays the reward and then tells the subscribers that the mission is over.
 */
using Engine.Collisions;
using Game.Base.Panels;
using Game.Base.Sound;
using Game.Cutscenes;
using Game.DayPlay.Stats;

namespace Game.Minigames.Missions;

/// <summary>The finish of a mission that pays.</summary>
public sealed class EndDeliveryMissionTrigger : Component, IContactHandler
{
    public const int Reward = 120;

    private bool _hasPaid;

    public required Button continueButton;
    public required UIDialogueElement endScreen;

    public static event Action? OnMinigameMissionComplete
    {
        add => Session.State<Listeners>().Completed += value;
        remove => Session.State<Listeners>().Completed -= value;
    }

    public void OnEnter(Collider other)
    {
        if (other.Tag == MissionTags.Player)
        {
            // Earlier listeners are dropped, so entering the trigger twice does not bind EndLevel
            // twice.
            continueButton.Click.RemoveAll();
            continueButton.Click.Add(EndLevel);
            endScreen.Show();
        }
    }

    public void EndLevel()
    {
        // The panel takes taps until it has faded.
        if (_hasPaid)
        {
            return;
        }

        // Set before the payment and not reset, so one trigger pays its 120 only once, however
        // often the button is tapped.
        _hasPaid = true;
        endScreen.Hide();
        SoundManager.Instance?.PlayButtonSfx();
        PlayScreen.Chat.GetVariableUIElement(StatId.Cash).Alive()?.UpdateUIElement(Reward);
        Session.State<Listeners>().Completed?.Invoke();
    }

    private sealed class Listeners
    {
        public Action? Completed;
    }
}
