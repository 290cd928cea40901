namespace Game.Content.Stories;

public sealed class RuravSelection : Component
{
}
