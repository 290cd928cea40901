using Engine.Collisions;

namespace Game.Minigames.Missions;

/// <summary>The end of a day's mission: the conversation goes on at the entry that it names.</summary>
public sealed class DeliveryCompleteTrigger : Component, IContactHandler
{
    public int resumeConversationId;
    public int resumeDialogueEntryId;

    /// <summary>With the conversation's id and the entry's.</summary>
    public static event Action<int, int>? onLevelComplete
    {
        add => Session.State<Listeners>().Completed += value;
        remove => Session.State<Listeners>().Completed -= value;
    }

    public void OnEnter(Collider other)
    {
        if (other.Tag == MissionTags.Player)
        {
            Session.State<Listeners>().Completed?.Invoke(resumeConversationId, resumeDialogueEntryId);
        }
    }

    private sealed class Listeners
    {
        public Action<int, int>? Completed;
    }
}
