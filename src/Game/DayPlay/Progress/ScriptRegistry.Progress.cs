/*
 * Gives the registry its required reference to the story flags component.
 */
using Game.DayPlay.Progress;

namespace Game.Shell;

public sealed partial class ScriptRegistry
{
    public required StoryFlags storyFlags;
}
