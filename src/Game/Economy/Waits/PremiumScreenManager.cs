namespace Game.Economy.Waits;

// Stand-in
/// <summary>No day has to be waited for, so the wait screen never opens.</summary>
public sealed class PremiumScreenManager : Component
{
    public required SceneObject premiumscreen;

    public void ResetPremiumRvValues(int day) { }

    public void CheckPremiumScreenInit(int day) { }
}
