/*
 * Gives other screens the story selection through the registry, as the story-end screen does.
 */
using Game.Content.Stories;

namespace Game.Shell;

public sealed partial class ScriptRegistry
{
    public required RuravSelection ruravSelection;
}
