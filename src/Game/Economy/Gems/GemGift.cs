using Engine.Particles;
using Game.Base.Sound;
using Game.DayPlay.Stats;

namespace Game.Economy.Gems;

/// <summary>Gems for a video: saved at once, and then seen flying to the counter.</summary>
internal static class GemGift
{
    public static void Give(long amount, ParticleEmitter from)
    {
        var gems = Counters.Of(StatId.Gems);
        gems.UpdateUIElement(int.CreateSaturating(amount));
        gems.SaveData();
        gems.UIParticleAttractor.Attract(from);
        from.Play();
        SoundManager.Instance?.PlaySFX("gemGain");
    }
}
