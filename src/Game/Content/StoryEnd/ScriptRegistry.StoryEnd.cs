using Game.Base.Panels;
using Game.Content.StoryEnd;

namespace Game.Shell;

public sealed partial class ScriptRegistry
{
    public required LazyPage storyEndPage;

    /// <summary>None until a story has run out of days.</summary>
    public ComingSoonScreen? comingSoonScreen => storyEndPage.Find<ComingSoonScreen>();
}
