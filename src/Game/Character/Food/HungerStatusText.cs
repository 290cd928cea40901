using Game.Base.Panels;

namespace Game.Character.Food;

/// <summary>A note about the hero's appetite, which can be put away.</summary>
[Needs(typeof(UIDialogueElement))]
public sealed class HungerStatusText : Component
{
    public void Hide() => Owner.Require<UIDialogueElement>().Hide();
}
