namespace Game.DayPlay.Bubbles;

public sealed class TextDialogueUIElement : Component
{
    public Picture? imageGraphic;

    public void SetText(string text) => Owner.AllInChildren<Label>()[^1].Text = text;

    public void SetDay(string text) { }

    public void AnimatePopup() { }

    public void UpdateFields(DialogueLine line, bool applyChanges = true) { }

    public void EnableParameterUIElement(string id, int value) { }

    public void ShowBadge(string id, int value) { }

    public void SetBackground(string id) { }

    public void SetupActor(Actor actor, string backgroundType) { }

    public void Relocalize() { }
}
