namespace Game.Content.Hub;

// Stand-in
/// <summary>No chapter can be picked.</summary>
public sealed class ChapterScreen : Component;
