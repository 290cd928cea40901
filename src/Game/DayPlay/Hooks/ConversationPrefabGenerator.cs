namespace Game.DayPlay.Hooks;

/// <summary>Who speaks in a free-standing chat panel, and whether on the phone.</summary>
public enum SpeakerVariant
{
    Danny_Normal,
    Danny_Call,
    Doctor_Normal,
    Doctor_Call,
    John_Normal_White,
    John_Normal_Black,
    John_Call_White,
    John_Call_Black,
    Leo_Normal,
    Leo_Call,
    Mom_Black_Normal,
    Mom_Black_Call,
    Mom_White_Normal,
    Mom_White_Call,
}

/// <summary>Where a panel's icon stands.</summary>
public enum ChatSide
{
    Left = 0,
    Right = 1,
}

/// <summary>Spawns chat panels with a speaker's icon outside any conversation.</summary>
public sealed class ConversationPrefabGenerator : Component
{
    public required ChatPanel iconLeftPanel;
    public required ChatPanel iconRightPanel;
    public required Placement chatSpawnPoint;
    public required Placement chatSpawnParent;

    /// <summary>Spawns one panel when enabled, to try the layout.</summary>
    public bool test;

    public List<ChatDefinition> allChatDefinitions = [];

    public void SpawnChat(Sprite? icon, string title, string message, ChatSide side, Placement? parent = null)
    {
        var panel = side == ChatSide.Left ? iconLeftPanel : iconRightPanel;
        panel.personIcon.Sprite = icon;
        panel.personTitle.Text = title;
        panel.dialogueText.Text = message;
        Things.Clone(panel.copy, chatSpawnPoint.Position, panel.copy.Placement.Rotation, parent.Alive() ?? chatSpawnParent);
    }

    public void CreateChatPanel(SpeakerVariant variant, string title, string message, ChatSide side, Placement? parent = null) =>
        SpawnChat(GetChatSprite(variant), title, message, side, parent);

    public Sprite? GetChatSprite(SpeakerVariant variant) => allChatDefinitions.Find(definition => definition.variant == variant)?.imageRef;

    protected override void OnEnabled()
    {
        if (test)
        {
            CreateChatPanel(SpeakerVariant.Doctor_Call, "Dr Who", "bruh ur cooked", ChatSide.Left);
        }
    }

    /// <summary>A panel that is filled in and then copied.</summary>
    public sealed class ChatPanel
    {
        public required SceneObject copy;
        public required Picture personIcon;
        public required Label personTitle;
        public required Label dialogueText;
    }
}

/// <summary>The icon of one speaker.</summary>
public sealed class ChatDefinition
{
    public Sprite? imageRef;
    public SpeakerVariant variant;
}
