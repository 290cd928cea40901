namespace Game.Character;

public sealed class AttachableItem
{
    public SceneObject? item;
    public string itemId = "";
}

/// <summary>The props that the walking hero can be handed.</summary>
public sealed class CharacterAttachmentHandler
{
    [Items]
    public List<AttachableItem> attachableItems = [];

    public AttachableItem? GetAttachment(string id) => attachableItems.Find(candidate => candidate.itemId == id);
}
