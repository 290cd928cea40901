namespace Game.Economy.Treasure;

// Stand-in
/// <summary>The keys are not kept.</summary>
public sealed class TreasureManager : Component
{
    public void ShowSideUI() { }

    public void Add(int keys) => EngineLog.Info(Invariant($"[Treasure] {keys} keys earned."));

    public void DebugADDPoint() => Add(10);
}
