namespace LocalNotifications;

/// <summary>Authored reminder texts with rules for picking them. The game's reminders come from remote values and don't read it.</summary>
public sealed class NotificationDatabase : DataAsset
{
    public List<Group> groups = [];
    public List<BehaviourRule> behaviour = [];
}

public sealed class Group
{
    public string id = "";
    public List<Entry> entries = [];
}

public sealed class Entry
{
    public string title = "";
    public string subtitle = "";
}

public sealed class BehaviourRule
{
    public bool enable;
    public string groupId = "";
    public SelectionMode selectionMode;
    public int maxCap;
    public int startInMinute;
    public int repeatInMinute;
}

public enum SelectionMode
{
    Random = 0,
    Sequence = 1,
}
