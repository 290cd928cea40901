namespace Game.Economy.Gems;

// Stand-in
/// <summary>No video is offered beside the chat.</summary>
public sealed class SideRvs : Component
{
    public void DisplaySideRv() { }
}
