namespace Game.Cutscenes.Effects;

/// <summary>What a <see cref="PropertyPath"/> leads to.</summary>
internal interface IAnimatedNumber
{
    /// <summary>False when it is not there, which it has reported. Throws when it can't take the value.</summary>
    bool TrySet(float value);
}
