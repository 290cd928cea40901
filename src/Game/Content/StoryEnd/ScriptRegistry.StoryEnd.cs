using Game.Content.StoryEnd;

namespace Game.Shell;

public sealed partial class ScriptRegistry
{
    public required ComingSoonScreen comingSoonScreen;
}
