namespace Game.StandIns;

public sealed class ChapterScreen : Component;

public sealed class ComingSoonScreen : Component
{
    public void ShowDailogueElement(bool show) { }
}
