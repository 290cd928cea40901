/*
 * Lets other scripts reach the chapter screen, which is null where none is set.
 */
using Game.Content.Chapters;

namespace Game.Shell;

public sealed partial class ScriptRegistry
{
    public SceneObject? chapterSelectionBtn;
    public ChapterScreen? chapterScreen;
}
