namespace Game.Base.Sound;

/// <summary>Lets a bound event play the sound source of this object.</summary>
[Needs(typeof(SoundSource))]
public sealed class Playsound : Component
{
    public void Clicky() => Owner.Require<SoundSource>().Play();
}
